/*
 * Turns a player's data into a list of text lines, once from the running game's services and once
 * from new server calls, so that tests can compare both lists. FromGame and FromServer bring
 * cards, decks and packs from differently shaped sources into a common form, and Describe formats
 * the result for both. Lists are compared by position, so Describe sorts most groups; decks, slots
 * and the chests under one key keep the order of their source, which therefore has to agree on
 * both sides.
 */
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Tests.Backend;

/// <summary>Describes the player's data, so that tests can compare the game with the server.</summary>
public static class PlayerSnapshot
{
    public static List<string> FromGame()
    {
        var user = ServerService.User;
        // A deck becomes text such as "3 'Fire' of 7, power 2, back 1: 2x15 1x15g", where g marks
        // a gold card. FromServer builds the same text from its own deck type, so a change to one
        // format must be made in both.
        return Describe(user.Friends, user.blockedUsers, user.UserPlayerData, user.Inventory,
            user.UserPlayerData.UserTrackedQuests,
            CardService.instance.inventoryCards.allInventoryDataList.Select(card => card.playfabInventoryCardData!),
            CardService.instance.userDecks.Select(deck =>
                $"{deck.id} '{deck.name}' of {deck.kavomariID}, power {deck.kavomariPower}, back {deck.cardBack}: "
                + string.Join(" ",
                    deck.cards.Select(card => $"{card.amount}x{card.id.id}{(card.id.isGold ? "g" : "")}"))),
            CardPackService.instance.allOwnedCardPackData.allPackByItemID.Values.Select(pack =>
                (pack.itemID, pack.inventoryItem.Count)));
    }

    public static async Task<List<string>> FromServer()
    {
        // Fills a new holder and a new inventory instead of reading those in ServerService.User,
        // so that the game's own copies are not compared with themselves.
        var playerData = new UserPlayerHolder();
        await playerData.FetchPlayerData();
        var inventory = new PlayFabInventory();
        inventory.SetUserInventoryData(await PlayFabServerAdapter.CallAsync(new GetInventory()));
        // The quest answer is JSON within JSON: the outer ResultsData carries the quests as text
        // in returningData, so it is read in two steps.
        var questAnswer = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.GetQuestData, _params: "", _generatePlayStreamEvent: false);
        // A missing friend list counts as empty here, while missing blocked users are handled in
        // Describe.
        return Describe(await ServerService.Server.Social.GetFriendsWithGameStatus() ?? [],
            await ServerService.Server.Social.GetBlockedPlayers(), playerData, inventory,
            RecordJson.Read<AllTrackedQuestData>(RecordJson.Read<ResultsData>(questAnswer!).returningData),
            playerData.userPlayfabInventoryCardData.allInventoryCards,
            playerData.userDecksOwnedData.allOwnedDecks.Select(deck =>
                $"{deck.DeckID} '{deck.name}' of {deck.kavomariID}, power {deck.kavomariPower}, back {deck.cardBack}: "
                + string.Join(" ",
                    deck.allCards.Select(card => $"{card.amount}x{card.id.id}{(card.id.isGold ? "g" : "")}"))),
            inventory.Items.Where(item => item.ItemClass == catalogItemClass_bundleItem_Pack)
                .Select(item => (item.ItemId, item.Count)));
    }

    /// <summary>
    /// Balances of zero are left out, so a currency that one side lacks and the other lists with 0
    /// makes no difference. Each line starts with or contains its kind of data, which makes a
    /// failed comparison readable.
    /// </summary>
    static List<string> Describe(IEnumerable<IFriend> friends, BlockedUsers? blockedUsers, UserPlayerHolder playerData,
        PlayFabInventory inventory, AllTrackedQuestData questData,
        IEnumerable<PlayFabInventoryCardData> cards, IEnumerable<string> deckDescriptions,
        IEnumerable<(string Id, int Count)> packs) =>
    [
        .. inventory.VirtualCurrency.Where(balance => balance.Value != 0)
            .Select(balance => $"{balance.Key} {balance.Value}").Order(),
        "progress " + RecordJson.Write(playerData.userCoreData),
        .. playerData.userKorvuCollectionData.Values.SelectMany(korvuById => korvuById.Values)
            .OrderBy(korvu => korvu.kavomariID)
            .Select(korvu => "Korvu " + RecordJson.Write(korvu)),
        "slots " + string.Join(" ", playerData.userKorvuSlotsData.allActiveSlots.Select(slot => slot.korvuID)),
        .. deckDescriptions.Select(description => "deck " + description),
        .. cards.OrderBy(card => card.itemId)
            .Select(card => $"card {card.itemId}: {card.countStandard} and {card.countGold}"),
        .. packs.Order().Select(pack => $"{pack.Count} of {pack.Id}"),
        .. playerData.UserTrackedChests.allKorvuChestsData.OrderBy(chests => chests.Key)
            .SelectMany(chests => chests.Value.allChests).Select(chest => "chest " + RecordJson.Write(chest)),
        .. friends.OrderBy(friend => friend.DisplayName)
            .Select(friend => $"friend {friend.DisplayName}: {friend.Status}"),
        .. (blockedUsers?.blockList ?? []).Select(player => "blocked " + player.displayName).Order(),
        .. questData.allQuests.OrderBy(period => period.Key)
            .SelectMany(period => period.Value.allActiveQuests.OrderBy(quest => quest.Key)
                .Select(quest =>
                    $"{period.Key} quest {quest.Key}: {quest.Value.currentAmount}, claimed {quest.Value.claimed}")),
    ];
}
