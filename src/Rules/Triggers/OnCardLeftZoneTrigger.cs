namespace Varnkit;

/// <summary>No card uses this trigger.</summary>
public sealed class OnCardLeftZoneTrigger : Trigger
{
    public int zoneId;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) => (int)zone == zoneId;
}
