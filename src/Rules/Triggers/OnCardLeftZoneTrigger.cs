namespace Varnkit;

/// <summary>Fires when the card leaves a certain zone. No card uses this trigger.</summary>
public sealed class OnCardLeftZoneTrigger : Trigger
{
    public int zoneId;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) => (int)zone == zoneId;
}
