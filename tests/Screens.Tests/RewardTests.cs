using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;

namespace Korvu.Screens.Tests;

/// <summary>Tests the texts about chests and rewards.</summary>
public sealed class RewardTests
{
    [Theory]
    [InlineData(7.9f, 4, null, 7)]
    [InlineData(5, 4, 3.0, 4)]
    [InlineData(5, 4, 2.0, 2)]
    [InlineData(5, 4, 1.0, 1)]
    [InlineData(5, 4, 0.4, 0)]
    [InlineData(5, 4, -10.0, 0)]
    public void A_chest_gets_cheaper_while_it_unlocks(float full, int seconds, double? left, int cost)
    {
        var chest = new TrackedChest
        {
            costToUnlock = full, timeToOpen = seconds, unlockTimer = left is null ? default : new DateTime(2030, 1, 1),
        };
        Assert.Equal(cost, UI_MainMenu_2DChestItem.GetChestCostToUnlock(chest, TimeSpan.FromSeconds(left ?? 0)));
    }

    [Theory]
    [InlineData("chest-other", "Another chest is being unlocked.")]
    [InlineData("chest-other-ready", "Momo's chest is ready.")]
    public void A_chest_that_has_to_wait_says_for_what(string exhibit, string reason)
    {
        using var world = new World();
        Exhibits.Open(exhibit, world);
        var told = (UILocLabelTextMesh)world.Find<PNL_ChestUnlockPanel>()!.PopupBodyText!;
        Assert.StartsWith(reason, told.TextMesh.Text);
        GameFrameworkBootstrapper.ResetStatics();
    }

    [Theory]
    [InlineData(new[] { 0.6f, 0.3f, 0.1f }, new[] { 60, 30, 10d })]
    [InlineData(new[] { 0.333f, 0.333f, 0.333f }, new[] { 33.3, 33.3, 33.4 })]
    [InlineData(new[] { 0.4f, 0.3333f, 0.1333f, 0.1333f }, new[] { 40, 33.3, 13.3, 13.4 })]
    [InlineData(new[] { 0.7f, 0.2f, 0 }, new[] { 70, 30, 0d })]
    [InlineData(new[] { 0, 0f }, new[] { 0, 0d })]
    public void Chances_add_up_to_everything(float[] chances, double[] shown)
    {
        using var world = new World();
        var table = UI_RarityTable.AddTo(new SceneObject("Screen"));
        table.PopulateRarityTable(new([new(LocIDs.DeckBuilding_Rarity_Common, 1)]));
        table.PopulateRarityTable(new([.. chances.Select(static chance =>
            new RarityTableData.RarityTableEntry(LocIDs.DeckBuilding_Rarity_Common, chance))]));
        Assert.Equal(shown, table.rarityTableElements.Select(static row => Math.Round(row.roundedDisplayValue, 1)));
    }

    [Fact]
    public void A_chest_opens_once_it_stands_there()
    {
        using var world = new World();
        var stage = RT_RewardOpening.Template.Instantiate<RT_RewardOpening>();
        stage.StartChestOpeningSequence(new() { chestRarity = 3 }, static () => { });
        Assert.True(SpinWait.SpinUntil(() =>
        {
            world.Step(0.01f);
            return stage.chestDirectorGroup.director.IsPlaying;
        }, TimeSpan.FromMinutes(1)));
        Assert.All(stage.chestManager.Object.AllInChildren<MeshRenderer>(), static part => Assert.NotNull(part.Mesh));
    }

    [Fact]
    public void Equal_cards_lie_together_and_gold_ones_apart()
    {
        var (money, twoKinds) =
            (new RewardData { rewardType = (int)RewardTypes.Zozove, SimpleInt = new(50) }, Card(9, 3, 2));
        var panel = new PNL_RewardOpening();
        panel.SetRewards([Card(7, 1), money, Card(7, 4), Card(7, 0, 1), twoKinds]);
        Assert.Equal([(7, 2, 0), (0, 0, 0), (7, 0, 1), (9, 1, 0), (9, 0, 1)],
            panel.allRewardsToShow.Select(static reward => reward.cardItem?.newCardData is { } card
                ? (card.itemId, card.countStandard, card.countGold) : default));
        Assert.Equal((3, 2), (twoKinds.cardItem!.newCardData.countStandard, twoKinds.cardItem.newCardData.countGold));

        static RewardData Card(int id, int standard, int gold = 0) => new()
        {
            rewardType = (int)RewardTypes.Card,
            cardItem = new(new PlayFabInventoryCardData { itemId = id, countStandard = standard, countGold = gold }),
        };
    }
}
