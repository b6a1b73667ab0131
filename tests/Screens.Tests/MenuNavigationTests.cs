/*
 * Presses the buttons of the menu, of its main screens and of its popups one by one, and checks
 * after each that the player can get back to the main menu. PressAllButtons opens a screen anew
 * for each press and repeats the press with every fault if the button calls the server.
 * ReturnToMenu then finds the way back with simulated input. Where that fails, it notes a dead end
 * and forces the game back to the menu, so that one run reports all dead ends together at the end.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

public sealed class MenuNavigationTests : IDisposable
{
    /// <summary>
    /// A player who needs more inputs than this counts as stuck.
    /// </summary>
    const int MaxPressesToReturn = 12;

    // Each button that calls the server is pressed once with each of these faults. Fault.None must be last, because a
    // successful call may remove the button.
    static readonly Fault[] faults = [Fault.Forbidden, Fault.CallLost, Fault.WifiLoginPage, Fault.Slow, Fault.None];

    // These panels need data that is missing in this test, or players are not supposed to close them.
    static readonly PanelID[] excludedPanels =
    [
        General_UIPanelIds.WaitForServer, General_UIPanelIds.GameStatus, Hub_UIPanelIds.Matchmaking_ChallengeIncoming,
        Hub_UIPanelIds.Matchmaking_ChallengeOutgoing,
        Hub_UIPanelIds.RewardOpeningPopup, Hub_UIPanelIds.CommunityMessagePopup, Hub_UIPanelIds.AccountCreation,
        Hub_UIPanelIds.KavomariCreation,
        Hub_UIPanelIds.DialoguePopup, CardGame_UIPanelIds.SelectATarget, CardGame_UIPanelIds.YourTurnPopup,
        CardGame_UIPanelIds.StartingPlayer,
    ];

    readonly TemporaryServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;
    readonly List<string> deadEnds = [];
    /// <summary>
    /// Counts presses, not different buttons: one that calls the server is pressed up to five
    /// times, once per fault.
    /// </summary>
    int pressCount;

    public MenuNavigationTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        input = new PlayerInput(game.World);
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void Dispose()
    {
        // The language is static and would outlast this test if a pressed button had changed it.
        LocManager.SetLanguage(LocLanguages.English);
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void After_pressing_any_button_the_player_can_return_to_the_main_menu()
    {
        game.WaitForMainMenu();
        // ReturnToMenu has already opened the menu before each press, so there is nothing left to
        // open.
        PressAllButtons("the menu", static () => { });
        foreach (var state in (string[])["DeckSelection", "Kavomari", "Armory", "Shop", "Quests", "Social"])
            PressAllButtons(state, () => FSM_Hub.FSM.ChangeState(state));
        // The deck builder is entered by way of the deck selection, as a player would.
        PressAllButtons("a deck", static () =>
        {
            FSM_Hub.FSM.ChangeState("DeckSelection");
            FSM_Hub.FSM.ChangeState("DeckBuilding");
        });
        foreach (var panel in GamePanels.All.Select(static panel => panel.PanelId).Where(IsMenuPopup))
            PressAllButtons($"{panel}", () => Panels.GetPanel(panel).ShowPopup());
        Assert.True(deadEnds.Count == 0, string.Join("\n", deadEnds));
        // Without this check, a search that finds no buttons would pass as a run without dead
        // ends.
        Assert.True(pressCount > 100, $"Only {pressCount} buttons were found.");
    }

    /// <summary>
    /// The order matters: a panel is fetched only if it is defined. Panels shown after a battle are
    /// left out by their name.
    /// </summary>
    static bool IsMenuPopup(PanelID id) =>
        Panels.IsDefined(id) && Panels.GetPanel(id) is UIPanel_Popup && !excludedPanels.Contains(id)
        && !id.ToString()!.StartsWith("PostBattle");

    void PressAllButtons(string screenName, Action openScreen)
    {
        // A button that calls the server goes from (0, 0) through (0, 4) to (1, 0). One that does
        // not call goes straight from (0, 0) to (1, 0). The loop ends when the index passes the
        // last button found.
        for (var (buttonIndex, faultIndex) = (0, 0); ;)
        {
            ReturnToMenu($"{screenName}, before button {buttonIndex}");
            openScreen();
            StepFor(0.5);
            // Searched again for each press, because the last one may have changed the screen. The
            // index refers to this fresh list.
            var buttons = input.FindClickableButtons().ToList();
            if (buttonIndex >= buttons.Count)
                break;
            var (buttonName, position) = (GetTextOrName(buttons[buttonIndex].Button), buttons[buttonIndex].Position);
            var callCountBefore = server.Faults.ReceivedCallCount;
            // Set after the screen has opened, so that only the press itself meets the fault.
            server.Faults.Fault = faults[faultIndex];
            input.Tap(position);
            pressCount++;
            StepFor(0.5);
            var hasCalledServer = server.Faults.ReceivedCallCount > callCountBefore;
            (buttonIndex, faultIndex) = hasCalledServer && faultIndex + 1 < faults.Length
                ? (buttonIndex, faultIndex + 1) : (buttonIndex + 1, 0);
            // The text is built before the call, so it still names the fault that ReturnToMenu is
            // about to switch off.
            ReturnToMenu($"{screenName}, {buttonName} with {server.Faults.Fault}");
        }
    }

    static string GetTextOrName(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text : button.Object.Name;

    void ReturnToMenu(string situation)
    {
        // Only slowness ends before the way back is tried. The other faults stay, so the player
        // has to return in spite of them.
        if (server.Faults.Fault == Fault.Slow)
        {
            // While the fault lasts, the game's regular calls add more and more delayed answers.
            server.Faults.Fault = Fault.None;
            // Frames have to go on while the late answers come in, or the game would not handle
            // them.
            while (server.Faults.WaitingCallCount > 0)
                StepFor(0.05);
        }
        for (var i = 0; i < MaxPressesToReturn && !MainMenu.IsOpenAndUncovered; i++)
        {
            // Only the button "Leave" closes the deck builder without saving.
            var leaveButtons = input.FindClickableButtons()
                .Where(static found => GetTextOrName(found.Button) == LocManager.GetTextViaLocHashID(LocIDs.Exit_Txt))
                .ToList();
            if (leaveButtons.Count > 0)
                input.Tap(leaveButtons[0].Position);
            else
                // Some messages react to Enter, but not to Escape.
                input.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            StepFor(0.5);
            if (!Panels.PanelIsActive(General_UIPanelIds.GameStatus))
                continue;
            // The connection has to work again before the status is checked, or the notice would
            // not close.
            server.Faults.Fault = Fault.None;
            game.Wait(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
            game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), speed: 20);
        }
        // Ends the fault on every path, so the next screen opens undisturbed.
        server.Faults.Fault = Fault.None;
        if (MainMenu.IsOpenAndUncovered)
            return;
        // Players are not supposed to leave the creation of a Korvu.
        if (!FSM_Hub.FSM.IsInState("KavomariCreation"))
            deadEnds.Add($"{situation}: {GameFSM.FSM.CurrentStatePath}, {string.Join(" ", Panels.ActivePanels)}");
        // Locked panels could hold up the forced change of state. The list is copied because it
        // may change during the loop.
        foreach (var panel in Panels.ActivePanels.ToArray())
            Panels.GetPanel(panel).Locked = false;
        GameFSM.FSM.ChangeState("Hub");
        StepFor(1);
    }

    void StepFor(double seconds)
    {
        // Measures game time, but sleeps a little real time per frame so that the server can
        // answer.
        for (var end = game.World.Clock.Now + seconds; game.World.Clock.Now < end; Thread.Sleep(1))
            game.World.RunFrame(0.05f);
    }
}
