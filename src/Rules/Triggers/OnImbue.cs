namespace Varnkit;

/// <summary>The card's owner plays a spell. The trigger fires every time.</summary>
public sealed class OnImbue : Trigger
{
    public bool IsTrue(RuntimeCard card, GameZonesEnum zone) =>
        card.cardType == CardTypesEnum.Spell || zone == GameZonesEnum.Board;
}
