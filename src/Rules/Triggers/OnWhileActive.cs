namespace Varnkit;

/// <summary>The board changed, so that an aura looks for its targets again.</summary>
public sealed class OnWhileActive : Trigger
{
    public bool IsTrue(RuntimeCard? effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum destinationZone) =>
        destinationZone == GameZonesEnum.Board
        && cardPlayed.cardType is CardTypesEnum.Fighter or CardTypesEnum.Weapon
        && effectedCard?.instanceId != cardPlayed.instanceId;
}
