/*
 * Keeps the card catalogue and the player's card inventory, and answers lookups in them.
 * InitEssentials subscribes to the User events, whose handlers build catalogCards and
 * inventoryCards from server data and load the decks. The catalogue must be built before the
 * inventory, because CreateInventoryCard drops owned cards that it does not find there. Gold and
 * standard versions are separate catalogue cards but share one inventory entry, so catalogue
 * lookups take a CardID, while inventory lookups take the plain number.
 */
using Korvu.Records.Content;

namespace Korvu.Game.PlayerData;

/// <summary>All cards of the game, and the player's cards and decks.</summary>
public sealed partial class CardService : Component, IServiceStandard
{
    /// <summary>
    /// Null until InitEssentials has run, although its type does not say so.
    /// </summary>
    public static CardService instance = null!;

    public SO_CardData_GSImported m_cardData = GameTables.Shipped.CardData;
    public SO_CardStats_GSImported m_cardStats = GameTables.Shipped.CardStats;
    public SO_CardTypesData_GSImported m_cardTypes = GameTables.Shipped.CardTypes;
    public SO_CardRarities_GSImported m_cardRarities = GameTables.Shipped.CardRarities;
    public SO_PlayerStats_GSImported m_playerStats = GameTables.Shipped.PlayerStats;
    public SO_CardSets_GSImported m_cardSets = GameTables.Shipped.CardSets;
    public SO_CardPassives_GSImported m_cardPassives = GameTables.Shipped.CardPassives;
    public SO_CardForging_GSImported m_cardForgingData = GameTables.Shipped.CardForging;
    public SO_CardPriorities_GSImported m_cardPriorities = GameTables.Shipped.CardPriorities;

    /// <summary>
    /// New server data replaces this object and the inventory below as a whole, so read the fields
    /// again instead of keeping a reference.
    /// </summary>
    public OrganizedCatalogCardData catalogCards = new();
    public OrganizedItemInventoryCardData inventoryCards = new();

    public void InitEssentials()
    {
        instance = this;
        // Each handler added here needs its counterpart in OnDestroy, or the event would go on
        // calling a destroyed service.
        User.OnPlayfabCatalogCardDataSet += CreatePlayfabCatalogCardData;
        User.OnPlayfabInventoryCardDataSet += CreatePlayfabInventoryCardData;
        User.OnAllPlayfabDataSet += CreatePlayfabDeckData;
    }

    public void InitFinal() { }

    /// <summary>
    /// Each miss writes a warning to the log, also when the caller handles the null.
    /// </summary>
    public Card? GetCard(CardID cardID)
    {
        if (catalogCards.GetFullCatalogCard(cardID) is { } catalogCard)
            return catalogCard.card;
        Log.Warning($"ERROR: Card with ID {cardID.id} and is gold: {cardID.isGold} can not be found");
        return null;
    }

    public Card GetRandomCard() => catalogCards.GetRandomFullCatatlogCard().card;

    public CardID GetRandomCardId() => GetRandomCard().currentId;

    public FullInventoryCard? GetInventoryCard(int cardID) =>
        inventoryCards.allInventoryItemIDDictionary.GetValueOrDefault(cardID);

    public string? GetCardInstanceID(int cardID) => GetInventoryCard(cardID)?.playfabInventoryCardData!.itemInstanceId;

    /// <summary>
    /// Goes from the server's instance id back to the card's number; -1 means that the inventory
    /// has no such instance.
    /// </summary>
    public int GetCardID(string instanceID) =>
        inventoryCards.allInventoryInstanceDictionary.TryGetValue(instanceID, out var ownedCard)
        ? ownedCard.catalogCard.localCardData.currentID : -1;

    /// <summary>
    /// Counts only the version asked for, and gives 0 if the card has no inventory entry.
    /// </summary>
    public int GetNumOwnedCards(CardID cardID) =>
        GetInventoryCard(cardID.id)?.playfabInventoryCardData is not { } ownedCopies ? 0
        : cardID.isGold ? ownedCopies.countGold : ownedCopies.countStandard;

    /// <summary>Includes the cards that the player does not own.</summary>
    public List<FullInventoryCard> GetCatalogCardsAsInventoryCards() =>
        catalogCards.allCatalogDataList.ConvertAll(catalogCard =>
        {
            // The counts are copied into a new object, or are null if the player has no entry for
            // the card. Gold and standard versions become separate items, but each carries the
            // counts of both.
            var ownedCopies = GetInventoryCard(catalogCard.id.id)?.playfabInventoryCardData;
            return new FullInventoryCard(
                ownedCopies is null ? null : new PlayFabInventoryCardData(ownedCopies), catalogCard);
        });

    public void AddCardToInventory(PlayFabInventoryCardData newCard) => inventoryCards.AddCards([newCard]);

    public void AddCardsToInventory(List<PlayFabInventoryCardData> newCards) => inventoryCards.AddCards(newCards);

    public CardSet? GetCardSet(int cardSetID) => m_cardSets.allCardSets.Find(set => set.currentId == cardSetID);

    /// <summary>
    /// Asking for the standard version is enough, because both versions are built from the same
    /// server card and share its rarity.
    /// </summary>
    public CardRarity? GetCardRarity(int cardID) =>
        GetCard(new CardID(cardID, _isGold: false)) is { } card
            ? m_cardRarities.allCardRarities.Find(rarity => rarity.currentId == card.cardRarityID)
            : null;

    public CardForgingData? GetCardForgingData(CardRarityEnum cardRarity) =>
        m_cardForgingData.cardForgingData.Find(prices => prices.cardRarityID == (int)cardRarity);

    /// <summary>
    /// Null if the card, its rarity or the prices for that rarity are missing.
    /// </summary>
    public CardForgingData? GetCardForgingData(int cardID) =>
        GetCardRarity(cardID) is { } rarity ? GetCardForgingData(rarity.rarityType) : null;

    /// <summary>
    /// Type, Set and Rarity stay null if their tables have no matching row, and keywords without a
    /// row are left out.
    /// </summary>
    public UI_CardData? GetUICardData(CardID cardID)
    {
        if (GetCard(cardID) is not { } card)
            return null;
        return new UI_CardData
        {
            Card = card,
            Name = card.name,
            Type = m_cardTypes.allCardTypes.Find(type => type.currentId == card.cardTypeId),
            Set = GetCardSet(card.cardSetID),
            Rarity = m_cardRarities.allCardRarities.Find(rarity => rarity.currentId == card.cardRarityID),
            ManaCost = card.manaCost,
            BodyText = card.bodyText,
            ImageString = card.cardImage,
            backgroundString = card.cardBackGround,
            Attack = GetOriginalStat(CardStatsEnum.Attack),
            Life = GetOriginalStat(CardStatsEnum.Life),
            Keywords = [.. card.keywords
                .Select(cardKeyword =>
                    m_cardPassives.keywords.Find(keyword => keyword.currentId == cardKeyword.passiveId))
                .OfType<Passive>()],
        };

        // Finds the stat's id by its type, and then the card's value by that id. If either is
        // missing, the card shows 0.
        int GetOriginalStat(CardStatsEnum statType)
        {
            var statId = m_cardStats.definitionStats.Find(stat => stat.cardStatType == statType)?.currentId;
            return card.stats.Find(stat => stat.statId == statId)?.originalValue ?? 0;
        }
    }

    /// <summary>
    /// For callers that cannot go on without the card: a missing one throws here instead of giving
    /// null.
    /// </summary>
    internal UI_CardData GetRequiredUICardData(CardID cardID) =>
        GetUICardData(cardID) ?? throw new KeyNotFoundException($"There is no card {cardID.id} to show.");

    /// <summary>
    /// The standard version represents the card, because one inventory entry covers its gold copies
    /// too. Null tells CreatePlayfabInventoryCardData to leave the card out.
    /// </summary>
    internal FullInventoryCard? CreateInventoryCard(PlayFabInventoryCardData ownedCopies)
    {
        if (catalogCards.GetFullCatalogCard(new CardID(ownedCopies.itemId, _isGold: false)) is { } catalogCard)
            return new FullInventoryCard(ownedCopies, catalogCard);
        Log.Warning($" Card not found in Catalog: {ownedCopies.itemId}");
        return null;
    }

    protected override void OnDestroy()
    {
        User.OnPlayfabCatalogCardDataSet -= CreatePlayfabCatalogCardData;
        User.OnPlayfabInventoryCardDataSet -= CreatePlayfabInventoryCardData;
        User.OnAllPlayfabDataSet -= CreatePlayfabDeckData;
    }

    void CreatePlayfabCatalogCardData()
    {
        var localCardsById = new Dictionary<int, LocalCardData>();
        // If two local cards have the same id, TryAdd keeps the first, where Add would throw.
        foreach (var localCard in m_cardData.localCards)
            localCardsById.TryAdd(localCard.currentID, localCard);
        var newCatalogCards = new List<FullCatalogCard>();
        foreach (var serverCard in ServerService.User.UserContentTitleData.playfabCatalogCardDataList)
        {
            // A server card without local data still enters the catalogue, with a default
            // LocalCardData.
            var localCard = localCardsById.GetValueOrDefault(serverCard.currentId) ?? new LocalCardData();
            var cardType = m_cardTypes.allCardTypes.Find(type => type.currentId == serverCard.cardTypeId);
            foreach (var isGold in (ReadOnlySpan<bool>)[false, true])
            {
                // The two versions differ only in this id; server data, local data and type are
                // shared.
                var id = new CardID(serverCard.currentId, isGold);
                var card = new Card(serverCard, localCard, cardType) { currentId = id };
                newCatalogCards.Add(new FullCatalogCard(id, card, serverCard, localCard));
            }
        }
        // Starting from an empty object removes cards that the server no longer lists.
        catalogCards = new OrganizedCatalogCardData();
        catalogCards.OrganizeData(newCatalogCards);
    }

    void CreatePlayfabInventoryCardData()
    {
        var ownedCards = ServerService.User.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards;
        // Built anew for the same reason: cards from an earlier load must not remain.
        inventoryCards = new OrganizedItemInventoryCardData();
        inventoryCards.OrganizeData([.. ownedCards.Select(CreateInventoryCard).OfType<FullInventoryCard>()]);
    }
}
