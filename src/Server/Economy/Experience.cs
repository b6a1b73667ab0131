/*
 * Turns match time into experience, and experience into levels with rewards. CalculateForMatch
 * only computes an amount. Add increases it by the player's boost, stores it and raises the level
 * as often as the experience allows. For each level gained, GrantLevelRewards grants the rewards
 * of that row and collects them for the caller.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

public sealed class Experience(ContentLookup data, Rewards rewards)
{
    static readonly TimeSpan MaxRewardedMatchLength = TimeSpan.FromMinutes(25);

    public int CalculateForMatch(TimeSpan length, GameModeType mode)
    {
        // Negative lengths count as 0, and longer matches as 25 minutes. With 10 experience per
        // minute and a multiplier of 1.5, a match of 30 minutes gives 10 * 25 * 1.5 = 375.
        var minutes = Math.Clamp(length.TotalMinutes, 0, MaxRewardedMatchLength.TotalMinutes);
        var multiplier = mode switch
        {
            GameModeType.Ranked => data.ExperienceRules.rankedMultiplier,
            GameModeType.Unranked or GameModeType.Private => data.ExperienceRules.unrankedMultiplier,
            _ => data.ExperienceRules.aiMultiplier,
        };
        return (int)Math.Round(data.ExperienceRules.xpPerMin * minutes * multiplier);
    }

    public RewardUnlockData Add(Player player, int gainedExperience)
    {
        var levelRewards = new RewardUnlockData();
        var experience = player.Core.playerExperienceData;
        // The boost doubles the gain as far as its balance reaches: a gain of 100 with a balance
        // of 30 adds 130, and with a balance of 500 it adds 200.
        var boostExperience = Math.Min(gainedExperience, player.Wallet[VirtualCurrencies.XPBoost]);
        player.Wallet.Pay(VirtualCurrencies.XPBoost, boostExperience);
        experience.playerRestedExperience = player.Wallet[VirtualCurrencies.XPBoost];
        experience.playerLastExperienceGain = gainedExperience + boostExperience;
        experience.playerExperience += gainedExperience + boostExperience;

        var levelTable = data.ExperienceRules.xpSystemLevelInfo;
        // The required experience is the price of one level, not a running total. If the next two
        // levels cost 100 and 150, then 270 experience buys both and leaves 20. After the last
        // level in the table, experience just accumulates.
        while (levelTable.Find(row => row.level == experience.playerLevel + 1) is { } nextLevel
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
        // The game expects Zozove as the first reward of each level.
        levelRewards.unlockRewards.Add(rewards.GrantZozove(player, level.zozoveReward));
        switch ((XPRewardType)level.rewardType)
        {
            case XPRewardType.SingleCard or XPRewardType.SingleCardFoil:
                var isGold = level.rewardType == (int)XPRewardType.SingleCardFoil;
                levelRewards.unlockRewards.Add(rewards.GrantCard(player, new CardID(level.rewardValue, isGold)));
                break;
            case XPRewardType.Discipline:
                levelRewards.unlockRewards.Add(rewards.GrantKorvu(player, level.rewardValue));
                break;
            case XPRewardType.Chest:
                // The player gets the contents at once instead of a chest to open, and they go
                // into a separate list.
                levelRewards.chestUnlockRewards.Add(rewards.GrantChestContents(player,
                    level.rewardValue, player.OwnedKorvu.All));
                break;
        }
    }
}
