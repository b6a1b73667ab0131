using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Opens card packs of one kind. The server counts the opened packs, because some contain better cards, for example
/// every fourth.
/// </summary>
public sealed class OpenCardPack(PlayerStore players, GameData data, Rewards rewards)
    : PlayerFunction<OpenPackRequest>(players)
{
    const int MaxAmount = 5;

    protected override object? Run(Player player, OpenPackRequest request)
    {
        if (request.amount is < 1 or > MaxAmount)
            throw new Refusal("One to five packs can be opened at once.");
        player.Items.Use(request.packItemID, request.amount);
        player.QuestProgress.AddAccepted(GameEnums.QuestTrackedStat.OpenCardPacks, request.amount);
        return Enumerable.Range(0, request.amount).SelectMany(_ => Open(player, request.packItemID)).ToList();
    }

    List<RewardData> Open(Player player, string packId)
    {
        var openedCount = player.OpenedPacks.AddOpenedCount(packId);
        var contents = data.Packs.Where(pack => pack.packItemID == packId)
            .OrderByDescending(pack => pack.OneinX)
            .First(pack => pack.OneinX <= 1 || openedCount % pack.OneinX == 0);
        return rewards.GrantCards(player, contents.allCardPools, player.Creatures.All);
    }
}
