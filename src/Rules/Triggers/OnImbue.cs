namespace Varnkit;

/// <summary>Fires every time the owner plays a spell.</summary>
public sealed class OnImbue : Trigger
{
    /// <summary><paramref name="card"/> must be a spell that the owner has just played.</summary>
    public bool IsTrue(RuntimeCard card, GameZonesEnum zone) =>
        card.cardType == CardTypesEnum.Spell || zone == GameZonesEnum.Board;
}
