using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>
/// Tests that there is no dead end. The player presses every button within reach, with every kind of server answer, and
/// must then return to the menu with Escape or Enter.
/// </summary>
public sealed class WayBackTests : IDisposable
{
    const int Strikes = 12;

    // Success comes last, because it may remove the button.
    static readonly Fault[] answers = [Fault.Refused, Fault.Unreachable, Fault.NoSense, Fault.Slow, Fault.None];

    // These panels exist only when there is something to say, or they block the way on purpose.
    static readonly PanelID[] occasions =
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
    readonly Hands hands;
    readonly List<string> deadEnds = [];
    int presses;

    public WayBackTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        hands = new Hands(game.World);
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
        Explore("the menu", static () => { });
        foreach (var state in (string[])["DeckSelection", "Kavomari", "Armory", "Shop", "Quests", "Social"])
            Explore(state, () => FSM_Hub.FSM.ChangeState(state));
        Explore("a deck", static () =>
        {
            FSM_Hub.FSM.ChangeState("DeckSelection");
            FSM_Hub.FSM.ChangeState("DeckBuilding");
        });
        foreach (var panel in GamePanels.All.Select(static panel => panel.PanelId).Where(IsPopupOfTheMenus))
            Explore($"{panel}", () => Panels.GetPanel(panel).ShowPopup());
        Assert.True(deadEnds.Count == 0, string.Join("\n", deadEnds));
        Assert.True(presses > 100, $"Only {presses} buttons were found.");
    }

    static bool IsPopupOfTheMenus(PanelID id) =>
        Panels.HasPanel(id) && Panels.GetPanel(id) is UIPanel_Popup && !occasions.Contains(id)
        && !id.ToString()!.StartsWith("PostBattle");

    /// <summary>
    /// Presses the buttons of a place one after the other, and returns there each time by the same way.
    /// </summary>
    void Explore(string place, Action open)
    {
        for (var (i, answer) = (0, 0); ;)
        {
            GoHome($"{place}, before button {i}");
            open();
            Play(0.5);
            var buttons = hands.FindButtons().ToList();
            if (i >= buttons.Count)
                break;
            var (name, at) = (Describe(buttons[i].Button), buttons[i].At);
            var asked = server.Faults.Asked;
            server.Faults.Fault = answers[answer];
            hands.Tap(at);
            presses++;
            Play(0.5);
            // A button that calls the server has to work with all kinds of answers.
            (i, answer) = server.Faults.Asked > asked && answer + 1 < answers.Length ? (i, answer + 1) : (i + 1, 0);
            GoHome($"{place}, {name} with {server.Faults.Fault}");
        }
    }

    static string Describe(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text : button.Object.Name;

    void GoHome(string from)
    {
        if (server.Faults.Fault == Fault.Slow)
        {
            // Only a late answer takes time. The others come at once, because otherwise one of them would always be
            // late.
            server.Faults.Fault = Fault.None;
            while (server.Faults.Late > 0)
                Play(0.05);
        }
        for (var i = 0; i < Strikes && !MainMenu.IsFree; i++)
        {
            // No key may discard the player's work without a question.
            var leave = hands.FindButtons()
                .Where(static found => Describe(found.Button) == LocManager.GetTextViaLocHashID(LocIDs.Exit_Txt))
                .ToList();
            if (leave.Count > 0)
                hands.Tap(leave[0].At);
            else
                // Some notices have only one button.
                hands.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            Play(0.5);
            if (!Panels.PanelIsActive(General_UIPanelIds.GameStatus))
                continue;
            // This notice stays until the server is back, and then closes by itself.
            server.Faults.Fault = Fault.None;
            game.Play(game.World.Find<ServerStatusManager>()!.NoInternetStatus());
            game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), hurry: 20);
        }
        server.Faults.Fault = Fault.None;
        if (MainMenu.IsFree)
            return;
        // A player who has begun a creature has to finish it.
        if (!FSM_Hub.FSM.IsInState("KavomariCreation"))
            deadEnds.Add($"{from}: {GameFSM.FSM.CurrentStatePath}, {string.Join(" ", Panels.ActivePanels)}");
        foreach (var panel in Panels.ActivePanels.ToArray())
            Panels.GetPanel(panel).Locked = false;
        GameFSM.FSM.ChangeState("Hub");
        Play(1);
    }

    void Play(double seconds)
    {
        for (var end = game.World.Clock.Now + seconds; game.World.Clock.Now < end; Thread.Sleep(1))
            game.World.Step(0.05f);
    }
}
