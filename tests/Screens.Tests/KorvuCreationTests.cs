/*
 * Plays the creation of a new player's Korvu against a temporary server, from the first taps to
 * the finished deck, and checks what happens when calls or the connection fail. Tests call the
 * handlers of the creation pages directly and let PlayUntil run the game until a condition holds.
 * Panels and services are reached through static members, so the game must have been constructed
 * before they are used.
 */
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

public sealed class KorvuCreationTests : IDisposable
{
    /// <summary>
    /// Handed to PlayUntil for the longer waits; the test of the lost call leaves it out.
    /// </summary>
    const int Speed = 10;

    readonly TemporaryServer server = new();
    readonly HeadlessGame game;

    public KorvuCreationTests() => game = new HeadlessGame(server);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static KorvCreation_Appearance CreationPages => Panels.GetPanel<PNL_KavomariCreation>().korvuAppreance!;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_new_player_creates_a_Korvu_with_a_deck()
    {
        game.WaitForKorvuCreationScreen();
        for (var tap = 0; tap < 6; tap++)
            Tap();
        TapAndEnterName("Momo");
        CreationPages.UI_MoveToPowersPage();
        CreationPages.UI_MoveToDisciplineSelectionPage();
        var disciplines = CreationPages.Object.GetInChildren<KorvCreation_DisciplineSelection>(true)!;
        disciplines.UI_OpenCardDisplay();
        game.World.RunFrame(0.1f);
        // While the cards of a discipline are shown, no discipline can be selected.
        Assert.DoesNotContain(new PlayerInput(game.World).FindClickableButtons(),
            found => found.Button.Object.IsWithin(disciplines.DisciplinesArea.Object.Parent!));
        // Has to come before the confirmation, as no discipline can be selected while the cards
        // are shown.
        disciplines.UI_CloseCardDisplay();
        // Confirms Raderidaz, which is selected at first.
        disciplines.DisciplineSelected();
        game.FlipAndCloseRewards();
        game.PlayUntil(() => !Panels.GetPanel<PNL_KavomariCreation>().Object.IsActive, Speed);

        // Assert.Single also checks that the flow created no second Korvu.
        var korvu = Assert.Single(KorvuService.instance.GetFullKorvuInventoryItemList()).playfabData;
        Assert.Equal(("Momo", (int)DisciplineEnum.Raderidaz, true),
            (korvu.korvuName, korvu.diciplineID, korvu.hasCompletedKorvuCreation));
        // The current deck must belong to the new Korvu. Without a deck, ?. yields null and the
        // comparison fails.
        Assert.Equal(korvu.kavomariID, CardService.instance.CurrentPlayerDeck?.kavomariID);
    }

    [Fact]
    public void Holding_the_button_reveals_all_traits_without_asking_for_a_name()
    {
        game.WaitForKorvuCreationScreen();
        CreationPages.UI_ButtonDown();
        // Frames run between button down and button up, which makes this a hold; Tap sends both
        // without a frame in between.
        game.PlayUntil(() => CreationPages.revealCalled, Speed);
        CreationPages.UI_ButtonUp();
        Assert.All(CreationPages.Object.GetAllInChildren<PF_TraitPipTweenController>(),
            pip => Assert.True(pip.revealed));
        Assert.False(Panels.GetPanel<PNL_TextInputPopup>().Object.IsActive);
    }

    [Fact]
    public void A_player_can_enter_the_name_again_after_a_lost_call()
    {
        game.WaitForKorvuCreationScreen();
        (server.Faults.AffectedCallName, server.Faults.Fault) = (AzureFunctionKeys.UpdateKorvuName, Fault.CallLost);
        CreationPages.OnKorvuNameSet("Momo");
        game.PlayUntil(() => NoInternetHandler.korvuCreationFlowInterupted);
        // The fault would hit the second attempt too, so it is switched off before the same name
        // is sent again.
        server.Faults.Fault = Fault.None;
        CreationPages.OnKorvuNameSet("Momo");
        game.PlayUntil(() => CreationPages.IsTraitDisplayShown);
    }

    [Fact]
    public void The_game_does_not_return_to_the_menu_during_an_interrupted_Korvu_creation()
    {
        game.WaitForKorvuCreationScreen();
        NoInternetHandler.KorvuCreationFlowInterrupt();
        NoInternetHandler.NotifyOfNoInternet();
        Assert.NotEqual(NoInternetHandler.NoInternetResult.ReturnToMenuRequired,
            game.Wait(NoInternetHandler.CheckInternetConnection()));

        // Only the panel changes between the two checks, so it is the open creation screen that
        // holds back the return to the menu.
        Panels.Hide(Hub_UIPanelIds.KavomariCreation);
        Assert.Equal(NoInternetHandler.NoInternetResult.ReturnToMenuRequired,
            game.Wait(NoInternetHandler.CheckInternetConnection()));
    }

    static void Tap()
    {
        CreationPages.UI_ButtonDown();
        CreationPages.UI_ButtonUp();
    }

    void TapAndEnterName(string name)
    {
        var nameInput = Panels.GetPanel<PNL_TextInputPopup>();
        // The condition itself taps each time it is evaluated, so the helper need not know how
        // many taps open the popup.
        game.PlayUntil(() =>
        {
            Tap();
            return nameInput.Object.IsActive;
        }, Speed);
        nameInput.OnTextSubmit(name);
        // Waits until the name has arrived in the inventory, not just until it was submitted.
        game.PlayUntil(() => KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Values.Any(korvu =>
            korvu.playfabData.korvuName == name), Speed);
    }
}
