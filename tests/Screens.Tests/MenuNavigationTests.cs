using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>
/// Tests that the player can always return to the menu with Escape or Enter. Every button is pressed with all kinds of
/// server answers.
/// </summary>
public sealed class MenuNavigationTests : IDisposable
{
    const int MaximumAttempts = 12;

    // Success comes last, because a successful call may remove the button.
    static readonly Fault[] answers = [Fault.Refused, Fault.Unreachable, Fault.InvalidAnswer, Fault.Slow, Fault.None];

    // These panels need data that is missing here, or cannot be closed on purpose.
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
        game.EnterMenu();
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

    /// <summary>Presses every button of a screen, and opens the screen again after each one.</summary>
    void PressAllButtons(string place, Action open)
    {
        for (var (i, answer) = (0, 0); ;)
        {
            ReturnToMenu($"{place}, before button {i}");
            open();
            StepFor(0.5);
            var buttons = input.FindButtons().ToList();
            if (i >= buttons.Count)
                break;
            var (name, at) = (Describe(buttons[i].Button), buttons[i].At);
            var callsBefore = server.Faults.ReceivedCalls;
            server.Faults.Fault = answers[answer];
            input.Tap(at);
            pressCount++;
            StepFor(0.5);
            // A button that calls the server is pressed again for each kind of answer.
            (i, answer) = server.Faults.ReceivedCalls > callsBefore && answer + 1 < answers.Length
                ? (i, answer + 1) : (i + 1, 0);
            ReturnToMenu($"{place}, {name} with {server.Faults.Fault}");
        }
    }

    static string Describe(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text : button.Object.Name;

    void ReturnToMenu(string from)
    {
        if (server.Faults.Fault == Fault.Slow)
        {
            // Ends the delay and waits for the answers, because regular calls of the game would otherwise always be
            // delayed.
            server.Faults.Fault = Fault.None;
            while (server.Faults.PendingAnswers > 0)
                StepFor(0.05);
        }
        for (var i = 0; i < MaximumAttempts && !MainMenu.IsUncovered; i++)
        {
            // The deck builder has unsaved changes and is left with its exit button. No key may discard them without a
            // question.
            var leaveButtons = input.FindButtons()
                .Where(static found => Describe(found.Button) == LocManager.GetTextViaLocHashID(LocIDs.Exit_Txt))
                .ToList();
            if (leaveButtons.Count > 0)
                input.Tap(leaveButtons[0].At);
            else
                // Some messages have only one button, which reacts to Enter.
                input.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            StepFor(0.5);
            if (!Panels.PanelIsActive(General_UIPanelIds.GameStatus))
                continue;
            // This message closes by itself when the server is reachable again.
            server.Faults.Fault = Fault.None;
            game.Wait(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
            game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), speed: 20);
        }
        server.Faults.Fault = Fault.None;
        if (MainMenu.IsUncovered)
            return;
        // The creation of a creature has to be completed, so it is not a dead end.
        if (!FSM_Hub.FSM.IsInState("KavomariCreation"))
            deadEnds.Add($"{from}: {GameFSM.FSM.CurrentStatePath}, {string.Join(" ", Panels.ActivePanels)}");
        foreach (var panel in Panels.ActivePanels.ToArray())
            Panels.GetPanel(panel).Locked = false;
        GameFSM.FSM.ChangeState("Hub");
        StepFor(1);
    }

    void StepFor(double seconds)
    {
        for (var end = game.World.Clock.Now + seconds; game.World.Clock.Now < end; Thread.Sleep(1))
            game.World.Step(0.05f);
    }
}
