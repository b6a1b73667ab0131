namespace Varnkit;

/// <summary>The card enters a zone.</summary>
public sealed class OnCardEnteredZoneTrigger : Trigger
{
    public int zoneId;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) => (int)zone == zoneId;
}
