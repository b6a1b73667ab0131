namespace Varnkit;

/// <summary>Fires every time the owner plays a spell.</summary>
public sealed class OnImbue : Trigger
{
    /// <summary>Must be called only after the owner has played a spell.</summary>
    public bool IsTrue(RuntimeCard card, GameZonesEnum zone) =>
        card.cardType == CardTypesEnum.Spell || zone == GameZonesEnum.Board;
}
