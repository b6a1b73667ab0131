/*
 * Checks what the screens after a match show: player names, level rewards, rank changes, quest
 * progress and the hint about a full set of chest slots. Most tests pass hand-made data to one
 * method and compare its result. The rank test goes further: it shows the real popup in a world
 * without a server, runs frames and listens for the sound of a new degree.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Battle.Match;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Results;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Screens.Tests;

public class MatchScreenTests
{
    /// <summary>
    /// Everything from the hash on is dropped, so "Nala#12" becomes "Nala". A hash in first place
    /// does not count as a separator, and a missing name becomes an empty text.
    /// </summary>
    [Theory]
    [InlineData("Nala#12", "Nala")]
    [InlineData("#hash#3", "#hash#3")]
    [InlineData(null, "")]
    public void A_player_name_is_cut_at_the_hash_unless_it_begins_with_a_hash(string? storedName, string shownName) =>
        Assert.Equal(shownName, PlayerNames.Shorten(storedName));

    /// <summary>Each level gives money and one other reward. The server sends chests in a separate list.</summary>
    [Fact]
    public void Chests_are_shown_at_their_level_with_their_rarity()
    {
        // Differs from the card level's value of 3, so that a rarity read from the wrong level is
        // noticed.
        const int chestRarity = 2;
        var (money, card) = (CreateReward(RewardTypes.Zozove), CreateReward(RewardTypes.Card));
        List<RewardData> chestContents = [money, card];
        var levels = new List<XPSystemData.XPSystemDataItem>
        {
            new() { level = 2, rewardType = (int)XPRewardType.SingleCard, rewardValue = 3 },
            new() { level = 3, rewardType = (int)XPRewardType.Chest, rewardValue = chestRarity },
        };
        // The single rewards are dealt out in order: money and card to level 2, the second money
        // to level 3. Level 3 is marked as a chest level, so its second reward comes from the
        // chest list.
        var rewards = UI_LevelUp.MergeRewards(new RewardUnlockData
        {
            unlockRewards = [money, card, money], chestUnlockRewards = [chestContents],
        }, levels).ToList();
        Assert.Equal([money, card, money, null], rewards.Select(item => item.singleReward));
        // The chest brings its whole contents along, and its rarity comes from the level, not from
        // the server's list.
        Assert.Equal((chestContents, chestRarity), (rewards[3].largeReward, rewards[3].value));
    }

    [Theory]
    [InlineData(67, 68, true)]
    // The rank falls here, although its degree rises: rank 200 has degree 1, but the ranks above it have degree 0.
    [InlineData(201, 200, false)]
    public void A_higher_degree_is_celebrated_only_if_the_rank_has_risen(int previousRank,
        int newRank, bool isCelebrated)
    {
        using var world = new World();
        // Disposed before the world it was built on, because using declarations are undone in
        // reverse order.
        using var window = new GameWindow(world, width: 640, height: 360) { DrawsFrames = false };
        var panels = new ExhibitWithoutServer(world).Panels;
        var playedSoundIds = new List<string>();
        // Subscribed before the popup opens, so that no sound is missed.
        world.Audio.Played += (soundId, _) => playedSoundIds.Add(soundId);
        var popup = panels.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank);
        // The popup gets its data before it is shown. Nothing has to happen after it closes, so
        // the callback is empty.
        popup.Set(
            new() { previousRankInfo = GetRankInfo(previousRank), newRankInfo = GetRankInfo(newRank) }, () => { });
        popup.ShowPopup();
        // Runs 50 × 0.1 = 5 seconds. If the popup's animation is made longer, this has to grow
        // with it, or the sound may come too late to be heard.
        for (var i = 0; i < 50; i++)
            world.RunFrame(realSeconds: 0.1f);
        Assert.Equal(isCelebrated, playedSoundIds.Contains("UpgradeDegree"));

        // The degree is worked out from the rank by the game's own rules, so the cases above
        // depend on its rank table.
        static MatchmakingRanking.RankInfo GetRankInfo(int rank) =>
            MatchmakingRanking.GetPlayerRankInfo(new() { playerRankData = new() { currentRank = rank } });
    }

    [Fact]
    public void Only_unclaimed_quests_with_progress_in_the_match_are_shown()
    {
        // Together with the list below: quest 1 gains 2, quests 2 and 4 gain nothing, quest 3
        // gains 1 but is claimed, and quest 5 exists only afterwards.
        var before = CreateQuestData(CreateQuest(1, progress: 1), CreateQuest(2, progress: 3),
            CreateQuest(3, progress: 2), CreateQuest(4, progress: 1));
        var after = CreateQuestData(CreateQuest(1, progress: 3), CreateQuest(2, progress: 3),
            CreateQuest(3, progress: 3, isClaimed: true), CreateQuest(4, progress: 1), CreateQuest(5, progress: 2));
        // A quest that was unknown before the match starts from 0, so quest 5 appears as (5, 0).
        Assert.Equal([(1, 1), (5, 0)], PNL_PostBattle_QuestUpdates.FindQuestsWithProgress(after, before)
            .Select(static row => (row.Quest.playfabQuestData!.questID, row.OldProgress)));

        // All quests go into the daily group under their ID, which has to be unique within one
        // call.
        static AllTrackedQuestData CreateQuestData(params TrackedQuestData[] quests) => new()
        {
            allQuests = { [QuestTypes.Daily] =
                new() { allActiveQuests = quests.ToDictionary(static quest => quest.playfabQuestData!.questID) } },
        };

        static TrackedQuestData CreateQuest(int id, int progress, bool isClaimed = false) =>
            new()
            {
                currentAmount = progress, claimed = isClaimed, playfabQuestData = new()
                {
                    questID = id, requiredAmount = 3,
                }
            };
    }

    /// <summary>
    /// The first case meets all three conditions. Each of the others breaks exactly one, which
    /// shows that none can be left out.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, true)]
    [InlineData(false, true, true, false)]
    [InlineData(true, false, true, false)]
    [InlineData(true, true, false, false)]
    public void Only_a_winner_whose_match_was_counted_is_told_that_no_chest_slot_is_free(bool hasWon,
        bool wasMatchCounted, bool hasServerAnswered, bool isTold) =>
        Assert.Equal(isTold, new EndOfRoundInformation
        {
            newUserData = new() { playerStatsData = { gamesPlayed = wasMatchCounted ? 1 : 0 } },
            // An answer without a chest means that no chest slot is free.
            matchResultsData = hasServerAnswered ? new() : null,
        }.LacksSlotForWonChest(hasWon));

    static RewardData CreateReward(RewardTypes type) => new() { rewardType = (int)type };
}
