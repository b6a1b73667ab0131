/*
 * Opens packs of one kind in one player change: Run uses up the packs, counts them for quests, and
 * lets OpenPack grant the cards of each.
 */
using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class OpenCardPack(PlayerStore players, ContentLookup data, Rewards rewards)
    : PlayerFunction<OpenPackRequest>(players)
{
    const int MaxPackCount = 5;

    protected override object? Run(Player player, OpenPackRequest request)
    {
        if (request.amount is < 1 or > MaxPackCount)
            throw new Refusal("One to five packs can be opened at once.");
        player.Items.Use(request.packItemID, request.amount);
        player.PendingQuestProgress.AddConfirmed(GameEnums.QuestTrackedStat.OpenCardPacks, request.amount);
        // ToList opens the packs here. A lazy sequence would grant the cards only when the answer
        // is written, after the player change.
        return Enumerable.Range(0, request.amount).SelectMany(_ => OpenPack(player, request.packItemID)).ToList();
    }

    /// <summary>
    /// The entry with the largest OneinX that divides the opened count wins: with entries 1 and 4,
    /// count 8 takes 4 and count 5 takes 1. Without an entry of 1 or less, First throws when no
    /// other divides the count.
    /// </summary>
    List<RewardData> OpenPack(Player player, string packId)
    {
        var openedCount = player.OpenedPackCounts.AddOpenedCount(packId);
        // Some packs contain better cards, for example every fourth.
        var contents = data.Packs.Where(entry => entry.packItemID == packId)
            .OrderByDescending(entry => entry.OneinX)
            .First(entry => entry.OneinX <= 1 || openedCount % entry.OneinX == 0);
        return rewards.GrantCards(player, contents.allCardPools, player.OwnedKorvu.All);
    }
}
