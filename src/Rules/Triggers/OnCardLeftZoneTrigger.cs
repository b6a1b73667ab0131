namespace Varnkit;

/// <summary>The card leaves a zone. Currently unused: no card has such an ability.</summary>
public sealed class OnCardLeftZoneTrigger : Trigger
{
    public int zoneId;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) => (int)zone == zoneId;
}
