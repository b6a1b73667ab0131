namespace Korvu.Gameplay;

/// <summary>The cards in one of a player's zones, such as the hand. The first card of a deck is on top.</summary>
public sealed class RuntimeZone
{
    public int zoneId;

    /// <summary>Currently unused.</summary>
    public int instanceId;

    public GameZonesEnum zoneType;
    public List<RuntimeCard> cards = [];
    public int maxCards;

    int _numCards;

    /// <summary>Raised with the new number of cards.</summary>
    public event Action<int>? onZoneChanged;
    public event Action<RuntimeCard>? onCardAdded;
    public event Action<RuntimeCard>? onCardCreatedByEffectAdded;
    public event Action<RuntimeCard>? onCardRemoved;

    /// <summary>Includes cards that this device does not know, such as those in a deck.</summary>
    public int numCards
    {
        get => _numCards;
        set
        {
            _numCards = value;
            onZoneChanged?.Invoke(value);
        }
    }

    int unknownCardCount => Math.Max(0, _numCards - cards.Count);

    public bool HasRoom => cards.Count < maxCards || cards.Count(static card => !card.isDead) < maxCards;

    public bool AddCard(RuntimeCard card)
    {
        if (!Accepts(card)) return false;
        var unknownCount = unknownCardCount;
        cards.Add(card);
        card.OnCardMovedZone(this);
        numCards = cards.Count + unknownCount;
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
        var unknownCount = unknownCardCount;
        if (!cards.Remove(card)) return;
        numCards = cards.Count + unknownCount;
        onCardRemoved?.Invoke(card);
    }

    public void RemoveCard(int index)
    {
        if (index >= 0 && index < cards.Count) RemoveCard(cards[index]);
    }

    /// <summary>
    /// Removes the first cards without raising <see cref="onCardRemoved"/>. Call this only if all cards are known.
    /// </summary>
    public void RemoveCards(int amount)
    {
        cards.RemoveRange(0, amount);
        numCards = cards.Count;
    }

    /// <summary>Renumbers the cards from 0, in the order of their board indices.</summary>
    public void SortBoardIndicies()
    {
        Span<(int BoardIndex, int ListIndex)> order = stackalloc (int, int)[cards.Count];
        for (var i = 0; i < order.Length; i++) order[i] = (cards[i].boardIndex, i);
        order.Sort();
        for (var i = 0; i < order.Length; i++) cards[order[i].ListIndex].boardIndex = i;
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
