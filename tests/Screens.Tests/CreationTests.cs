/*
 * Leads a new player through meeting, naming and finishing a creature, and checks what happens
 * when the name does not reach the server. The tests call the page's own button handlers and let
 * the game run until a condition holds. The order of the pages matters: the name comes first, then
 * the powers, then the choice of a discipline. Page and Panels fetch the current objects at each
 * use.
 */
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>Goes through the creation of a creature as a player does, with the real server.</summary>
public sealed class CreationTests : IDisposable
{
    /// <summary>
    /// Passed to PlayUntil as the speed, so that long animations do not hold up the tests.
    /// </summary>
    const int Hurry = 10;

    readonly PrivateServer server = new();
    readonly HeadlessGame game;

    public CreationTests() => game = new HeadlessGame(server);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static KorvCreation_Appearance Page => Panels.GetPanel<PNL_KavomariCreation>().korvuAppreance!;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_new_player_leaves_with_a_creature_that_can_fight()
    {
        game.MeetFirstCreature();
        for (var tap = 0; tap < 6; tap++)
            Tap();
        NameIt("Momo");
        Page.UI_MoveToPowersPage();
        Page.UI_MoveToDisciplineSelectionPage();
        var choice = Page.Object.GetInChildren<KorvCreation_DisciplineSelection>(true)!;
        choice.UI_OpenCardDisplay();
        // The opened shelf needs a frame before the search for buttons can take it into account.
        game.World.Step(0.1f);
        // The shelf covers the other option, because this choice is final.
        Assert.DoesNotContain(new Hands(game.World).FindButtons(),
            found => found.Button.Object.IsWithin(choice.DisciplinesArea.Object.Parent!));
        choice.UI_CloseCardDisplay();
        choice.DisciplineSelected();
        game.SeeRewards();
        game.PlayUntil(() => !Panels.GetPanel<PNL_KavomariCreation>().Object.IsActive, Hurry);

        // Single also fails if there are two creatures, so the flow must not create one twice.
        var korvu = Assert.Single(KorvuService.instance.GetFullKorvuInventoryItemList()).playfabData;
        Assert.Equal(("Momo", (int)DisciplineEnum.Raderidaz, true),
            (korvu.korvuName, korvu.diciplineID, korvu.hasCompletedKorvuCreation));
        // A creature without a deck could not fight, so the current deck has to belong to the new
        // one.
        Assert.Equal(korvu.kavomariID, CardService.instance.CurrentPlayerDeck?.kavomariID);
    }

    [Fact]
    public void Holding_skips_to_the_end_and_releasing_does_not_count_as_a_tap()
    {
        game.MeetFirstCreature();
        // The button stays down until the reveal has happened, and the release comes afterwards.
        // If that release counted as a tap, it could open the question for the name, which the
        // last check rules out.
        Page.UI_ButtonDown();
        game.PlayUntil(() => Page.revealCalled, Hurry);
        Page.UI_ButtonUp();
        Assert.All(Page.Object.AllInChildren<PF_TraitPipTweenController>(), pip => Assert.True(pip.revealed));
        Assert.False(Panels.GetPanel<PNL_TextInputPopup>().Object.IsActive);
    }

    [Fact]
    public void After_a_lost_name_was_sent_again_lost_calls_are_reported_as_before()
    {
        game.MeetFirstCreature();
        (server.Faults.Call, server.Faults.Fault) = (AzureFunctionKeys.UpdateKorvuName, Fault.Unreachable);
        Page.OnKorvuNameSet("Momo");
        // The failed attempt sets this flag. The test needs it set, because its subject is whether
        // the flag's effect ends once the name has been saved.
        game.PlayUntil(() => NoInternetHandler.korvuCreationFlowInterupted);
        server.Faults.Fault = Fault.None;
        Page.OnKorvuNameSet("Momo");
        game.PlayUntil(() => Page.IsNamed);
        Panels.Hide(Hub_UIPanelIds.KavomariCreation);

        // With the creation finished, a lost connection must lead back to the menu again. A
        // leftover from the interrupted naming would give another result.
        NoInternetHandler.NotifyOfNoInternet();
        Assert.Equal(NoInternetHandler.NoInternetResult.ReturnToMenuRequired,
            game.Play(NoInternetHandler.CheckInternetConnection()));
    }

    static void Tap()
    {
        Page.UI_ButtonDown();
        Page.UI_ButtonUp();
    }

    void NameIt(string name)
    {
        var question = Panels.GetPanel<PNL_TextInputPopup>();
        // The condition itself taps, so tapping goes on for as long as the question is missing and
        // stops as soon as it appears. The number of taps needed does not have to be known.
        game.PlayUntil(() =>
        {
            Tap();
            return question.Object.IsActive;
        }, Hurry);
        question.OnTextSubmit(name);
        // Submitting only starts the renaming. The wait ends when the name is in the game's
        // inventory, so the caller can go on to the next page.
        game.PlayUntil(() => KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Values.Any(korvu =>
            korvu.playfabData.korvuName == name), Hurry);
    }
}
