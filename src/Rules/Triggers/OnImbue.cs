namespace Varnkit;

/// <summary>A spell is played, every time.</summary>
public sealed class OnImbue : Trigger
{
    public bool IsTrue(RuntimeCard card, GameZonesEnum zone) => card.cardType == CardTypesEnum.Spell || zone == GameZonesEnum.Board;
}
