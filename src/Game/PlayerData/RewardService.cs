using System.Runtime.CompilerServices;

namespace Korvu.Game.PlayerData;

/// <summary>Adds rewards from the server to the player's data on this device.</summary>
public sealed class RewardService : IServiceStandard
{
    public static RewardService instance = null!;

    readonly ConditionalWeakTable<RewardData, object?> grantedRewards = [];

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public void ProcessAllRewards(List<RewardData> rewards) => rewards.ForEach(ProcessReward);

    /// <summary>Marks rewards that are already part of the player's data, so that they are not added twice.</summary>
    public void MarkGranted(IEnumerable<RewardData> rewards)
    {
        foreach (var reward in rewards)
            grantedRewards.AddOrUpdate(reward, null);
    }

    /// <summary>
    /// Adds a reward to the player's data. Rewards of some types are ignored here. They arrive when the game next reads
    /// the player's data from the server.
    /// </summary>
    public void ProcessReward(RewardData reward)
    {
        if (grantedRewards.TryGetValue(reward, out _))
            return;
        var player = ServerService.User.UserPlayerData;
        switch ((RewardTypes)reward.rewardType)
        {
            case RewardTypes.Zozove when reward.SimpleInt is { } amount:
                ServerService.User.Currency.Zozove += amount.rewardValue;
                break;
            case RewardTypes.Card when reward.cardItem is { } card:
                CardService.instance.AddCardToInventory(card.newCardData);
                break;
            case RewardTypes.Korvu when reward.korvuItem is { } korvu:
                var dataSlot = UserDataKeys.GetKorvuDataSlot(korvu.newKorvuData.kavomariID);
                player.userKorvuCollectionData.TryAdd(dataSlot, []);
                player.userKorvuCollectionData[dataSlot].TryAdd(korvu.newKorvuData.kavomariID, korvu.newKorvuData);
                player.userKorvuSlotsData.allActiveSlots = korvu.allActiveSlots;
                break;
            case RewardTypes.Chest when reward.chestItem is { } chest:
                player.UserTrackedChests.AddNewChest(chest.newChestData);
                break;
        }
    }
}
