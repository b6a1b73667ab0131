namespace Korvu.Game.Backend;

// Decks, crafting and packs.
public sealed partial class UserPlayerHolder
{
    /// <summary>
    /// Replaces the decks on the server. If another device has already saved newer decks, the server refuses and
    /// returns those.
    /// </summary>
    public async Task<ResultsData?> UpdateDecksOwnedData(List<PlayfabDeck> deckList, int version) =>
        LogResult(nameof(UpdateDecksOwnedData),
            await ServerFunction.Run(AzureFunctionKeys.UpdateDecksData,
                new UserDecksOwnedData { SaveVersion = version, allOwnedDecks = deckList }));

    public Task<ResultsData?> SaveCardCraftingAction(CardCraftingData cardCraftingData) =>
        CraftOrDismantle(nameof(SaveCardCraftingAction), AzureFunctionKeys.CraftCards, cardCraftingData,
            QuestTrackedStat.CardsBuilt);

    public Task<ResultsData?> SaveCardDismantlingAction(CardCraftingData cardCraftingData) =>
        CraftOrDismantle(nameof(SaveCardDismantlingAction), AzureFunctionKeys.DismantleCards, cardCraftingData,
            QuestTrackedStat.CardsDismantled);

    /// <summary>
    /// Opens packs and adds their contents to the player's data. Returns null if this has failed.
    /// </summary>
    public async Task<List<RewardData>?> OpenPack(OpenPackRequest packRequest)
    {
        var reply = await ServerFunction.Run(AzureFunctionKeys.OpenCardPack, packRequest);
        if (reply.Result<List<RewardData>>() is not { } rewards)
            return null;
        var ownedPacks = CardPackService.instance.allOwnedCardPackData.allPackByItemID;
        var openedPack = ownedPacks[packRequest.packItemID].inventoryItem;
        openedPack.Count -= packRequest.amount;
        if (openedPack.Count <= 0)
        {
            ServerService.User.Inventory.Items.Remove(openedPack);
            ownedPacks.Remove(packRequest.packItemID);
        }
        CardPackService.instance.OnCardPackDataUpdated?.Invoke();
        RewardService.instance.ProcessAllRewards(rewards);
        return rewards;
    }

    static async Task<ResultsData?> CraftOrDismantle(
        string label, string function, CardCraftingData cards, QuestTrackedStat trackedStat)
    {
        var reply = await ServerFunction.Run(function, cards);
        if (reply is { results: ResultsType.Success })
        {
            QuestsService.instance.UpdateQuestData((int)trackedStat, cards.TotalCards());
            await QuestsService.instance.SendUpdatedTrackedQuestData();
        }
        return LogResult(label, reply);
    }

    static ResultsData? LogResult(string label, ResultsData? reply)
    {
        if (reply is not null)
            Log.Info($"{label}: {reply.results}");
        return reply;
    }
}
