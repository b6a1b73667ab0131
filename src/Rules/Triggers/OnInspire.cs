namespace Varnkit;

/// <summary>
/// Fires for a fighter with this trigger when another card of the same card set comes to its side of the board.
/// <see cref="EffectSolver"/> checks the trigger only for cards on that side.
/// </summary>
public sealed class OnInspire : Trigger
{
    public bool IsTrue(RuntimeCard effectedCard, RuntimeCard cardPlayed, GameZonesEnum destination) =>
        destination == GameZonesEnum.Board
        && effectedCard.instanceId != cardPlayed.instanceId
        && effectedCard.cardType == CardTypesEnum.Fighter
        && effectedCard.setId == cardPlayed.setId;
}
