/*
 * Claims a quest's reward and pays it out. QuestBoard.Claim returns the reward, and Run then
 * passes its value to Rewards if it is Zozove, or else to Experience. Both ways need SimpleInt to
 * be set.
 */
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class ClaimQuestReward(PlayerStore players, QuestBoard quests, Rewards rewards, Experience experience)
    : PlayerFunction<int>(players)
{
    protected override object? Run(Player player, int questId)
    {
        var reward = quests.Claim(player, questId);
        if (reward.rewardType == (int)RewardTypes.Zozove)
            return new ClaimQuestResultData
            {
                rewardData = rewards.GrantZozove(player, reward.SimpleInt!.rewardValue),
            };
        var levelRewards = experience.Add(player, reward.SimpleInt!.rewardValue);
        // The level rewards stay null when nothing was unlocked, and the experience data already
        // includes the amount just added.
        return new ClaimQuestResultData
        {
            rewardData = reward,
            rewardUnlockData = levelRewards.unlockRewards.Count > 0 ? levelRewards : null,
            playerExperienceData = player.Core.playerExperienceData,
        };
    }
}
