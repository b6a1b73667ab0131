/*
 * Drives a headless game through complete matches against a private server. The constructor brings
 * the game to the menu and selects the practice mode, and each test then finds a match and
 * disturbs it with a server fault, a timeout or an attempt to close the window. ReachMenu is the
 * common way out: it sends one input at a time and lets Play advance the game until the menu is
 * free. It also switches the fault off, which the next match in the same loop relies on.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>
/// Tests that a player can always leave a match, whatever buttons are pressed, the server answers, or happens to the
/// connection.
/// </summary>
public sealed class MatchWayBackTests : IDisposable
{
    /// <summary>
    /// The most inputs that ReachMenu may need for one return. At one second of game time after
    /// each, that is about two and a half minutes.
    /// </summary>
    const int Patience = 150;

    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly Hands hands;
    /// <summary>
    /// Filled by ReachMenu and not cleared between the matches of a test, so each match goes on
    /// with buttons that the earlier ones left out.
    /// </summary>
    readonly HashSet<string> pressed = [];

    public MatchWayBackTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        hands = new Hands(game.World);
        // Has to come before the menu's panel is used at the end of the constructor.
        game.EnterMenu();
        // Here the game's time runs much faster than the server's.
        server.Faults.Lateness = TimeSpan.FromMilliseconds(30);
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static string Place => GameFSM.FSM.CurrentStatePath;

    public void Dispose()
    {
        // The server is stopped last, because the game is connected to it until it is disposed.
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_match_ends_in_the_menu_whatever_the_player_presses()
    {
        game.EnterFrame();
        foreach (var fault in (Fault[])[Fault.Slow, Fault.Refused, Fault.Unreachable, Fault.NoSense])
        {
            Panels.GetPanel<PNL_MainMenu>().FindMatch();
            game.PlayUntil(static () => Place.StartsWith("CardGame"), hurry: 5);
            // The fault begins inside the match, so it cannot prevent the match from being found.
            server.Faults.Fault = fault;
            ReachMenu($"{fault}");
        }
        // Guards against a run that reaches the menu without having tried much. The message lists
        // the names that were found.
        Assert.True(pressed.Count >= 12, string.Join("\n", pressed));
    }

    [Fact]
    public void A_lost_connection_always_leads_back_to_the_menu()
    {
        game.EnterFrame();
        (string Name, Func<bool> IsReached)[] moments =
        [
            ("the table being laid", static () => Place == "CardGame.Gameplay"),
            ("the versus screen", static () => Panels.PanelIsActive(CardGame_UIPanelIds.PreBattle)),
            ("the starting hand", static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection)),
            ("a turn", static () => GameplayService.gameState.gameStarted),
        ];
        foreach (var (name, isReached) in moments)
        {
            Panels.GetPanel<PNL_MainMenu>().FindMatch();
            game.PlayUntil(() =>
            {
                // The game waits at the starting hand until it is confirmed. The three earlier
                // moments are reached without input, and the name has to match the last entry of
                // the list.
                if (name == "a turn" && Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection))
                    hands.Press(Key.Enter);
                return isReached();
            }, hurry: 5);
            // Stands for a broken connection without the wait for one. A handler has to be
            // registered at each of these moments, or the call throws.
            Service.Get<NetworkingService>().OnTimeout!();
            ReachMenu(name);
        }
    }

    [Fact]
    public void Closing_the_window_during_a_match_asks_before_the_match_is_lost()
    {
        game.EnterFrame();
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        game.PlayUntil(static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection), hurry: 5);
        // Tried at the starting hand and again during a turn, since the question has to appear in
        // both.
        CloseAndStay();
        game.PlayUntil(() =>
        {
            if (Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection))
                hands.Press(Key.Enter);
            return GameplayService.gameState.gameStarted;
        }, hurry: 5);
        CloseAndStay();
        // The second attempt closes the game.
        game.World.Close();
        game.World.Close();
        Assert.True(game.World.QuitRequested);

        void CloseAndStay()
        {
            game.World.Close();
            // The question opens over several frames, so the check has to wait.
            hands.Rest(1);
            Assert.True(Panels.PanelIsActive(CardGame_UIPanelIds.ResigningPopup));
            hands.Press(Key.Escape);
            hands.Rest(1);
            // Escape has to do both: close the question and leave the game running.
            Assert.Equal((false, false),
                (game.World.QuitRequested, Panels.PanelIsActive(CardGame_UIPanelIds.ResigningPopup)));
        }
    }

    /// <summary>
    /// Presses all buttons that have not been pressed before, and then gives up the match or closes whatever else is
    /// open.
    /// </summary>
    void ReachMenu(string when)
    {
        // The first matching branch decides on the input: keys outside the match or in the
        // settings, then an untried button, then forfeiting, then keys again. Every third key is
        // Enter (i = 2, 5, 8), for whatever does not react to Escape.
        for (var i = 0; !MainMenu.IsFree; i++)
        {
            // The message names the situation, the state and the open panels, which is where to
            // look when the player is stuck.
            Assert.True(i < Patience, $"{when}: {Place}, {string.Join(" ", Panels.ActivePanels)}");
            if (Panels.PanelIsActive(General_UIPanelIds.GameStatus))
            {
                // This notice stays until the server is back, and then closes by itself.
                server.Faults.Fault = Fault.None;
                game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), hurry: 20);
            }
            // Names serve as keys and have to be unique, so further buttons with the same name are
            // ignored in this pass.
            var buttons = hands.FindButtons().DistinctBy(static found => Describe(found.Button))
                .ToDictionary(static found => Describe(found.Button), static found => found.At);
            // The settings work in the same way everywhere.
            if (!Place.StartsWith("CardGame") || Panels.PanelIsActive(Hub_UIPanelIds.SettingsPopup))
                hands.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            else if (buttons.Keys.FirstOrDefault(pressed.Add) is { } news)
                hands.Tap(buttons[news]);
            else if (buttons.TryGetValue(LocManager.GetTextViaLocHashID(LocIDs.PauseMenu_Forfeit), out var farewell))
                hands.Tap(farewell);
            else
                hands.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            Play(1);
        }
        // The menu can be reached with the fault still on, and the next match could then not start
        // normally.
        server.Faults.Fault = Fault.None;
    }

    /// <summary>
    /// Prefers the visible text. Icons have none, so the object's name and screen position tell
    /// them apart.
    /// </summary>
    static string Describe(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text
        : $"{button.Object.Name} at {Hands.MiddleOf(button.Object)}";

    void Play(double seconds)
    {
        // The number of frames depends on the game's clock. Sleeping a millisecond after each lets
        // the server's answers arrive between frames.
        for (var end = game.World.Clock.Now + seconds; game.World.Clock.Now < end; Thread.Sleep(1))
            game.World.Step(0.05f);
    }
}
