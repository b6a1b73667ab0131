namespace Varnkit;

/// <summary>Fires when the card is played after another card in the same turn.</summary>
public sealed class OnComboTrigger : Trigger
{
    /// <param name="card">The played card, or an enemy fighter that has just died.</param>
    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum boardZone) =>
        boardZone == GameZonesEnum.Board && state.GetPlayer(card.ownerPlayer!.photonID) is { cardsPlayedThisTurn: > 0 };
}
