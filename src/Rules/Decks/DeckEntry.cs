namespace Varnkit;

/// <summary>How many copies of a card a deck holds. Standard and gold copies have separate entries.</summary>
public class DeckEntry(CardID _id, int _amount)
{
    public CardID id = _id;
    public int amount = _amount;
}
