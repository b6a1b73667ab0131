namespace Varnkit;

/// <summary>The standard and the gold copies of a card have separate entries.</summary>
public class DeckEntry(CardID _id, int _amount)
{
    public CardID id = _id;
    public int amount = _amount;
}
