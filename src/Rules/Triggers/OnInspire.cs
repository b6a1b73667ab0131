namespace Varnkit;

/// <summary>
/// Fires when another card of the fighter's card set comes to the fighter's side of the board.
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
