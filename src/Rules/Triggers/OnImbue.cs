namespace Varnkit;

/// <summary>Fires every time the owner plays a spell.</summary>
public sealed class OnImbue : Trigger
{
    public bool IsTrue(RuntimeCard card, GameZonesEnum zone) =>
        card.cardType == CardTypesEnum.Spell || zone == GameZonesEnum.Board;
}
