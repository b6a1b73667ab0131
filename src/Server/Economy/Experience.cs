using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Raises players through the levels, with a reward for each.</summary>
public sealed class Experience(GameData data, Rewards rewards)
{
    // Who leaves a match open overnight has not played all night.
    static readonly TimeSpan LongestMatch = TimeSpan.FromMinutes(25);

    /// <summary>What a match of this length brings.</summary>
    public int ForMatch(TimeSpan length, GameModeType mode)
    {
        var minutes = Math.Clamp(length.TotalMinutes, 0, LongestMatch.TotalMinutes);
        var factor = mode switch
        {
            GameModeType.Ranked => data.Levels.rankedMultiplier,
            GameModeType.Unranked or GameModeType.Private => data.Levels.unrankedMultiplier,
            _ => data.Levels.aiMultiplier,
        };
        return (int)Math.Round(data.Levels.xpPerMin * minutes * factor);
    }

    /// <summary>
    /// Adds experience, doubled as far as a boost lasts. Returns what new levels bring: for each level Zozove, then its
    /// card or creature; the contents of chests are listed apart. The game knows them by this order.
    /// </summary>
    public RewardUnlockData Add(Player player, int gained)
    {
        var unlocked = new RewardUnlockData();
        var experience = player.Core.playerExperienceData;
        var boost = Math.Min(gained, player.Wallet[VirtualCurrencies.XPBoost]);
        player.Wallet.Pay(VirtualCurrencies.XPBoost, boost);
        experience.playerRestedExperience = player.Wallet[VirtualCurrencies.XPBoost];
        experience.playerLastExperienceGain = gained + boost;
        experience.playerExperience += gained + boost;

        var levels = data.Levels.xpSystemLevelInfo;
        while (levels.Find(row => row.level == experience.playerLevel + 1) is { } next && experience.playerExperience >= next.requiredXP)
        {
            experience.playerExperience -= next.requiredXP;
            experience.playerLevel++;
            Grant(player, next, unlocked);
        }
        return unlocked;
    }

    void Grant(Player player, XPSystemData.XPSystemDataItem level, RewardUnlockData unlocked)
    {
        unlocked.unlockRewards.Add(rewards.Zozove(player, level.zozoveReward));
        switch ((XPRewardType)level.rewardType)
        {
            case XPRewardType.SingleCard or XPRewardType.SingleCardFoil:
                var isGold = level.rewardType == (int)XPRewardType.SingleCardFoil;
                unlocked.unlockRewards.Add(rewards.Card(player, new CardID(level.rewardValue, isGold)));
                break;
            case XPRewardType.Discipline:
                unlocked.unlockRewards.Add(rewards.Creature(player, level.rewardValue));
                break;
            case XPRewardType.Chest:
                player.Deeds.See(GameEnums.QuestTrackedStat.ChestsOpened);
                unlocked.chestUnlockRewards.Add(rewards.Chest(player, level.rewardValue, player.Creatures.All));
                break;
        }
    }
}
