namespace Korvu.Gameplay;

/// <summary>One zone of one player. In the Deck, position 0 is the top.</summary>
public sealed class RuntimeZone
{
    /// <summary>The id of its row in the zone table.</summary>
    public int zoneId;
    public int instanceId;
    public GameZonesEnum zoneType;
    public List<RuntimeCard> cards = [];
    public int maxCards;

    int _numCards;

    /// <summary>Takes the new number of cards.</summary>
    public event Action<int>? onZoneChanged;
    public event Action<RuntimeCard>? onCardAdded;
    public event Action<RuntimeCard>? onCardCreatedByEffectAdded;
    public event Action<RuntimeCard>? onCardRemoved;

    /// <summary>How many cards it holds, as far as this copy knows: of a deck a device knows only the number.</summary>
    public int numCards
    {
        get => _numCards;
        set
        {
            _numCards = value;
            onZoneChanged?.Invoke(value);
        }
    }

    /// <summary>Cards that this copy knows to be there, but not which.</summary>
    int hiddenCards => Math.Max(0, _numCards - cards.Count);

    /// <summary>Whether a card that it does not hold yet would fit. One that is dying leaves its place to whom it calls.</summary>
    public bool HasRoom => cards.Count < maxCards || cards.Count(static card => !card.isDead) < maxCards;

    public bool AddCard(RuntimeCard card)
    {
        if (!Accepts(card)) return false;
        var hidden = hiddenCards;
        cards.Add(card);
        card.OnCardMovedZone(this);
        numCards = cards.Count + hidden;
        onCardAdded?.Invoke(card);
        return true;
    }

    public bool AddCardCreatedByEffect(RuntimeCard card)
    {
        if (!Accepts(card)) return false;
        card.boardIndex = card.placementIndex = cards.Count;
        AddCard(card);
        onCardCreatedByEffectAdded?.Invoke(card);
        return true;
    }

    public void RemoveCard(RuntimeCard card)
    {
        var hidden = hiddenCards;
        if (!cards.Remove(card)) return;
        numCards = cards.Count + hidden;
        onCardRemoved?.Invoke(card);
    }

    public void RemoveCard(int index)
    {
        if (index >= 0 && index < cards.Count) RemoveCard(cards[index]);
    }

    /// <summary>Takes cards off the top without a word for each.</summary>
    public void RemoveCards(int amount)
    {
        cards.RemoveRange(0, amount);
        numCards = cards.Count;
    }

    /// <summary>Numbers the cards 0, 1, 2... in the order of their board index. The list keeps its order.</summary>
    public void SortBoardIndicies()
    {
        Span<int> places = stackalloc int[cards.Count];
        for (var i = 0; i < places.Length; i++)
            for (var j = 0; j < i; j++)
            {
                // Of equal ones the first stays first. Numbers, since no processor guesses who stands left of whom.
                var isBehind = cards[j].boardIndex <= cards[i].boardIndex ? 1 : 0;
                places[i] += isBehind;
                places[j] += 1 - isBehind;
            }
        for (var i = 0; i < places.Length; i++) cards[i].boardIndex = places[i];
    }

    public RuntimeCard? Find(int cardInstanceId)
    {
        foreach (var card in cards)
            if (card.instanceId == cardInstanceId)
                return card;
        return null;
    }

    bool Accepts(RuntimeCard card) => HasRoom && Find(card.instanceId) == null;
}
