using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Tests;

public class PlayerRecordTests
{
    [Theory]
    [InlineData(3, 0, 4, 1)]
    [InlineData(3, 1, 5, 2)]
    [InlineData(205, 1, 206, 2)]
    public void A_win_raises_the_rank_by_one_and_in_a_streak_by_two(int rank, int streak, int newRank, int newStreak)
    {
        var rankData = new UserCoreData.PlayerRankData { currentRank = rank, rankedWinStreak = streak };
        rankData.GameWon();
        Assert.Equal((newRank, newStreak), (rankData.currentRank, rankData.rankedWinStreak));
    }

    [Theory]
    [InlineData(5, 4)]
    [InlineData(0, 0)]
    [InlineData(-3, 0)]
    [InlineData(210, 206)]
    public void A_loss_lowers_the_rank_within_its_bounds(int rank, int newRank)
    {
        var rankData = new UserCoreData.PlayerRankData { currentRank = rank, rankedWinStreak = 2 };
        rankData.GameLost();
        Assert.Equal((newRank, 0), (rankData.currentRank, rankData.rankedWinStreak));
    }

    [Fact]
    public void Changing_a_copy_of_the_core_data_does_not_change_the_original()
    {
        var core = new UserCoreData();
        var copy = new UserCoreData(core);
        copy.playerExperienceData.playerLevel = 9;
        Assert.Equal(1, core.playerExperienceData.playerLevel);
    }

    [Fact]
    public void Claiming_one_of_two_chests_leaves_the_other()
    {
        var chests = new AllTrackedChestData();
        var lockedChest = new TrackedChest { korvID = 3, chestID = 1 };
        var unlockingChest = new TrackedChest { korvID = 3, chestID = 1, unlockTimer = new DateTime(2026, 12, 24) };
        chests.AddNewChest(lockedChest);
        chests.AddNewChest(unlockingChest);

        Assert.Same(unlockingChest, chests.GetCurrentlyUnlockingChest());
        Assert.Same(lockedChest, chests.ChestClaimed(new TrackedChest { korvID = 3, chestID = 1 }));
        Assert.Equal([unlockingChest], chests.allKorvuChestsData[3].allChests);
        Assert.Null(chests.ChestClaimed(new TrackedChest { korvID = 4, chestID = 1 }));
    }

    [Fact]
    public void Progress_is_counted_for_active_quests_only()
    {
        var quests = new AllTrackedQuestData();
        quests.allQuests[QuestTypes.Daily].allActiveQuests = new() { [3] = new(), [7] = new() };
        quests.allQuests[QuestTypes.Weekly].allActiveQuests = new() { [3] = new() };
        var progress = new UpdatedQuestData();

        progress.SetNewStatData(quests);
        progress.IncreaseStat(7, 2);
        progress.IncreaseStat(9, 1);

        Assert.Equal((0, 2, -1), (progress.GetStat(3), progress.GetStat(7), progress.GetStat(9)));
    }

    [Fact]
    public void Blocked_players_are_listed_once_until_they_are_unblocked()
    {
        var blocked = RecordJson.Read<BlockedUsers>("""{"A":[{"I":"u1","N":"Rex"}]}""");
        blocked.AddUser(new() { userID = "u1", displayName = "Another" });
        blocked.AddUser(new() { userID = "u2" });
        blocked.RemoveUser(new() { userID = "u2" });

        Assert.Equal("Rex", Assert.Single(blocked.blockList).displayName);
        Assert.True(blocked.ContainsUser("u1"));
        Assert.False(blocked.ContainsUser("u2"));
    }

    [Fact]
    public void The_last_two_levels_have_no_requirement()
    {
        var levels = new XPSystemData
        {
            xpSystemLevelInfo = [.. Enumerable.Range(1, 50)
            .Select(level => new XPSystemData.XPSystemDataItem { requiredXP = level * 100 })]
        };
        Assert.Equal((4800, -1), (levels.GetLevelRequirement(48), levels.GetLevelRequirement(49)));
    }

    [Theory]
    [InlineData(0, UserDataKeys.Korvu_1_2500_Data)]
    [InlineData(2500, UserDataKeys.Korvu_1_2500_Data)]
    [InlineData(2501, UserDataKeys.Korvu_2501_5000_Data)]
    [InlineData(7500, UserDataKeys.Korvu_5001_7500_Data)]
    [InlineData(12000, UserDataKeys.Korvu_7501_10000_Data)]
    public void Creatures_are_stored_in_blocks_of_2500_ids(int id, string key) =>
        Assert.Equal(key, UserDataKeys.GetKorvuDataSlot(id));
}
