namespace Varnkit;

/// <summary>Fires when the owner plays another card of the same card set.</summary>
public sealed class OnInspire : Trigger
{
    public bool IsTrue(RuntimeCard effectedCard, RuntimeCard cardPlayed, GameZonesEnum destination) =>
        destination == GameZonesEnum.Board
        && effectedCard.instanceId != cardPlayed.instanceId
        && effectedCard.cardType == CardTypesEnum.Fighter
        && effectedCard.setId == cardPlayed.setId;
}
