/*
 * Runs the armoury in a game without a window against a temporary server: opening packs, crafting
 * and burning cards, searching, and closing popups. Each test starts at the main menu with a
 * player who has a creature. Some tests call the panels directly, others tap and type through
 * PlayerInput, and both let the game run on until the screen has caught up. After a purchase-like
 * step, the game's own inventory is compared with the one on the server.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Armoury;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Packs;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

public sealed class ArmouryTests : IDisposable
{
    const string PackId = "sc_korvu_cardpack";

    readonly TemporaryServer server = new();
    readonly HeadlessGame game;

    public ArmouryTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        game.WaitForMainMenu();
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>
    /// A pack that the player does not own may have no entry at all, which counts as 0.
    /// </summary>
    static int PackCount =>
        CardPackService.instance.allOwnedCardPackData.allPackByItemID.TryGetValue(PackId, out var owned)
        ? owned.inventoryItem.Count : 0;

    /// <summary>
    /// Adds standard and gold copies over all rows, so it counts copies and not different cards. It
    /// is computed anew at each reading, which lets a test compare the values before and after a
    /// step.
    /// </summary>
    static int CardCount =>
        CardService.instance.inventoryCards.allInventoryDataList.Sum(row =>
            row.playfabInventoryCardData!.countStandard + row.playfabInventoryCardData.countGold);

    /// <summary>
    /// The game goes first, because it still uses the server until it is disposed.
    /// </summary>
    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_pack_opens_only_if_the_server_agrees()
    {
        // Awaited code continues on the synchronization context that is current when the wait
        // begins, so the game's context must be in place before a panel starts such work.
        game.UseGameSynchronizationContext();
        var packPanel = Panels.GetPanel<PNL_Armory_PackSelection>();
        packPanel.ShowPopup();
        var (oldPackCount, oldCardCount) = (PackCount, CardCount);
        // At least two packs are needed, so that one is left after the successful opening.
        Assert.True(oldPackCount > 1);

        // The faults stand for a refusal, a call without an answer and an answer without content.
        // None of them may show rewards or change the counts on the player's side.
        foreach (var fault in new[] { Fault.Forbidden, Fault.CallLost, Fault.JsonNullAnswer })
        {
            server.Faults.Fault = fault;
            game.Wait(packPanel.SendClaimReward(new OpenPackRequest { packItemID = PackId, amount = 1 }));
            Assert.False(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
            // The fault ends before the game runs on, so that calls made while the waiting panel
            // is still open get real answers.
            server.Faults.Fault = Fault.None;
            game.PlayUntil(() => !Panels.PanelIsActive(General_UIPanelIds.WaitForServer), speed: 30);
            Assert.Equal((oldPackCount, oldCardCount), (PackCount, CardCount));
        }

        game.Wait(packPanel.SendClaimReward(new OpenPackRequest { packItemID = PackId, amount = 1 }));
        var rewardPanel = Panels.GetPanel<PNL_RewardOpening>();
        Assert.True(rewardPanel.Object.IsActive);
        // One pack is exchanged for five cards. The counts must be right before the cards are
        // revealed, because the player may leave the animation early.
        Assert.Equal((oldPackCount - 1, oldCardCount + 5), (PackCount, CardCount));
        // Looks up each reward in the inventory, since a correct total alone would not show that
        // the right cards were added.
        Assert.All(rewardPanel.allRewardsToShow,
            reward => Assert.NotNull(CardService.instance.GetInventoryCard(reward.cardItem!.newCardData.itemId)));
        AssertSameInventoryOnServer();

        rewardPanel.spawned3DRewardPrefab!.SkipAhead();
        game.PlayUntil(() => rewardPanel.rewardScroller.allSpawnedCards.Count > 0, speed: 3);
        rewardPanel.rewardScroller.SkipToEnd();
        game.PlayUntil(() => rewardPanel.closeButton.IsActiveSelf, speed: 3);
        rewardPanel.CloseRewardSequence();
        Assert.False(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
    }

    [Fact]
    public void Players_who_skip_ahead_still_see_all_cards_of_a_pack()
    {
        game.UseGameSynchronizationContext();
        var (packPanel, rewardPanel, input) =
            (Panels.GetPanel<PNL_Armory_PackSelection>(), Panels.GetPanel<PNL_RewardOpening>(),
                new PlayerInput(game.World));
        packPanel.ShowPopup();
        input.WaitSeconds(1);
        var oldPackCount = PackCount;
        input.Tap(PlayerInput.GetScreenCenter(packPanel.scrollRect.Object));
        game.PlayUntil(() => rewardPanel.Object.IsActive);
        Assert.Equal(oldPackCount - 1, PackCount);

        rewardPanel.spawned3DRewardPrefab!.SkipAhead();
        game.PlayUntil(() => rewardPanel.rewardScroller.canUpdateScales, speed: 3);
        // Escape skips the remaining cards but must not close the popup, which the checks below
        // rely on.
        input.Press(Key.Escape);
        game.PlayUntil(() => rewardPanel.closeButton.IsActiveSelf, speed: 3);
        // The close button works only after about a second. Earlier input may be meant for the last card.
        input.Press(Key.Enter);
        input.Tap(PlayerInput.GetScreenCenter(rewardPanel.closeButton));
        // Neither the key nor the tap may have closed the popup, because both came too early.
        Assert.True(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
        var (firstCard, lastCard) =
            (rewardPanel.rewardScroller.allSpawnedCards[0].Object,
                rewardPanel.rewardScroller.allSpawnedCards[^1].Object);
        // After skipping, the last card must be in the middle of the screen, within 5 pixels.
        Assert.Equal(game.World.Screen.Width / 2f, PlayerInput.GetScreenCenter(lastCard).X, tolerance: 5f);
        input.Press(Key.Left);
        // This second serves two purposes: the list has time to scroll back to the first card, and
        // the close button starts to work.
        input.WaitSeconds(1);
        Assert.True(PlayerInput.GetScreenCenter(firstCard).X > 0);
        input.Press(Key.Enter);
        Assert.False(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
    }

    [Fact]
    public void Buttons_behind_an_open_popup_of_the_armoury_cannot_be_pressed()
    {
        game.UseGameSynchronizationContext();
        // The armoury has to be open underneath, or there would be no buttons for the popups to
        // cover.
        FSM_Hub.FSM.ChangeState("Armory");
        var armoury = Panels.GetPanel<PNL_Armory>();
        game.PlayUntil(() => armoury.Object.IsActive);
        foreach (var popupId in new[] { Hub_UIPanelIds.Armory_CardsOverlay, Hub_UIPanelIds.Armory_DisciplineView,
            Hub_UIPanelIds.Armory_PackSelection })
        {
            var popup = Panels.GetPanel(popupId);
            popup.ShowPopup();
            game.PlayUntil(() => popup.Object.IsActive);
            game.World.RunFrame(0.1f);
            // The popup's id is on both sides so that a failure names the popup, and the joined
            // names tell which buttons can be reached behind it.
            Assert.Equal((popupId, ""),
                (popupId, string.Join(" ", new PlayerInput(game.World).FindClickableButtons()
                    .Where(found => !found.Button.Object.IsWithin(popup.Object))
                    .Select(static found => found.Button.Object.Parent!.Name))));
            popup.UI_ClosePopup_Confirm();
            game.PlayUntil(() => !popup.Object.IsActive);
        }
    }

    [Fact]
    public void The_shop_button_can_be_pressed_after_leaving_the_armoury_with_an_open_card()
    {
        game.UseGameSynchronizationContext();
        FSM_Hub.FSM.ChangeState("Armory");
        var (cardPanel, input) = (Panels.GetPanel<PNL_Armory_CardsOverlay>(), new PlayerInput(game.World));
        cardPanel.ShowPopup();
        input.WaitSeconds(1);
        input.Tap(PlayerInput.GetScreenCenter(cardPanel.Object.GetAllInChildren<Armory_Card>()
            .First(tile => tile.Object.IsActive).Object));
        // Makes sure that the tap did open a card. Otherwise the test would pass without the
        // situation it is about.
        Assert.True(cardPanel.Object.GetInChildren<Armory_CardCraftingOverlay>()!.IsShowing);

        // Leaves the armoury without closing the card. If its overlay stayed in front, the shop
        // button would be missing from the clickable ones below.
        FSM_Hub.FSM.ChangeState("MainMenu");
        Panels.SetNavBarVisible(true);
        input.WaitSeconds(1);
        Assert.Contains(input.FindClickableButtons(),
            found => found.Button.Object.IsWithin(Panels.GetPanel<PNL_NavBar>().GetShopButton().Object));
    }

    [Fact]
    public void Crafting_or_burning_a_card_changes_its_count_and_the_essence()
    {
        game.UseGameSynchronizationContext();
        var cardPanel = Panels.GetPanel<PNL_Armory_CardsOverlay>();
        cardPanel.ShowPopup();
        // Switches to the craft view, because the list normally shows owned cards alone and the
        // test needs one that is missing.
        cardPanel.OnCardCraftingButtonPressed();
        game.World.RunFrame(0.1f);
        var tiles = cardPanel.Object.GetAllInChildren<Armory_Card>().Where(tile => tile.Object.IsActive).ToList();
        // If no missing card is affordable, Find returns null and the next line throws, so the
        // test depends on the essence the player starts with.
        var missingCardTile = tiles.Find(tile => tile.NumOwned == 0
            && CardService.instance.CanAffordToCraftCard(tile.UICardData!.Card.currentId))!;
        var cardId = missingCardTile.UICardData!.Card.currentId;
        var essence = ServerService.User.Currency.Essence;
        var prices = CardService.instance.GetCardForgingData(cardId.id)!;

        // Crafting and burning before closing cancel each other out: the count stays 0 and no
        // essence is lost. Booked one by one, the presses would change the essence by burnValue -
        // forgingCost.
        var cardView = OpenCard(cardPanel, missingCardTile);
        cardView.OnForgeButtonPressed();
        cardView.OnBurnButtonPressed();
        cardView.OnCloseButtonPressed();
        Assert.Equal((0, essence),
            (CardService.instance.GetNumOwnedCards(cardId), ServerService.User.Currency.Essence));

        cardView = OpenCard(cardPanel, missingCardTile);
        cardView.OnForgeButtonPressed();
        cardView.OnCloseButtonPressed();
        game.PlayUntil(() => !cardView.IsShowing);
        Assert.Equal((1, essence - prices.forgingCost),
            (CardService.instance.GetNumOwnedCards(cardId), ServerService.User.Currency.Essence));
        AssertSameInventoryOnServer();

        // Starting from one copy, burn, craft and burn add up to a single burn. The essence
        // therefore rises by one burnValue, and the craft in between costs nothing.
        cardView = OpenCard(cardPanel, missingCardTile);
        cardView.OnBurnButtonPressed();
        cardView.OnForgeButtonPressed();
        cardView.OnBurnButtonPressed();
        cardView.OnCloseButtonPressed();
        game.PlayUntil(() => !cardView.IsShowing);
        Assert.Equal((0, essence - prices.forgingCost + prices.burnValue),
            (CardService.instance.GetNumOwnedCards(cardId), ServerService.User.Currency.Essence));
        AssertSameInventoryOnServer();
    }

    [Fact]
    public void A_search_finds_missing_cards_after_the_craft_tab_was_opened()
    {
        const int craftTabIndex = 0, filterTabIndex = 1;
        game.UseGameSynchronizationContext();
        var (cardPanel, input) = (Panels.GetPanel<PNL_Armory_CardsOverlay>(), new PlayerInput(game.World));
        cardPanel.ShowPopup();
        input.WaitSeconds(1);
        // Kept for the last check, which expects exactly this list again, in the same order.
        var ownedCards = GetShownCards();
        Assert.All(ownedCards, static card => Assert.True(card.NumOwned > 0));

        input.Type("Spin Kick");
        input.Press(Key.Enter);
        // The 2 is the number of owned copies and not the number of tiles, so a single tile is
        // shown.
        Assert.Equal([("Spin Kick", 2)], GetShownCards());
        TapTab(craftTabIndex);
        // The craft tab also shows the gold Spin Kick, which the player does not own.
        Assert.Equal([("Spin Kick", 0), ("Spin Kick", 2)], GetShownCards().Order());

        // Once the craft tab was open, the filter tab also shows the cards to craft.
        TapTab(filterTabIndex);
        // Tuples sort by name and then by number, so the tile with 0 copies comes first however
        // the screen arranges them.
        Assert.Equal([("Spin Kick", 0), ("Spin Kick", 2)], GetShownCards().Order());
        var clearSearchButton = cardPanel.Object.GetInChildren<DeckBuilding_CardFilterSearch>()!
            .Object.GetInChildren<Button>()!;
        input.Tap(PlayerInput.GetScreenCenter(clearSearchButton.Object));
        Assert.Contains(GetShownCards(), static card => card.NumOwned == 0 && card.Name != "Spin Kick");

        // The first tap opens the craft tab again. The second one closes it and hides the cards to craft.
        TapTab(craftTabIndex);
        TapTab(craftTabIndex);
        // Clearing the search and closing the craft tab must together restore the list from the
        // start of the test.
        Assert.Equal(ownedCards, GetShownCards());

        (string Name, int NumOwned)[] GetShownCards() => [.. cardPanel.Object.GetAllInChildren<Armory_Card>()
            .Where(static tile => tile.Object.IsActive).Select(static tile => (tile.UICardData!.Name, tile.NumOwned))];

        void TapTab(int index)
        {
            input.Tap(PlayerInput.GetScreenCenter(cardPanel.Object.GetInChildren<Tabs>()![index].Object));
            // Two quick taps would count as a double click.
            input.WaitSeconds(1);
        }
    }

    /// <summary>
    /// Opens a card as a click does: the press hits the tile, and the release happens outside the
    /// drop zone, so the card is not dragged into a deck. The overlay belongs to the list and is
    /// used again for the next card, so the method first waits until an earlier one has closed.
    /// </summary>
    Armory_CardCraftingOverlay OpenCard(PNL_Armory_CardsOverlay cardPanel, Armory_Card tile)
    {
        var cardList = cardPanel.Object.GetInChildren<Armory_CardDisplayManager>()!;
        game.PlayUntil(() => !cardList.m_armoryCardInfoOverlay.IsShowing);
        game.World.RunFrame(0.1f);
        cardList.HitCard(tile, cursorPos: default);
        cardList.CursorUp(inDropZone: false, currentDeck: null);
        Assert.True(cardList.m_armoryCardInfoOverlay.IsShowing);
        return cardList.m_armoryCardInfoOverlay;
    }

    /// <summary>
    /// Compares the game's inventory with the server's, line by line and in order. Lines about
    /// anything but cards, korvu items and essence are left out and may differ.
    /// </summary>
    void AssertSameInventoryOnServer()
    {
        Assert.Equal(game.Wait(PlayerSnapshot.FromServer()).Where(IsRelevant),
            PlayerSnapshot.FromGame().Where(IsRelevant));

        static bool IsRelevant(string line) =>
            line.StartsWith("card ") || line.Contains(" of sc_korvu") || line.StartsWith(VirtualCurrencies.Essence);
    }
}
