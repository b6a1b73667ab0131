/*
 * Checks the rules that player records carry themselves, among them rank changes, claiming chests,
 * counting for quests and blocking players. The tests build records in memory, call the methods
 * that change or query them and compare the resulting fields, so no server is involved. Several
 * cases sit right at a limit, such as the highest rank or the last id of a range, where a changed
 * comparison would show first.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Tests;

public class PlayerRecordTests
{
    /// <summary>
    /// The streak before the win decides the step: without one the rank goes from 3 to 4, with a
    /// streak of 1 it goes from 3 to 5. The streak itself grows by 1 either way.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 4, 1)]
    [InlineData(3, 1, 5, 2)]
    public void A_win_raises_the_rank_by_one_and_in_a_streak_by_two(
        int oldRank, int oldStreak, int newRank, int newStreak)
    {
        var rankData = new UserCoreData.PlayerRankData { currentRank = oldRank, rankedWinStreak = oldStreak };
        rankData.GameWon();
        Assert.Equal((newRank, newStreak), (rankData.currentRank, rankData.rankedWinStreak));
    }

    [Fact]
    public void A_win_does_not_raise_the_rank_above_206()
    {
        // A win in a streak adds 2, so 205 would become 207 and is cut to 206, while the streak
        // still grows.
        var rankData = new UserCoreData.PlayerRankData { currentRank = 205, rankedWinStreak = 1 };
        rankData.GameWon();
        Assert.Equal((206, 2), (rankData.currentRank, rankData.rankedWinStreak));
    }

    [Fact]
    public void A_loss_lowers_the_rank_by_one_and_ends_the_streak()
    {
        var rankData = new UserCoreData.PlayerRankData { currentRank = 5, rankedWinStreak = 2 };
        rankData.GameLost();
        Assert.Equal((4, 0), (rankData.currentRank, rankData.rankedWinStreak));
    }

    /// <summary>
    /// The limits also repair ranks that were already out of range: -3 is raised to 0, and 210 - 1
    /// = 209 is brought down to 206.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-3, 0)]
    [InlineData(210, 206)]
    public void After_a_loss_the_rank_is_between_0_and_206(int oldRank, int newRank)
    {
        var rankData = new UserCoreData.PlayerRankData { currentRank = oldRank, rankedWinStreak = 2 };
        rankData.GameLost();
        Assert.Equal((newRank, 0), (rankData.currentRank, rankData.rankedWinStreak));
    }

    [Fact]
    public void Changing_a_copy_of_the_core_data_does_not_change_the_original()
    {
        var original = new UserCoreData();
        // The copy needs its own playerExperienceData. If both records shared one object, the
        // level 9 would show up in the original, whose level starts at 1.
        var copy = new UserCoreData(original);
        copy.playerExperienceData.playerLevel = 9;
        Assert.Equal(1, original.playerExperienceData.playerLevel);
    }

    [Fact]
    public void A_chest_with_an_unlock_time_is_currently_unlocking()
    {
        var chests = new AllTrackedChestData();
        // The chest added before this one keeps the default unlockTimer and so isn't unlocking.
        // Simply returning the first chest would therefore fail the test.
        var unlockingChest = new TrackedChest { korvID = 3, chestID = 2, unlockTimer = new DateTime(2026, 12, 24) };
        chests.AddNewChest(new TrackedChest { korvID = 3, chestID = 1 });
        chests.AddNewChest(unlockingChest);

        Assert.Same(unlockingChest, chests.GetCurrentlyUnlockingChest());
    }

    [Fact]
    public void Claiming_one_of_two_chests_with_the_same_id_leaves_the_other()
    {
        var chests = new AllTrackedChestData();
        var firstChest = new TrackedChest { korvID = 3, chestID = 1 };
        var secondChest = new TrackedChest { korvID = 3, chestID = 1 };
        chests.AddNewChest(firstChest);
        chests.AddNewChest(secondChest);

        // The argument is a new object, so chests are matched by their ids and not by reference.
        // The stored chest is returned, and only the first match is removed; otherwise one claim
        // would cost the player both chests.
        Assert.Same(firstChest, chests.ChestClaimed(new TrackedChest { korvID = 3, chestID = 1 }));
        Assert.Equal([secondChest], chests.allKorvuChestsData[3].allChests);
    }

    [Fact]
    public void The_chest_of_another_Korvu_cannot_be_claimed()
    {
        var chests = new AllTrackedChestData();
        chests.AddNewChest(new TrackedChest { korvID = 3, chestID = 1 });

        // Korvu 4 has no chests at all, so the claim has to cope with a missing entry for the
        // Korvu and return null.
        Assert.Null(chests.ChestClaimed(new TrackedChest { korvID = 4, chestID = 1 }));
    }

    [Fact]
    public void Only_statistics_of_active_quests_are_counted()
    {
        const int cardsPlayed = (int)GameEnums.QuestTrackedStat.CardsPlayed;
        const int powersUsed = (int)GameEnums.QuestTrackedStat.PowersUsed;
        const int turnsTaken = (int)GameEnums.QuestTrackedStat.TurnsTaken;
        var quests = new AllTrackedQuestData();
        // The statistics are keyed by their enum number. CardsPlayed occurs in both a daily and a
        // weekly quest, so collecting them has to cope with a duplicate key.
        quests.allQuests[QuestTypes.Daily].allActiveQuests = new() { [cardsPlayed] = new(), [powersUsed] = new() };
        quests.allQuests[QuestTypes.Weekly].allActiveQuests = new() { [cardsPlayed] = new() };
        var progress = new UpdatedQuestData();

        progress.SetNewStatData(quests);
        progress.IncreaseStat(powersUsed, 2);
        progress.IncreaseStat(turnsTaken, 1);

        // 0 means that a quest tracks the statistic but nothing was counted yet, and -1 that no
        // active quest tracks it. The increase of TurnsTaken was dropped.
        Assert.Equal((0, 2, -1),
            (progress.GetStat(cardsPlayed), progress.GetStat(powersUsed), progress.GetStat(turnsTaken)));
    }

    [Fact]
    public void Blocking_a_player_again_changes_nothing()
    {
        // The entry comes from JSON and not from AddUser, so the duplicate check and ContainsUser
        // have to know loaded users as well.
        var blockedUsers = RecordJson.Read<BlockedUsers>("""{"A":[{"I":"u1","N":"Rex"}]}""");
        blockedUsers.AddUser(new() { userID = "u1", displayName = "Another" });

        Assert.Equal("Rex", Assert.Single(blockedUsers.blockList).displayName);
        Assert.True(blockedUsers.ContainsUser("u1"));
    }

    [Fact]
    public void An_unblocked_player_is_no_longer_listed()
    {
        var blockedUsers = new BlockedUsers();
        blockedUsers.AddUser(new() { userID = "u1" });
        // A new object with the same userID is passed, so the user has to be found by id.
        blockedUsers.RemoveUser(new() { userID = "u1" });

        Assert.Empty(blockedUsers.blockList);
        Assert.False(blockedUsers.ContainsUser("u1"));
    }

    [Fact]
    public void GetLevelRequirement_returns_minus_1_for_the_last_two_levels()
    {
        var xpSystem = new XPSystemData
        {
            xpSystemLevelInfo = [new() { requiredXP = 100 }, new() { requiredXP = 200 }, new() { requiredXP = 300 },
                new() { requiredXP = 400 }],
        };
        // Levels count from 1, so level 1 reads the first entry, 100. With four entries, levels 3
        // and 4 give -1 and not 300 and 400.
        Assert.Equal([100, 200, -1, -1], new[] { 1, 2, 3, 4 }.Select(xpSystem.GetLevelRequirement));
    }

    /// <summary>
    /// The upper bound belongs to its range: 2500 is still in the first record and 2501 in the
    /// second. Id 0 falls into the first as well.
    /// </summary>
    [Theory]
    [InlineData(0, UserDataKeys.Korvu_1_2500_Data)]
    [InlineData(2500, UserDataKeys.Korvu_1_2500_Data)]
    [InlineData(2501, UserDataKeys.Korvu_2501_5000_Data)]
    [InlineData(7500, UserDataKeys.Korvu_5001_7500_Data)]
    // The last record also has all Korvu with higher ids.
    [InlineData(12000, UserDataKeys.Korvu_7501_10000_Data)]
    public void The_id_of_a_Korvu_determines_its_record(int korvuId, string recordKey) =>
        Assert.Equal(recordKey, UserDataKeys.GetKorvuDataSlot(korvuId));
}
