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
    int hiddenCards => Math.Max(0, _numCards - cards.Count);

    /// <summary>
    /// Whether another card fits. Dead cards do not count, because their last ability may summon a card in their place.
    /// </summary>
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

    /// <summary>Removes cards from the top. Only <see cref="onZoneChanged"/> is raised.</summary>
    public void RemoveCards(int amount)
    {
        cards.RemoveRange(0, amount);
        numCards = cards.Count;
    }

    /// <summary>
    /// Sets the board indices to 0, 1, 2 and so on, keeping the present order on the board. The list itself is not
    /// sorted.
    /// </summary>
    public void SortBoardIndicies()
    {
        Span<int> places = stackalloc int[cards.Count];
        for (var i = 0; i < places.Length; i++)
            for (var j = 0; j < i; j++)
            {
                // Counts without branches, which a processor would often predict wrongly here.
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
