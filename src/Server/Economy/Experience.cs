using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Adds experience and grants the rewards for new levels.</summary>
public sealed class Experience(GameData data, Rewards rewards)
{
    // Longer matches give no more experience, because probably nobody played all the time.
    static readonly TimeSpan MaxCountedLength = TimeSpan.FromMinutes(25);

    public int CalculateForMatch(TimeSpan length, GameModeType mode)
    {
        var minutes = Math.Clamp(length.TotalMinutes, 0, MaxCountedLength.TotalMinutes);
        var factor = mode switch
        {
            GameModeType.Ranked => data.ExperienceRules.rankedMultiplier,
            GameModeType.Unranked or GameModeType.Private => data.ExperienceRules.unrankedMultiplier,
            _ => data.ExperienceRules.aiMultiplier,
        };
        return (int)Math.Round(data.ExperienceRules.xpPerMin * minutes * factor);
    }

    /// <summary>
    /// Adds experience, doubled while the player has a boost. Returns the rewards for new levels. The game relies on
    /// their order: each level first gives Zozove (a currency), and then a card or a creature, if any.
    /// </summary>
    public RewardUnlockData Add(Player player, int gainedExperience)
    {
        var levelRewards = new RewardUnlockData();
        var experience = player.Core.playerExperienceData;
        var boost = Math.Min(gainedExperience, player.Wallet[VirtualCurrencies.XPBoost]);
        player.Wallet.Pay(VirtualCurrencies.XPBoost, boost);
        experience.playerRestedExperience = player.Wallet[VirtualCurrencies.XPBoost];
        experience.playerLastExperienceGain = gainedExperience + boost;
        experience.playerExperience += gainedExperience + boost;

        var levels = data.ExperienceRules.xpSystemLevelInfo;
        while (levels.Find(row => row.level == experience.playerLevel + 1) is { } nextLevel
            && experience.playerExperience >= nextLevel.requiredXP)
        {
            experience.playerExperience -= nextLevel.requiredXP;
            experience.playerLevel++;
            GrantLevelRewards(player, nextLevel, levelRewards);
        }
        return levelRewards;
    }

    void GrantLevelRewards(Player player, XPSystemData.XPSystemDataItem level, RewardUnlockData levelRewards)
    {
        levelRewards.unlockRewards.Add(rewards.GrantZozove(player, level.zozoveReward));
        switch ((XPRewardType)level.rewardType)
        {
            case XPRewardType.SingleCard or XPRewardType.SingleCardFoil:
                var isGold = level.rewardType == (int)XPRewardType.SingleCardFoil;
                levelRewards.unlockRewards.Add(rewards.GrantCard(player, new CardID(level.rewardValue, isGold)));
                break;
            case XPRewardType.Discipline:
                levelRewards.unlockRewards.Add(rewards.GrantCreature(player, level.rewardValue));
                break;
            case XPRewardType.Chest:
                player.QuestProgress.AddAccepted(GameEnums.QuestTrackedStat.ChestsOpened);
                levelRewards.chestUnlockRewards.Add(rewards.GrantChestContents(player,
                    level.rewardValue, player.Creatures.All));
                break;
        }
    }
}
