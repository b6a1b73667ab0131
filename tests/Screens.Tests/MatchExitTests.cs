/*
 * Plays whole matches in a headless game against a temporary server and checks that trouble during
 * a match does not trap the player. Each test starts in the menu that the constructor has opened,
 * finds a match, plays to a chosen moment and then causes the trouble: a server fault, a lost
 * connection or a closed window. After a fault or a lost connection, TryButtonsAndReturnToMenu
 * works its way out with simulated input, while RunFor advances the game between inputs. The loops
 * reuse one game and one server, so each pass has to end in the menu, without a fault, before the
 * next match is sought.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

public sealed class MatchExitTests : IDisposable
{
    const int MaxPresses = 150;

    readonly TemporaryServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;
    /// <summary>
    /// Kept across the passes of a test: a button pressed during one fault is no longer new during
    /// the next, so later matches try other buttons or forfeit sooner.
    /// </summary>
    readonly HashSet<string> pressedButtonNames = [];

    public MatchExitTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        input = new PlayerInput(game.World);
        // The menu has to be there before its panel is used below.
        game.WaitForMainMenu();
        // The game runs much faster than real time here, so the server may delay its answers only briefly.
        server.Faults.MaxSlowCallDelay = TimeSpan.FromMilliseconds(30);
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static string GameStatePath => GameFSM.FSM.CurrentStatePath;

    public void Dispose()
    {
        // The game was built on the server and goes first, so it does not run on without it.
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_player_can_leave_a_match_during_server_faults()
    {
        game.UseGameSynchronizationContext();
        foreach (var fault in (Fault[])[Fault.Slow, Fault.Forbidden, Fault.CallLost, Fault.WifiLoginPage])
        {
            Panels.GetPanel<PNL_MainMenu>().FindMatch();
            game.PlayUntil(static () => GameStatePath.StartsWith("CardGame"), speed: 5);
            // Set only after the match has begun, so that finding the match still works.
            server.Faults.Fault = fault;
            TryButtonsAndReturnToMenu($"{fault}");
        }
        // Counts the names from all four matches together. Without this check the test would also
        // pass if hardly any button had been found.
        Assert.True(pressedButtonNames.Count >= 12, string.Join("\n", pressedButtonNames));
    }

    [Fact]
    public void A_lost_connection_always_leads_back_to_the_menu()
    {
        game.UseGameSynchronizationContext();
        (string Name, Func<bool> IsReached)[] moments =
        [
            ("the loading screen", static () => GameStatePath == "CardGame.Gameplay"),
            ("the introduction of the players", static () => Panels.PanelIsActive(CardGame_UIPanelIds.PreBattle)),
            ("the starting hand", static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection)),
            ("a turn", static () => GameplayService.gameState.gameStarted),
        ];
        foreach (var (name, isReached) in moments)
        {
            Panels.GetPanel<PNL_MainMenu>().FindMatch();
            game.PlayUntil(() =>
            {
                // The turn starts only after the starting hand is confirmed, so this moment alone
                // needs Enter. The text has to equal the name in the list above.
                if (name == "a turn" && Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection))
                    input.Press(Key.Enter);
                return isReached();
            }, speed: 5);
            // Calls the timeout handler directly instead of waiting for a real timeout.
            Service.Get<NetworkingService>().OnTimeout!();
            TryButtonsAndReturnToMenu(name);
        }
    }

    [Fact]
    public void Closing_the_window_during_a_match_asks_for_confirmation_and_closing_it_again_ends_the_game()
    {
        game.UseGameSynchronizationContext();
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        game.PlayUntil(static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection), speed: 5);
        CloseAndCancel();
        game.PlayUntil(() =>
        {
            if (Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection))
                input.Press(Key.Enter);
            return GameplayService.gameState.gameStarted;
        }, speed: 5);
        CloseAndCancel();
        // The last question was cancelled, so the first call asks again and the second one, with
        // no frame in between, quits.
        game.World.Close();
        game.World.Close();
        Assert.True(game.World.IsQuitRequested);

        void CloseAndCancel()
        {
            game.World.Close();
            // The popup needs some frames to open, and below to close again.
            input.WaitSeconds(1);
            Assert.True(Panels.PanelIsActive(CardGame_UIPanelIds.ResigningPopup));
            input.Press(Key.Escape);
            input.WaitSeconds(1);
            Assert.Equal((false, false),
                (game.World.IsQuitRequested, Panels.PanelIsActive(CardGame_UIPanelIds.ResigningPopup)));
        }
    }

    void TryButtonsAndReturnToMenu(string situation)
    {
        // One input per pass, then one second of game time. New buttons come before the forfeit
        // button, because forfeiting would end the match before they were tried.
        for (var pressCount = 0; !MainMenu.IsOpenAndUncovered; pressCount++)
        {
            Assert.True(pressCount < MaxPresses,
                $"{situation}: {GameStatePath}, {string.Join(" ", Panels.ActivePanels)}");
            if (Panels.PanelIsActive(General_UIPanelIds.GameStatus))
            {
                // The fault has to end first, because the wait below lasts until the notice has
                // gone.
                server.Faults.Fault = Fault.None;
                game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), speed: 20);
            }
            // ToDictionary throws on equal keys, so only the first of several buttons with the
            // same name is kept.
            var buttonPositions = input.FindClickableButtons().DistinctBy(static found => GetButtonName(found.Button))
                .ToDictionary(static found => GetButtonName(found.Button), static found => found.Position);
            // Counts 0 and 1 press Escape, 2 presses Enter, 3 is Escape again. In the next branch,
            // Add returns true only for an unknown name, so the search finds a new button and
            // records it in one step.
            if (!GameStatePath.StartsWith("CardGame") || Panels.PanelIsActive(Hub_UIPanelIds.SettingsPopup))
                input.Press(pressCount % 3 == 2 ? Key.Enter : Key.Escape);
            else if (buttonPositions.Keys.FirstOrDefault(pressedButtonNames.Add) is { } newButtonName)
                input.Tap(buttonPositions[newButtonName]);
            else if (buttonPositions.TryGetValue(
                LocManager.GetTextViaLocHashID(LocIDs.PauseMenu_Forfeit), out var forfeitPosition))
                input.Tap(forfeitPosition);
            else
                input.Press(pressCount % 3 == 2 ? Key.Enter : Key.Escape);
            RunFor(1);
        }
        server.Faults.Fault = Fault.None;
    }

    /// <summary>
    /// The position keeps apart buttons without text whose objects share a name.
    /// </summary>
    static string GetButtonName(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text
        : $"{button.Object.Name} at {PlayerInput.GetScreenCenter(button.Object)}";

    void RunFor(double seconds)
    {
        // The end is measured on the game's clock, while the sleep after each frame gives the
        // server real time to answer.
        for (var endTime = game.World.Clock.Now + seconds; game.World.Clock.Now < endTime; Thread.Sleep(1))
            game.World.RunFrame(0.05f);
    }
}
