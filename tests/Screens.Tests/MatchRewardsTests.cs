/*
 * Checks the rules behind the result screens on hand-made data, without a running game or a
 * server. The rules concern shortened player names, the order and type of level rewards, the
 * quests that moved during a match, and the hint about a missing chest slot. Each test builds its
 * input, makes one call and compares the outcome, with small local or shared helpers filling in
 * only the fields that matter.
 */
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Results;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Screens.Tests;

public class MatchRewardsTests
{
    /// <summary>
    /// The hash and what follows it are cut off, but a name that begins with a hash stays whole,
    /// including its second hash. Null gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("Nala#12", "Nala")]
    [InlineData("#hash#3", "#hash#3")]
    [InlineData(null, "")]
    public void Names_are_shown_without_their_number(string? stored, string shown) =>
        Assert.Equal(shown, PlayerNames.Shorten(stored));

    /// <summary>
    /// The rewards of a level are money and a card or a creature. If there is only money, the level also gives a chest.
    /// </summary>
    [Fact]
    public void A_chest_has_the_type_that_its_level_defines()
    {
        var (money, card) = (CreateReward(RewardTypes.Zozove), CreateReward(RewardTypes.Card));
        List<RewardData> chest = [money, card];
        // The two values differ, so taking the chest's type from the wrong level would give 3
        // instead of 2.
        var levels = new List<XPSystemData.XPSystemDataItem>
        {
            new() { level = 2, rewardType = (int)XPRewardType.SingleCard, rewardValue = 3 },
            new() { level = 3, rewardType = (int)XPRewardType.Chest, rewardValue = 2 },
        };
        // Level 2 uses up the first money and the card. Level 3 uses the second money, and its
        // other reward comes from the chest list.
        var unpacked = UI_LevelUp.Unpack(new RewardUnlockData
        {
            unlockRewards = [money, card, money], chestUnlockRewards = [chest],
        }, levels).ToList();
        // A chest has no single reward, hence the null in fourth place.
        Assert.Equal([money, card, money, null], unpacked.Select(item => item.singleReward));
        Assert.Equal((chest, 2), (unpacked[3].largeReward, unpacked[3].value));
    }

    [Fact]
    public void Only_quests_with_progress_in_the_match_are_shown()
    {
        // Quest 1 rises from 1 to 3, 2 and 4 stand still, 3 rises but is already claimed, and 5 is
        // new, so its old amount counts as 0. Only 1 and 5 should remain.
        var (before, after) =
            (CreateQuestData(CreateQuest(1, now: 1), CreateQuest(2, now: 3), CreateQuest(3, now: 2),
                CreateQuest(4, now: 1)),
                CreateQuestData(CreateQuest(1, now: 3), CreateQuest(2, now: 3), CreateQuest(3, now: 3, claimed: true),
                    CreateQuest(4, now: 1), CreateQuest(5, now: 2)));
        // The later state is the first argument. The order of the rows is compared too.
        Assert.Equal([(1, 1), (5, 0)], PNL_PostBattle_QuestUpdates.FindProgress(after, before)
            .Select(static row => (row.Quest.playfabQuestData!.questID, row.Before)));

        // Quests are keyed by their ID, so an ID given twice makes ToDictionary throw.
        static AllTrackedQuestData CreateQuestData(params TrackedQuestData[] quests) => new()
        {
            allQuests = { [QuestTypes.Daily] =
                new() { allActiveQuests = quests.ToDictionary(static quest => quest.playfabQuestData!.questID) } },
        };

        static TrackedQuestData CreateQuest(int id, int now, bool claimed = false) =>
            new()
            {
                currentAmount = now, claimed = claimed, playfabQuestData = new()
                {
                    questID = id, requiredAmount = 3,
                }
            };
    }

    /// <summary>Only a victory that the server has counted can give a chest.</summary>
    [Theory]
    [InlineData(true, 1, true, true)]
    [InlineData(false, 1, true, false)]
    [InlineData(true, 0, true, false)]
    [InlineData(true, 1, false, false)]
    public void The_missing_chest_slot_is_mentioned_only_if_a_chest_was_won(bool hasWon, int gamesCounted,
        bool hasResult, bool isExpected) =>
        Assert.Equal(isExpected, new EndOfRoundInformation
        {
            newUserData = new() { playerStatsData = { gamesPlayed = gamesCounted } },
            matchResultsData = hasResult ? new() : null,
        }.HasNoChestSlot(hasWon));

    static RewardData CreateReward(RewardTypes type) => new() { rewardType = (int)type };
}
