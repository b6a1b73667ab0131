/*
 * Matches when the given zone is zoneId; card and state play no part.
 */
namespace Varnkit;

public sealed class OnCardEnteredZoneTrigger : Trigger
{
    public int zoneId;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) => (int)zone == zoneId;
}
