using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>
/// Presses every button of the menus, also while the server fails. After each press, there must be a way back to the
/// main menu.
/// </summary>
public sealed class MenuNavigationTests : IDisposable
{
    const int MaximumReturnAttempts = 12;

    // Fault.None comes last, because a successful call may remove the button.
    static readonly Fault[] faults = [Fault.Forbidden, Fault.Unreachable, Fault.InvalidAnswer, Fault.Slow, Fault.None];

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

    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;
    readonly List<string> deadEnds = [];
    int pressCount;

    public MenuNavigationTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        input = new PlayerInput(game.World);
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void Dispose()
    {
        LocManager.SetLanguage(LocLanguages.English);
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_player_can_return_to_the_menu_from_everywhere()
    {
        game.EnterMenuWithDeck();
        PressAllButtons("the menu", static () => { });
        foreach (var state in (string[])["DeckSelection", "Kavomari", "Armory", "Shop", "Quests", "Social"])
            PressAllButtons(state, () => FSM_Hub.FSM.ChangeState(state));
        PressAllButtons("a deck", static () =>
        {
            FSM_Hub.FSM.ChangeState("DeckSelection");
            FSM_Hub.FSM.ChangeState("DeckBuilding");
        });
        foreach (var panel in GamePanels.All.Select(static panel => panel.PanelId).Where(IsMenuPopup))
            PressAllButtons($"{panel}", () => Panels.GetPanel(panel).ShowPopup());
        Assert.True(deadEnds.Count == 0, string.Join("\n", deadEnds));
        Assert.True(pressCount > 100, $"Only {pressCount} buttons were found.");
    }

    static bool IsMenuPopup(PanelID id) =>
        Panels.HasPanel(id) && Panels.GetPanel(id) is UIPanel_Popup && !excludedPanels.Contains(id)
        && !id.ToString()!.StartsWith("PostBattle");

    /// <summary>Presses every button of a screen. Opens the screen again before each press.</summary>
    void PressAllButtons(string screenName, Action openScreen)
    {
        for (var (buttonIndex, faultIndex) = (0, 0); ;)
        {
            ReturnToMenu($"{screenName}, before button {buttonIndex}");
            openScreen();
            StepFor(0.5);
            var buttons = input.FindButtons().ToList();
            if (buttonIndex >= buttons.Count)
                break;
            var (buttonName, position) = (Describe(buttons[buttonIndex].Button), buttons[buttonIndex].At);
            var callsBefore = server.Faults.ReceivedCallCount;
            server.Faults.Fault = faults[faultIndex];
            input.Tap(position);
            pressCount++;
            StepFor(0.5);
            // A button that calls the server is pressed again for each fault.
            (buttonIndex, faultIndex) = server.Faults.ReceivedCallCount > callsBefore && faultIndex + 1 < faults.Length
                ? (buttonIndex, faultIndex + 1) : (buttonIndex + 1, 0);
            ReturnToMenu($"{screenName}, {buttonName} with {server.Faults.Fault}");
        }
    }

    static string Describe(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text : button.Object.Name;

    void ReturnToMenu(string situation)
    {
        if (server.Faults.Fault == Fault.Slow)
        {
            // The fault ends first. Otherwise, the game's regular calls would always add new delayed answers.
            server.Faults.Fault = Fault.None;
            while (server.Faults.PendingAnswerCount > 0)
                StepFor(0.05);
        }
        for (var i = 0; i < MaximumReturnAttempts && !MainMenu.IsUncovered; i++)
        {
            // The deck builder asks whether to save. Only the button "Leave" closes it without saving.
            var exitButtons = input.FindButtons()
                .Where(static found => Describe(found.Button) == LocManager.GetTextViaLocHashID(LocIDs.Exit_Txt))
                .ToList();
            if (exitButtons.Count > 0)
                input.Tap(exitButtons[0].At);
            else
                // Some messages have only one button, which reacts to Enter.
                input.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            StepFor(0.5);
            if (!Panels.PanelIsActive(General_UIPanelIds.GameStatus))
                continue;
            // The message about the lost connection closes by itself when the server is reachable again.
            server.Faults.Fault = Fault.None;
            game.Wait(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
            game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), speed: 20);
        }
        server.Faults.Fault = Fault.None;
        if (MainMenu.IsUncovered)
            return;
        // A player must complete the creation of a creature, so this is not a dead end.
        if (!FSM_Hub.FSM.IsInState("KavomariCreation"))
            deadEnds.Add($"{situation}: {GameFSM.FSM.CurrentStatePath}, {string.Join(" ", Panels.ActivePanels)}");
        foreach (var panel in Panels.ActivePanels.ToArray())
            Panels.GetPanel(panel).Locked = false;
        GameFSM.FSM.ChangeState("Hub");
        StepFor(1);
    }

    void StepFor(double seconds)
    {
        for (var end = game.World.Clock.Now + seconds; game.World.Clock.Now < end; Thread.Sleep(1))
            game.World.RunFrame(0.05f);
    }
}
