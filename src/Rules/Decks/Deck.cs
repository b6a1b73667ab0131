namespace Varnkit;

public class Deck
{
    public int id;
    public string name;
    public List<DeckEntry> cards = [];
    public int kavomariID;
    public int kavomariPower;
    public int cardBack;

    /// <summary>Whether this deck is deleted when the decks are saved.</summary>
    public bool deleteDeck;

    public Deck(int _id, string? _name, int _korvuID)
    {
        id = _id;
        name = _name ?? $"New Deck ({_id})";
        kavomariID = _korvuID;
    }

    public Deck(Deck deck)
    {
        id = deck.id;
        name = deck.name;
        cards = deck.cards.ConvertAll(entry => new DeckEntry(entry.id, entry.amount));
        kavomariID = deck.kavomariID;
        kavomariPower = deck.kavomariPower;
        cardBack = deck.cardBack;
        deleteDeck = deck.deleteDeck;
    }

    public Deck(int _korvuID, IEnumerable<CardID> _cards) : this(0, "", _korvuID) =>
        cards = [.. _cards.CountBy(card => card).Select(pair => new DeckEntry(pair.Key, pair.Value))];

    public Deck(PlayfabDeck playfabDeck, IDeckOwner owner)
    {
        id = playfabDeck.DeckID;
        name = playfabDeck.name;
        cards = playfabDeck.allCards.ConvertAll(entry => new DeckEntry(entry.id, entry.amount));
        kavomariID = playfabDeck.kavomariID;
        kavomariPower = playfabDeck.kavomariPower;
        cardBack = playfabDeck.cardBack;

        // 0 means that no power was chosen, but 0 is also the id of a power. If this Korvu does not have that power,
        // the deck gets the Korvu's first power.
        if (kavomariPower != 0 || owner.GetKorvu(kavomariID) is not { } korvu) return;
        var powers = owner.GetPowers(korvu.kavomariAttributes);
        var lacksPowerZero = powers.All(power => power.korvuPowerID != 0);
        if (powers.Count > 0 && lacksPowerZero) kavomariPower = powers[0].korvuPowerID;
    }

    public int GetNumCards() => cards.Sum(entry => entry.amount);

    /// <summary>Counts standard and gold copies together.</summary>
    public int GetNumCardsOfID(int id) => cards.Where(entry => entry.id.id == id).Sum(entry => entry.amount);

    public void AddCard(Card card)
    {
        if (FindEntry(card.currentId) is { } entry) entry.amount++;
        else cards.Add(new DeckEntry(card.currentId, 1));
    }

    public void AddCards(List<Card> cards) => cards.ForEach(AddCard);

    public void RemoveAllCards() => cards.Clear();

    /// <summary>Removes one copy.</summary>
    public void RemoveCard(Card card)
    {
        if (FindEntry(card.currentId) is { } entry && --entry.amount <= 0) cards.Remove(entry);
    }

    /// <summary>Removes all standard or all gold copies, whichever are listed first.</summary>
    public void RemoveCard(int cardId)
    {
        if (cards.Find(entry => entry.id.id == cardId) is { } entry) cards.Remove(entry);
    }

    public void RemoveCards(Card card) => RemoveCards(card.currentId);

    public void RemoveCards(CardID id)
    {
        if (FindEntry(id) is { } entry) cards.Remove(entry);
    }

    public void UpdateKorvuPower(int korvuPowerID) => kavomariPower = korvuPowerID;

    public bool IsValid(IDeckOwner owner) => DeckValidation.IsDeckValid(this, owner);

    DeckEntry? FindEntry(CardID id) => cards.Find(entry => entry.id == id);
}
