namespace Varnkit;

/// <summary>The owner's side of the board has changed, so an aura must find its targets again.</summary>
public sealed class OnWhileActive : Trigger
{
    public bool IsTrue(
        RuntimeCard? effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum destinationZone) =>
        destinationZone == GameZonesEnum.Board
        && cardPlayed.cardType is CardTypesEnum.Fighter or CardTypesEnum.Weapon
        && effectedCard?.instanceId != cardPlayed.instanceId;
}
