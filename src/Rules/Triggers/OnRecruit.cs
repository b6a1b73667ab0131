namespace Varnkit;

/// <summary>Another fighter joins the same side of the board.</summary>
public sealed class OnRecruit : Trigger
{
    public bool IsTrue(RuntimeCard effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum zone) =>
        zone == GameZonesEnum.Board
        && effectedCard.instanceId != cardPlayed.instanceId
        && cardPlayed.cardType == CardTypesEnum.Fighter;
}
