namespace Varnkit;

/// <summary>The card is played, and is not the first of this turn.</summary>
public sealed class OnComboTrigger : Trigger
{
    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum boardZone) =>
        boardZone == GameZonesEnum.Board && state.GetPlayer(card.ownerPlayer!.photonID) is { cardsPlayedThisTurn: > 0 };
}
