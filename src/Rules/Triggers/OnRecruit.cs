namespace Varnkit;

/// <summary>Fires when another fighter joins the card's side of the board.</summary>
public sealed class OnRecruit : Trigger
{
    public bool IsTrue(RuntimeCard effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum zone) =>
        zone == GameZonesEnum.Board
        && effectedCard.instanceId != cardPlayed.instanceId
        && cardPlayed.cardType == CardTypesEnum.Fighter;
}
