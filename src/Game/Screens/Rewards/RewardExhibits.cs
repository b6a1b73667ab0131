/*
 * Stages the chest and reward screens with sample data, one scene per method marked as an exhibit.
 * The chest scenes go through ShowUnlockPopup, which fills a shelf with AddShelf, opens the popup
 * of one slot and hides the shelf again. The opening scenes share OpenRewardPanel, which sets the
 * same six rewards and shows the panel before a sequence is started on it. The chest scenes write
 * into ChestService.instance, so that data outlives the method.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Context = Korvu.Game.Screens.Rewards.Chests.PNL_ChestUnlockPanel.ChestUnlockPanelContext;

namespace Korvu.Game.Screens.Rewards;

static class RewardExhibits
{
    [Exhibit("chest-shelf")]
    static void ChestShelf(ExhibitWithoutServer room) => AddShelf(room);

    /// <summary>
    /// Slot 0 holds the chest without an unlock timer.
    /// </summary>
    [Exhibit("chest-start")]
    static void LockedChest(ExhibitWithoutServer room) =>
        ShowUnlockPopup(room, slotIndex: 0, Context.CanStartUnlocking);

    /// <summary>
    /// Slot 1 holds the chest whose timer still has 2.24 hours to run.
    /// </summary>
    [Exhibit("chest-waiting")]
    static void UnlockingChest(ExhibitWithoutServer room) => ShowUnlockPopup(room, slotIndex: 1, Context.Unlocking);

    [Exhibit("chest-other")]
    static void OtherChestUnlocking(ExhibitWithoutServer room) =>
        ShowUnlockPopup(room, slotIndex: 0, Context.BlockedByOtherChest);

    [Exhibit("chest-other-ready")]
    static void ChestOfOtherKorvuReady(ExhibitWithoutServer room)
    {
        // Takes the last Korvu in the list, so the inventory must not be empty.
        var otherKorvuId = KorvuService.instance.GetFullKorvuInventoryItemList()[^1].playfabData.kavomariID;
        // The timer ended an hour ago, so this chest counts as finished. It is added before the
        // popup opens, so that the popup can take it into account.
        ChestService.instance.GetTrackChests()
            .AddNewChest(new() { korvID = otherKorvuId, unlockTimer = DateTime.UtcNow.AddHours(-1) });
        ShowUnlockPopup(room, slotIndex: 0, Context.BlockedByOtherChest);
    }

    [Exhibit("chest-chances")]
    static void ChestChances(ExhibitWithoutServer room)
    {
        // The popup has to be open before its panel can be switched to the chances.
        ShowUnlockPopup(room, slotIndex: 0, Context.CanStartUnlocking);
        room.Panels.GetPanel<PNL_ChestUnlockPanel>().SetContentsPanelToRarity();
    }

    [Exhibit("chest-opening")]
    static void ChestOpening(ExhibitWithoutServer room) =>
        OpenRewardPanel(room).StartOpeningSequence_Chest(RewardOpeningTypes.ChestOpening, new() { chestRarity = 2 });

    [Exhibit("pack-opening")]
    static void PackOpening(ExhibitWithoutServer room) =>
        OpenRewardPanel(room).StartOpeningSequence_Pack(RewardOpeningTypes.CardPackOpening, CardPackRarityEnum.Common);

    [Exhibit("rewards")]
    static void RewardsOnly(ExhibitWithoutServer room) =>
        OpenRewardPanel(room).StartOpeningSequence_Normal(RewardOpeningTypes.CardPackOpening);

    static PNL_RewardOpening OpenRewardPanel(ExhibitWithoutServer room)
    {
        var panel = room.Panels.GetPanel<PNL_RewardOpening>();
        // Card 19 comes twice, so the row also contains a repeated card. The one reward that is
        // not a card appears as "+45".
        panel.SetRewards([Card(293), new() { rewardType = (int)RewardTypes.Zozove, SimpleInt = new(45) }, Card(19),
            Card(19), Card(78), Card(101)]);
        panel.ShowPopup();
        return panel;

        static RewardData Card(int id) => new()
        {
            rewardType = (int)RewardTypes.Card,
            cardItem = new(new PlayFabInventoryCardData { itemId = id, countStandard = 1 }),
        };
    }

    /// <summary>
    /// The context is passed in and not worked out from the chest, so the same slot can show
    /// different popups. AddShelf fills slots 0 to 2.
    /// </summary>
    static void ShowUnlockPopup(ExhibitWithoutServer room, int slotIndex, Context context)
    {
        var shelf = AddShelf(room);
        ((UI_MainMenu_2DChestItem)shelf.all2DChestItems[slotIndex]).GetUnlockPopupFromContext(context);
        // Hidden after the popup is open, because the popup is requested from an item on the
        // shelf.
        shelf.Object.SetActive(false);
    }

    /// <summary>
    /// Fills the reward table first and then the slots, so that the table is there when the chests
    /// are set up.
    /// </summary>
    static ChestOpeningManager AddShelf(ExhibitWithoutServer room)
    {
        // Each rarity gets an entry with the same contents, so a chest of whichever rarity finds
        // its rewards.
        ChestService.instance.allChestData.rewardsData = [.. Enum.GetValues<ChestRarityEnum>()
            .Select(static rarity => new ChestRewardData
            {
                chestType = (int)rarity, zozoveRewardChances = [new() { amount = 12 }, new() { amount = 40 }],
                allCardPools = [new()
                {
                    // The chances are per mille and add up to 715 + 200 + 65 + 20 = 1000.
                    amountRewarded = 4,
                    CardPoolChance = [Chance(0, 715), Chance(1, 200), Chance(2, 65), Chance(3, 20)],
                }],
            })];
        var shelf = UI_MainMenu_2DChestItem.AddShelf(room.Screen);
        shelf.Object.Get<Engine.Canvases.RectTransform>()!.Place(Vector2.Zero, new(40, 60), new(600, 64));
        // One chest for each state: not started, with time left, and finished an hour ago. Times
        // are in seconds, and the cost is 6 for each hour, such as 18 for 3 hours.
        TrackedChest[] chests =
        [
            new() { chestRarity = 0, timeToOpen = 3 * 3600, costToUnlock = 18 },
            new()
            {
                chestRarity = 1, timeToOpen = 8 * 3600, costToUnlock = 48,
                unlockTimer = DateTime.UtcNow.AddHours(2.24),
            },
            new()
            {
                chestRarity = 2, timeToOpen = 12 * 3600, costToUnlock = 72,
                unlockTimer = DateTime.UtcNow.AddHours(-1),
            },
        ];
        // The shelf must offer at least as many slots as there are chests here.
        for (var i = 0; i < chests.Length; i++)
            shelf.all2DChestItems[i].SetupChest(chests[i], shelf);
        return shelf;

        static CardPoolChance Chance(int rarity, int perMille) => new() { cardRarity = rarity, chance = perMille };
    }
}
