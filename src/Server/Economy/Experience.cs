using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Adds experience and grants the rewards for new levels.</summary>
public sealed class Experience(GameData data, Rewards rewards)
{
    // Longer matches were probably left open while nobody played.
    static readonly TimeSpan LongestMatch = TimeSpan.FromMinutes(25);

    public int CalculateForMatch(TimeSpan length, GameModeType mode)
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
    /// Adds experience, doubled while a boost lasts. Returns the rewards for new levels in the order that the game
    /// expects: for each level Zozove first, then a card or a creature. The contents of chests are listed separately.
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
        while (levels.Find(row => row.level == experience.playerLevel + 1) is { } next
            && experience.playerExperience >= next.requiredXP)
        {
            experience.playerExperience -= next.requiredXP;
            experience.playerLevel++;
            Grant(player, next, unlocked);
        }
        return unlocked;
    }

    void Grant(Player player, XPSystemData.XPSystemDataItem level, RewardUnlockData unlocked)
    {
        unlocked.unlockRewards.Add(rewards.GrantZozove(player, level.zozoveReward));
        switch ((XPRewardType)level.rewardType)
        {
            case XPRewardType.SingleCard or XPRewardType.SingleCardFoil:
                var isGold = level.rewardType == (int)XPRewardType.SingleCardFoil;
                unlocked.unlockRewards.Add(rewards.GrantCard(player, new CardID(level.rewardValue, isGold)));
                break;
            case XPRewardType.Discipline:
                unlocked.unlockRewards.Add(rewards.GrantCreature(player, level.rewardValue));
                break;
            case XPRewardType.Chest:
                player.QuestProgress.AddSeen(GameEnums.QuestTrackedStat.ChestsOpened);
                unlocked.chestUnlockRewards.Add(rewards.GrantChestContents(player,
                    level.rewardValue, player.Creatures.All));
                break;
        }
    }
}
