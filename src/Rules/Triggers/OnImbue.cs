namespace Varnkit;

/// <summary>The owner plays a spell. It fires every time.</summary>
public sealed class OnImbue : Trigger
{
    public bool IsTrue(RuntimeCard card, GameZonesEnum zone) =>
        card.cardType == CardTypesEnum.Spell || zone == GameZonesEnum.Board;
}
