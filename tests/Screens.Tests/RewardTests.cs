/*
 * Checks single rules for chests and rewards without a server: prices, the popup's explanation,
 * rounded chances, the start of the opening animation and the merging of card rewards. Prices are
 * calculated by direct calls, while tests that need scene objects create a World and dispose of
 * it. The tests of merged cards share two helpers, one that builds a reward and one that reduces
 * the panel's result to tuples.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;

namespace Korvu.Screens.Tests;

public sealed class RewardTests
{
    /// <summary>
    /// Without an unlockTimer the full cost applies, although the remaining time is zero: 7.9 is
    /// cut to 7, not rounded to 8.
    /// </summary>
    [Fact]
    public void The_cost_of_opening_a_locked_chest_at_once_is_rounded_down() =>
        Assert.Equal(7, UI_MainMenu_2DChestItem.GetChestCostToUnlock(
            new() { costToUnlock = 7.9f }, remainingTime: default));

    /// <summary>
    /// The cost shrinks with the share of time left: 5 * 3 / 4 = 3.75 becomes 4, and 5 * 1 / 4 =
    /// 1.25 becomes 1. With 0.4 seconds left, 0.5 is rounded to the even 0. A time that has run out
    /// costs 0, never less.
    /// </summary>
    [Theory]
    [InlineData(3, 4)]
    // Half of the cost, 2.5, is rounded to the even number.
    [InlineData(2, 2)]
    [InlineData(1, 1)]
    [InlineData(0.4, 0)]
    [InlineData(-10, 0)]
    public void Opening_a_chest_at_once_gets_cheaper_while_it_unlocks(double secondsLeft, int expectedCost)
    {
        var chest = new TrackedChest { costToUnlock = 5, timeToOpen = 4, unlockTimer = new DateTime(2030, 1, 1) };
        Assert.Equal(expectedCost,
            UI_MainMenu_2DChestItem.GetChestCostToUnlock(chest, TimeSpan.FromSeconds(secondsLeft)));
    }

    [Theory]
    [InlineData("chest-other", "Another chest is being unlocked.")]
    [InlineData("chest-other-ready", "Momo's chest is ready.")]
    public void The_popup_of_a_chest_explains_why_it_cannot_be_unlocked(string exhibit, string reason)
    {
        using var world = new World();
        Exhibits.Open(exhibit, world);
        var bodyText = (UILocLabelTextMesh)world.Find<PNL_ChestUnlockPanel>()!.PopupBodyText!;
        Assert.StartsWith(reason, bodyText.TextMesh.Text);
        // Static state outlives the world, so it is reset before another test uses it.
        GameFrameworkBootstrapper.ResetStatics();
    }

    /// <summary>
    /// The last row above 0 takes up the difference: after 33.3 and 33.3 it shows 33.4. With 0.7,
    /// 0.2 and 0 the second row grows to 30, because a chance of 0 has to stay 0.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0.6f, 0.3f, 0.1f }, new[] { 60, 30, 10d })]
    [InlineData(new[] { 0.333f, 0.333f, 0.333f }, new[] { 33.3, 33.3, 33.4 })]
    [InlineData(new[] { 0.4f, 0.3333f, 0.1333f, 0.1333f }, new[] { 40, 33.3, 13.3, 13.4 })]
    [InlineData(new[] { 0.7f, 0.2f, 0 }, new[] { 70, 30, 0d })]
    [InlineData(new[] { 0, 0f }, new[] { 0, 0d })]
    public void Rounded_chances_add_up_to_100_percent_unless_all_are_0(float[] chances, double[] percentages)
    {
        using var world = new World();
        var table = UI_RarityTable.AddTo(new SceneObject("Screen"));
        // Filling the table with one row first shows that a second filling leaves no old rows
        // behind.
        table.PopulateRarityTable(new([new(LocIDs.DeckBuilding_Rarity_Common, 1)]));
        table.PopulateRarityTable(new([.. chances.Select(static chance =>
            new RarityTableData.RarityTableEntry(LocIDs.DeckBuilding_Rarity_Common, chance))]));
        Assert.Equal(percentages,
            table.rarityTableElements.Select(static row => Math.Round(row.roundedDisplayValue, 1)));
    }

    [Fact]
    public void The_opening_animation_of_a_chest_waits_for_its_model()
    {
        using var world = new World();
        var opening = RT_RewardOpening.Template.Instantiate<RT_RewardOpening>();
        opening.StartChestOpeningSequence(new() { chestRarity = 3 }, static () => { });
        // The number of frames until the model is there is not fixed, so frames run until the
        // animation plays, for a minute at most.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            world.RunFrame(0.01f);
            return opening.chestDirectorGroup.director.IsPlaying;
        }, TimeSpan.FromMinutes(1)));
        Assert.All(opening.chestManager.Object.GetAllInChildren<MeshRenderer>(),
            static part => Assert.NotNull(part.Mesh));
    }

    [Fact]
    public void All_standard_copies_of_a_card_become_one_reward_and_all_gold_copies_another()
    {
        var zozoveReward = new RewardData { rewardType = (int)RewardTypes.Zozove, SimpleInt = new(50) };
        // The two standard copies of card 7 merge at the place of the first one, and the gold copy
        // stays separate. The Zozove reward has no card and shows up as (0, 0, 0).
        Assert.Equal([(7, 2, 0), (0, 0, 0), (7, 0, 1)], GetShownCards(
            CreateCardReward(7, standardCount: 1), zozoveReward, CreateCardReward(7, standardCount: 1),
            CreateCardReward(7, goldCount: 1)));
    }

    [Fact]
    public void Each_reward_adds_at_most_one_standard_and_one_gold_copy()
    {
        var reward = CreateCardReward(9, standardCount: 3, goldCount: 2);
        // Each of the two rewards adds one standard copy, not three, and one gold copy, not two,
        // which makes 2 of each.
        Assert.Equal([(9, 2, 0), (9, 0, 2)], GetShownCards(reward, reward));
        // The merging must not write into the rewards it was given.
        Assert.Equal((3, 2), (reward.cardItem!.newCardData.countStandard, reward.cardItem.newCardData.countGold));
    }

    static IEnumerable<(int Id, int StandardCount, int GoldCount)> GetShownCards(params List<RewardData> rewards)
    {
        var panel = new PNL_RewardOpening();
        panel.SetRewards(rewards);
        return panel.allRewardsToShow.Select(static reward => reward.cardItem?.newCardData is { } card
            ? (card.itemId, card.countStandard, card.countGold) : default);
    }

    static RewardData CreateCardReward(int cardId, int standardCount = 0, int goldCount = 0) => new()
    {
        rewardType = (int)RewardTypes.Card,
        cardItem = new(new PlayFabInventoryCardData
        {
            itemId = cardId, countStandard = standardCount, countGold = goldCount,
        }),
    };
}
