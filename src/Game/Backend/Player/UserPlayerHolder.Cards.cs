/*
 * Saves decks, crafts or dismantles cards and opens packs, and changes local data only after the
 * server reports success. Crafting and dismantling share CraftOrDismantle, which also records
 * quest progress. The deck and card methods return the server's reply even if it is a refusal,
 * while OpenPack returns the rewards or null.
 */
namespace Korvu.Game.Backend;

public sealed partial class UserPlayerHolder
{
    /// <summary>If another device has saved newer decks, the server refuses and returns the newer decks.</summary>
    public async Task<ResultsData?> UpdateDecksOwnedData(List<PlayfabDeck> deckList, int version) =>
        LogResult(nameof(UpdateDecksOwnedData),
            await ServerFunction.CallThatChangesData(AzureFunctionKeys.UpdateDecksData,
                new UserDecksOwnedData { SaveVersion = version, allOwnedDecks = deckList }));

    public Task<ResultsData?> SaveCardCraftingAction(CardCraftingData cardCraftingData) =>
        CraftOrDismantle(nameof(SaveCardCraftingAction), AzureFunctionKeys.CraftCards, cardCraftingData,
            QuestTrackedStat.CardsBuilt);

    public Task<ResultsData?> SaveCardDismantlingAction(CardCraftingData cardCraftingData) =>
        CraftOrDismantle(nameof(SaveCardDismantlingAction), AzureFunctionKeys.DismantleCards, cardCraftingData,
            QuestTrackedStat.CardsDismantled);

    public async Task<List<RewardData>?> OpenPack(OpenPackRequest packRequest)
    {
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.OpenCardPack, packRequest);
        if (reply.Result<List<RewardData>>() is not { } rewards)
            return null;
        var ownedPacks = CardPackService.instance.allOwnedCardPackData.allPackByItemID;
        var packItem = ownedPacks[packRequest.packItemID].inventoryItem;
        packItem.Count -= packRequest.amount;
        // Opening 2 of 5 packs leaves 3. When none are left, the item goes from both the inventory
        // and the pack dictionary, so that neither keeps an empty pack.
        if (packItem.Count <= 0)
        {
            ServerService.User.Inventory.Items.Remove(packItem);
            ownedPacks.Remove(packRequest.packItemID);
        }
        // Raised once the count and both collections are up to date.
        CardPackService.instance.OnCardPackDataUpdated?.Invoke();
        RewardService.instance.ProcessAllRewards(rewards);
        return rewards;
    }

    static async Task<ResultsData?> CraftOrDismantle(
        string label, string functionName, CardCraftingData cards, QuestTrackedStat trackedStat)
    {
        var reply = await ServerFunction.CallThatChangesData(functionName, cards);
        // Cards count towards quests only if the server has accepted them, and the caller gets the
        // reply after the progress has been sent.
        if (reply is { results: ResultsType.Success })
        {
            QuestsService.instance.UpdateQuestData((int)trackedStat, cards.TotalCards());
            await QuestsService.instance.SendUpdatedTrackedQuestData();
        }
        return LogResult(label, reply);
    }

    /// <summary>
    /// A null reply passes through without an entry, because ServerFunction.Call has already
    /// reported it.
    /// </summary>
    static ResultsData? LogResult(string label, ResultsData? reply)
    {
        if (reply is not null)
            Log.Info($"{label}: {reply.results}");
        return reply;
    }
}
