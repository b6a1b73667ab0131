using Korvu.Records.Content;

namespace Korvu.Game.PlayerData;

/// <summary>
/// All cards of the game, and the player's collection. Both are rebuilt when new data arrives from the server.
/// </summary>
public sealed partial class CardService : Component, IServiceStandard
{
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

    public OrganizedCatalogCardData catalogCards = new();
    public OrganizedItemInventoryCardData inventoryCards = new();

    public void InitEssentials()
    {
        instance = this;
        User.OnPlayfabCatalogCardDataSet += CreatePlayfabCatalogCardData;
        User.OnPlayfabInventoryCardDataSet += CreatePlayfabInventoryCardData;
        User.OnAllPlayfabDataSet += CreatePlayfabDeckData;
    }

    public void InitFinal() { }

    public Card? GetCard(CardID cardID)
    {
        if (catalogCards.GetFullCatalogCard(cardID) is { } found)
            return found.card;
        Log.Warning($"ERROR: Card with ID {cardID.id} and is gold: {cardID.isGold} can not be found");
        return null;
    }

    public Card GetRandomCard() => catalogCards.GetRandomFullCatatlogCard().card;

    public CardID GetRandomCardId() => GetRandomCard().currentId;

    public FullInventoryCard? GetInventoryCard(int cardID) =>
        inventoryCards.allInventoryItemIDDictionary.GetValueOrDefault(cardID);

    public string? GetCardInstanceID(int cardID) => GetInventoryCard(cardID)?.playfabInventoryCardData!.itemInstanceId;

    /// <summary>Returns the id of the card that the player owns under this instance id, or -1.</summary>
    public int GetCardID(string instanceID) =>
        inventoryCards.allInventoryInstanceDictionary.TryGetValue(instanceID, out var ownedCard)
        ? ownedCard.catalogCard.localCardData.currentID : -1;

    public int GetNumOwnedCards(CardID cardID) =>
        GetInventoryCard(cardID.id)?.playfabInventoryCardData is not { } ownedCopies ? 0
        : cardID.isGold ? ownedCopies.countGold : ownedCopies.countStandard;

    /// <summary>Returns all cards of the game, with the number of copies that the player owns.</summary>
    public List<FullInventoryCard> GetCatalogCardsAsInventoryCards() =>
        catalogCards.allCatalogDataList.ConvertAll(entry =>
        {
            var ownedCopies = GetInventoryCard(entry.id.id)?.playfabInventoryCardData;
            return new FullInventoryCard(ownedCopies is null ? null : new PlayFabInventoryCardData(ownedCopies), entry);
        });

    public void AddCardToInventory(PlayFabInventoryCardData newCard) => inventoryCards.AddCards([newCard]);

    public void AddCardsToInventory(List<PlayFabInventoryCardData> newCards) => inventoryCards.AddCards(newCards);

    public CardSet? GetCardSet(int cardSetID) => m_cardSets.allCardSets.Find(set => set.currentId == cardSetID);

    /// <summary>Returns the rarity of a card, which is the same for standard and gold copies.</summary>
    public CardRarity? GetCardRarity(int cardID) =>
        GetCard(new CardID(cardID, false)) is { } card
            ? m_cardRarities.allCardRarities.Find(rarity => rarity.currentId == card.cardRarityID)
            : null;

    public CardForgingData? GetCardForgingData(CardRarityEnum cardRarity) =>
        m_cardForgingData.cardForgingData.Find(prices => prices.cardRarityID == (int)cardRarity);

    public CardForgingData? GetCardForgingData(int cardID) =>
        GetCardRarity(cardID) is { } rarity ? GetCardForgingData(rarity.rarityType) : null;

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
            Attack = GetStat(CardStatsEnum.Attack),
            Life = GetStat(CardStatsEnum.Life),
            Keywords = [.. card.keywords
                .Select(entry => m_cardPassives.keywords.Find(keyword => keyword.currentId == entry.passiveId))
                .OfType<Passive>()],
        };

        int GetStat(CardStatsEnum kind)
        {
            var id = m_cardStats.definitionStats.Find(stat => stat.cardStatType == kind)?.currentId;
            return card.stats.Find(stat => stat.statId == id)?.originalValue ?? 0;
        }
    }

    /// <summary>Like <see cref="GetUICardData"/>, but throws an exception if the card does not exist.</summary>
    internal UI_CardData GetRequiredUICardData(CardID cardID) =>
        GetUICardData(cardID) ?? throw new KeyNotFoundException($"There is no card {cardID.id} to show.");

    /// <summary>
    /// Combines the player's copies of a card with the card itself. Logs a warning and returns null if the game has no
    /// such card.
    /// </summary>
    internal FullInventoryCard? CreateInventoryCard(PlayFabInventoryCardData ownedCopies)
    {
        if (catalogCards.GetFullCatalogCard(new CardID(ownedCopies.itemId, false)) is { } card)
            return new FullInventoryCard(ownedCopies, card);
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
        var localCards = new Dictionary<int, LocalCardData>();
        foreach (var row in m_cardData.localCards)
            localCards.TryAdd(row.currentID, row);
        var entries = new List<FullCatalogCard>();
        foreach (var row in ServerService.User.UserContentTitleData.playfabCatalogCardDataList)
        {
            var local = localCards.GetValueOrDefault(row.currentId) ?? new LocalCardData();
            var type = m_cardTypes.allCardTypes.Find(type => type.currentId == row.cardTypeId);
            foreach (var isGold in (ReadOnlySpan<bool>)[false, true])
            {
                var id = new CardID(row.currentId, isGold);
                entries.Add(new FullCatalogCard(id, new Card(row, local, type) { currentId = id }, row, local));
            }
        }
        catalogCards = new OrganizedCatalogCardData();
        catalogCards.OrganizeData(entries);
    }

    void CreatePlayfabInventoryCardData()
    {
        var ownedCards = ServerService.User.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards;
        inventoryCards = new OrganizedItemInventoryCardData();
        inventoryCards.OrganizeData([.. ownedCards.Select(CreateInventoryCard).OfType<FullInventoryCard>()]);
    }
}
