namespace Varnkit;

/// <summary>The number of copies of a card in a deck. Standard and gold copies have separate entries.</summary>
public class DeckEntry(CardID _id, int _amount)
{
    public CardID id = _id;
    public int amount = _amount;
}
