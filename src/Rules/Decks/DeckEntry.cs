namespace Varnkit;

/// <summary>Copies of one card in a deck. Standard and gold copies are entries of their own.</summary>
public class DeckEntry(CardID _id, int _amount)
{
    public CardID id = _id;
    public int amount = _amount;
}
