using System.Runtime.CompilerServices;

namespace Korvu.Game.PlayerData;

/// <summary>Gives the player here what the server has granted him there.</summary>
public sealed class RewardService : IServiceStandard
{
    public static RewardService instance = null!;

    readonly ConditionalWeakTable<RewardData, object?> granted = [];

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public void ProcessAllRewards(List<RewardData> rewards) => rewards.ForEach(ProcessReward);

    /// <summary>The player has these already, since his data has been read after they were granted.</summary>
    public void NoteGranted(IEnumerable<RewardData> rewards)
    {
        foreach (var reward in rewards)
            granted.AddOrUpdate(reward, null);
    }

    /// <summary>Kinds that arrive with a later reading of the player's data change nothing here.</summary>
    public void ProcessReward(RewardData reward)
    {
        if (granted.TryGetValue(reward, out _))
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
                var block = UserDataKeys.GetKorvuDataSlot(korvu.newKorvuData.kavomariID);
                player.userKorvuCollectionData.TryAdd(block, []);
                player.userKorvuCollectionData[block].TryAdd(korvu.newKorvuData.kavomariID, korvu.newKorvuData);
                player.userKorvuSlotsData.allActiveSlots = korvu.allActiveSlots;
                break;
            case RewardTypes.Chest when reward.chestItem is { } chest:
                player.UserTrackedChests.AddNewChest(chest.newChestData);
                break;
        }
    }
}
