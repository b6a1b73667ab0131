using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Results;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Screens.Tests;

public class MatchRewardsTests
{
    [Theory]
    [InlineData("Nala#12", "Nala")]
    [InlineData("#hash#3", "#hash#3")]
    [InlineData(null, "")]
    public void Names_are_shown_without_their_number(string? stored, string shown) =>
        Assert.Equal(shown, PlayerNames.Shorten(stored));

    /// <summary>
    /// A level gives money and a card or a creature. If it gives only money, it is a level with a chest.
    /// </summary>
    [Fact]
    public void A_chest_has_the_kind_of_the_level_that_granted_it()
    {
        var (money, card) = (Reward(RewardTypes.Zozove), Reward(RewardTypes.Card));
        List<RewardData> chest = [money, card];
        var levels = new List<XPSystemData.XPSystemDataItem>
        {
            new() { level = 2, rewardType = (int)XPRewardType.SingleCard, rewardValue = 3 },
            new() { level = 3, rewardType = (int)XPRewardType.Chest, rewardValue = 2 },
        };
        var unpacked = UI_LevelUp.Unpack(new RewardUnlockData
        {
            unlockRewards = [money, card, money], chestUnlockRewards = [chest],
        }, levels).ToList();
        Assert.Equal([money, card, money, null], unpacked.Select(item => item.singleReward));
        Assert.Equal((chest, 2), (unpacked[3].largeReward, unpacked[3].value));
    }

    [Fact]
    public void Only_quests_that_the_match_has_brought_forward_are_shown()
    {
        var (before, after) = (All(Quest(1, now: 1), Quest(2, now: 3), Quest(3, now: 2), Quest(4, now: 1)),
            All(Quest(1, now: 3), Quest(2, now: 3), Quest(3, now: 3, claimed: true),
                Quest(4, now: 1), Quest(5, now: 2)));
        Assert.Equal([(1, 1), (5, 0)], PNL_PostBattle_QuestUpdates.FindProgress(after, before)
            .Select(static row => (row.Quest.playfabQuestData!.questID, row.Before)));

        static AllTrackedQuestData All(params TrackedQuestData[] quests) => new()
        {
            allQuests = { [QuestTypes.Daily] =
                new() { allActiveQuests = quests.ToDictionary(static quest => quest.playfabQuestData!.questID) } },
        };

        static TrackedQuestData Quest(int id, int now, bool claimed = false) =>
            new()
            {
                currentAmount = now, claimed = claimed, playfabQuestData = new()
                {
                    questID = id, requiredAmount = 3,
                }
            };
    }

    /// <summary>A chest comes only from a match that was won and that counts.</summary>
    [Theory]
    [InlineData(true, 1, true, true)]
    [InlineData(false, 1, true, false)]
    [InlineData(true, 0, true, false)]
    [InlineData(true, 1, false, false)]
    public void A_player_without_a_free_chest_slot_is_told_so(bool hasWon, int counted, bool isAnswered, bool isTold) =>
        Assert.Equal(isTold, new EndOfRoundInformation
        {
            newUserData = new() { playerStatsData = { gamesPlayed = counted } },
            matchResultsData = isAnswered ? new() : null,
        }.HasNoChestSlot(hasWon));

    static RewardData Reward(RewardTypes type) => new() { rewardType = (int)type };
}
