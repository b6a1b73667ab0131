/*
 * Applies server rewards to the local player data, so that they appear without another download.
 * ProcessAllRewards hands each reward to ProcessReward, which picks a case by reward type and
 * updates the currency, cards, Korvu or chests. IgnoreRewards must be called before a reward is
 * processed to keep it from being counted twice.
 */
using System.Runtime.CompilerServices;

namespace Korvu.Game.PlayerData;

/// <summary>Adds rewards from the server to the player's data on this device.</summary>
public sealed class RewardService : IServiceStandard
{
    public static RewardService instance = null!;

    /// <summary>
    /// Recognises rewards by reference and holds them weakly, so an entry doesn't keep its reward
    /// in memory.
    /// </summary>
    readonly ConditionalWeakTable<RewardData, object?> ignoredRewards = [];

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public void ProcessAllRewards(List<RewardData> rewards) => rewards.ForEach(ProcessReward);

    /// <summary>For rewards that the player's data already includes.</summary>
    public void IgnoreRewards(IEnumerable<RewardData> rewards)
    {
        foreach (var reward in rewards)
            ignoredRewards.AddOrUpdate(reward, null);
    }

    public void ProcessReward(RewardData reward)
    {
        if (ignoredRewards.TryGetValue(reward, out _))
            return;
        var player = ServerService.User.UserPlayerData;
        // Rewards without a case here arrive when the game next reads the player's data from the server.
        switch ((RewardTypes)reward.rewardType)
        {
            // Each case also requires its own payload. A reward whose payload is null matches no
            // case and changes nothing.
            case RewardTypes.Zozove when reward.SimpleInt is { } coins:
                ServerService.User.Currency.Zozove += coins.rewardValue;
                break;
            case RewardTypes.Card when reward.cardItem is { } cardItem:
                CardService.instance.AddCardToInventory(cardItem.newCardData);
                break;
            case RewardTypes.Korvu when reward.korvuItem is { } korvuItem:
                var korvu = korvuItem.newKorvuData;
                var recordKey = UserDataKeys.GetKorvuDataSlot(korvu.kavomariID);
                // Creates the record for this slot if it is missing, so the lookup on the next
                // line can't fail.
                player.userKorvuCollectionData.TryAdd(recordKey, []);
                // A Korvu that is already present stays as it is.
                player.userKorvuCollectionData[recordKey].TryAdd(korvu.kavomariID, korvu);
                player.userKorvuSlotsData.allActiveSlots = korvuItem.allActiveSlots;
                break;
            case RewardTypes.Chest when reward.chestItem is { } chestItem:
                player.UserTrackedChests.AddNewChest(chestItem.newChestData);
                break;
        }
    }
}
