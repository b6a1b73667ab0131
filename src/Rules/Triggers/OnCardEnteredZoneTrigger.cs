namespace Varnkit;

/// <summary>Fires when the card enters a certain zone, such as the board.</summary>
public sealed class OnCardEnteredZoneTrigger : Trigger
{
    public int zoneId;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) => (int)zone == zoneId;
}
