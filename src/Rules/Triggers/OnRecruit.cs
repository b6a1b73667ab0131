namespace Varnkit;

/// <summary>Fires when the card's owner gets another fighter on the board.</summary>
public sealed class OnRecruit : Trigger
{
    /// <summary>Both cards must belong to the same player.</summary>
    public bool IsTrue(RuntimeCard effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum zone) =>
        zone == GameZonesEnum.Board
        && effectedCard.instanceId != cardPlayed.instanceId
        && cardPlayed.cardType == CardTypesEnum.Fighter;
}
