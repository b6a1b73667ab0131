using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Armoury;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Packs;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>Tests the armoury with the real server behind its buttons.</summary>
public sealed class ArmouryTests : IDisposable
{
    const string Pack = "sc_korvu_cardpack";

    readonly PrivateServer server = new();
    readonly HeadlessGame game;

    public ArmouryTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        game.EnterMenu();
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static int Packs => CardPackService.instance.allOwnedCardPackData.allPackByItemID.TryGetValue(Pack, out var owned)
        ? owned.inventoryItem.Count : 0;

    static int Cards =>
        CardService.instance.inventoryCards.allInventoryDataList.Sum(row =>
            row.playfabInventoryCardData!.countStandard + row.playfabInventoryCardData.countGold);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_pack_opens_only_if_the_server_agrees_and_its_cards_are_kept()
    {
        game.EnterFrame();
        var shelf = Panels.GetPanel<PNL_Armory_PackSelection>();
        shelf.ShowPopup();
        var (packs, cards) = (Packs, Cards);
        Assert.True(packs > 1);

        foreach (var fault in new[] { Fault.Refused, Fault.Unreachable, Fault.Null })
        {
            server.Faults.Fault = fault;
            game.Play(shelf.SendClaimReward(new OpenPackRequest { packItemID = Pack, amount = 1 }));
            Assert.False(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
            server.Faults.Fault = Fault.None;
            game.PlayUntil(() => !Panels.PanelIsActive(General_UIPanelIds.WaitForServer), hurry: 30);
            Assert.Equal((packs, cards), (Packs, Cards));
        }

        game.Play(shelf.SendClaimReward(new OpenPackRequest { packItemID = Pack, amount = 1 }));
        var opening = Panels.GetPanel<PNL_RewardOpening>();
        Assert.True(opening.Object.IsActive);
        Assert.Equal((packs - 1, cards + 5), (Packs, Cards));
        Assert.All(opening.allRewardsToShow,
            reward => Assert.NotNull(CardService.instance.GetInventoryCard(reward.cardItem!.newCardData.itemId)));
        AssertServerAgrees();

        // An impatient player still sees every card.
        opening.spawned3DRewardPrefab!.SkipAhead();
        game.PlayUntil(() => opening.rewardScroller.allSpawnedCards.Count > 0, hurry: 3);
        opening.rewardScroller.SkipToEnd();
        game.PlayUntil(() => opening.closeButton.IsActiveSelf, hurry: 3);
        opening.CloseRewardSequence();
        Assert.False(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
    }

    [Fact]
    public void A_pack_opens_by_touch_and_skipped_cards_are_still_shown()
    {
        game.EnterFrame();
        var (shelf, opening, hands) =
            (Panels.GetPanel<PNL_Armory_PackSelection>(), Panels.GetPanel<PNL_RewardOpening>(), new Hands(game.World));
        shelf.ShowPopup();
        hands.Rest(1);
        var packs = Packs;
        hands.Tap(Hands.MiddleOf(shelf.scrollRect.Object));
        game.PlayUntil(() => opening.Object.IsActive);
        Assert.Equal(packs - 1, Packs);

        opening.spawned3DRewardPrefab!.SkipAhead();
        game.PlayUntil(() => opening.rewardScroller.canUpdateScales, hurry: 3);
        hands.Press(Key.Escape);
        game.PlayUntil(() => opening.closeButton.IsActiveSelf, hurry: 3);
        // A key or a click that was meant for the last card does not close it.
        hands.Press(Key.Enter);
        hands.Tap(Hands.MiddleOf(opening.closeButton));
        Assert.True(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
        var (first, last) =
            (opening.rewardScroller.allSpawnedCards[0].Object, opening.rewardScroller.allSpawnedCards[^1].Object);
        Assert.Equal(game.World.Screen.Width / 2f, Hands.MiddleOf(last).X, 5f);
        hands.Press(Key.Left);
        hands.Rest(1);
        Assert.True(Hands.MiddleOf(first).X > 0);
        hands.Press(Key.Enter);
        Assert.False(Panels.PanelIsActive(Hub_UIPanelIds.RewardOpeningPopup));
    }

    [Fact]
    public void An_open_room_of_the_armoury_covers_the_others()
    {
        game.EnterFrame();
        FSM_Hub.FSM.ChangeState("Armory");
        var hall = Panels.GetPanel<PNL_Armory>();
        game.PlayUntil(() => hall.Object.IsActive);
        foreach (var id in new[] { Hub_UIPanelIds.Armory_CardsOverlay, Hub_UIPanelIds.Armory_DisciplineView,
            Hub_UIPanelIds.Armory_PackSelection })
        {
            var room = Panels.GetPanel(id);
            room.ShowPopup();
            game.PlayUntil(() => room.Object.IsActive);
            game.World.Step(0.1f);
            Assert.Equal((id, ""),
                (id, string.Join(" ", new Hands(game.World).FindButtons()
                    .Where(found => !found.Button.Object.IsWithin(room.Object))
                    .Select(static found => found.Button.Object.Parent!.Name))));
            room.UI_ClosePopup_Confirm();
            game.PlayUntil(() => !room.Object.IsActive);
        }
    }

    [Fact]
    public void The_menu_works_after_leaving_an_open_card()
    {
        game.EnterFrame();
        FSM_Hub.FSM.ChangeState("Armory");
        var (rack, hands) = (Panels.GetPanel<PNL_Armory_CardsOverlay>(), new Hands(game.World));
        rack.ShowPopup();
        hands.Rest(1);
        hands.Tap(Hands.MiddleOf(rack.Object.AllInChildren<Armory_Card>().First(tile => tile.Object.IsActive).Object));
        Assert.True(rack.Object.GetInChildren<Armory_CardCraftingOverlay>()!.IsShowing);

        FSM_Hub.FSM.ChangeState("MainMenu");
        Panels.ShowNavBar(true);
        hands.Rest(1);
        Assert.Contains(hands.FindButtons(),
            found => found.Button.Object.IsWithin(Panels.GetPanel<PNL_NavBar>().GetShopButton().Object));
    }

    [Fact]
    public void Crafting_and_burning_affect_the_card_on_display()
    {
        game.EnterFrame();
        var rack = Panels.GetPanel<PNL_Armory_CardsOverlay>();
        rack.ShowPopup();
        rack.OnCardCraftingButtonPressed();
        game.World.Step(0.1f);
        var tiles = rack.Object.AllInChildren<Armory_Card>().Where(tile => tile.Object.IsActive).ToList();
        var wanted = tiles.Find(tile => tile.NumOwned == 0
            && CardService.instance.CanAffordToCraftCard(tile.UICardData!.Card.currentId))!;
        var card = wanted.UICardData!.Card.currentId;
        var (essence, price) = (ServerService.User.Currency.Essence, CardService.instance.GetCardForgingData(card.id)!);

        // Making a card and destroying it again costs nothing, and neither does looking at it.
        var bench = Tap(rack, wanted);
        bench.OnForgeButtonPressed();
        bench.OnBurnButtonPressed();
        bench.OnCloseButtonPressed();
        Assert.Equal((0, essence), (CardService.instance.GetNumOwnedCards(card), ServerService.User.Currency.Essence));

        bench = Tap(rack, wanted);
        bench.OnForgeButtonPressed();
        bench.OnCloseButtonPressed();
        game.PlayUntil(() => !bench.IsShowing);
        Assert.Equal((1, essence - price.forgingCost),
            (CardService.instance.GetNumOwnedCards(card), ServerService.User.Currency.Essence));
        AssertServerAgrees();

        bench = Tap(rack, wanted);
        bench.OnBurnButtonPressed();
        bench.OnForgeButtonPressed();
        bench.OnBurnButtonPressed();
        bench.OnCloseButtonPressed();
        game.PlayUntil(() => !bench.IsShowing);
        Assert.Equal((0, essence - price.forgingCost + price.burnValue),
            (CardService.instance.GetNumOwnedCards(card), ServerService.User.Currency.Essence));
        AssertServerAgrees();
    }

    Armory_CardCraftingOverlay Tap(PNL_Armory_CardsOverlay rack, Armory_Card tile)
    {
        var cards = rack.Object.GetInChildren<Armory_CardDisplayManager>()!;
        game.PlayUntil(() => !cards.m_armoryCardInfoOverlay.IsShowing);
        game.World.Step(0.1f);
        cards.HitCard(tile, default);
        cards.CursorUp(false, null);
        Assert.True(cards.m_armoryCardInfoOverlay.IsShowing);
        return cards.m_armoryCardInfoOverlay;
    }

    /// <summary>Compares cards, packs and money. Meanwhile the menu shows its own first creature.</summary>
    void AssertServerAgrees()
    {
        Assert.Equal(game.Play(PlayerPicture.OfServer()).Where(IsOurs), PlayerPicture.OfGame().Where(IsOurs));

        static bool IsOurs(string line) =>
            line.StartsWith("card ") || line.Contains(" of sc_korvu") || line.StartsWith(VirtualCurrencies.Essence);
    }
}
