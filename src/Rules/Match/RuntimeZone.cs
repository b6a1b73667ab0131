namespace Korvu.Gameplay;

/// <summary>A zone of a player, such as his hand. In the deck, the first card is the top one.</summary>
public sealed class RuntimeZone
{
    /// <summary>The id in the table of zones.</summary>
    public int zoneId;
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

    /// <summary>
    /// The number of cards in the zone. For a deck, a player's device knows only this number, not the cards.
    /// </summary>
    public int numCards
    {
        get => _numCards;
        set
        {
            _numCards = value;
            onZoneChanged?.Invoke(value);
        }
    }

    /// <summary>The number of cards in the zone that this device cannot see.</summary>
    int hiddenCardCount => Math.Max(0, _numCards - cards.Count);

    /// <summary>
    /// Whether another card fits. Dead cards that are still in the zone do not take up space.
    /// </summary>
    public bool HasRoom => cards.Count < maxCards || cards.Count(static card => !card.isDead) < maxCards;

    public bool AddCard(RuntimeCard card)
    {
        if (!Accepts(card)) return false;
        var hidden = hiddenCardCount;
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
        var hidden = hiddenCardCount;
        if (!cards.Remove(card)) return;
        numCards = cards.Count + hidden;
        onCardRemoved?.Invoke(card);
    }

    public void RemoveCard(int index)
    {
        if (index >= 0 && index < cards.Count) RemoveCard(cards[index]);
    }

    /// <summary>Removes the first cards without raising <see cref="onCardRemoved"/>.</summary>
    public void RemoveCards(int amount)
    {
        cards.RemoveRange(0, amount);
        numCards = cards.Count;
    }

    /// <summary>
    /// Gives the cards the board indices 0, 1, 2 and so on, in their present order on the board.
    /// </summary>
    public void SortBoardIndicies()
    {
        Span<int> newIndices = stackalloc int[cards.Count];
        // The new index of a card is the number of cards before it.
        for (var i = 0; i < newIndices.Length; i++)
            for (var j = 0; j < i; j++)
            {
                var later = cards[j].boardIndex <= cards[i].boardIndex ? i : j;
                newIndices[later]++;
            }
        for (var i = 0; i < newIndices.Length; i++) cards[i].boardIndex = newIndices[i];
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
