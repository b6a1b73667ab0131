using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;

namespace Korvu.Screens.Tests;

/// <summary>
/// Tests that a player always returns from a match to the menu, whatever buttons are pressed, the server answers, or
/// happens to the connection.
/// </summary>
public sealed class MatchExitTests : IDisposable
{
    const int MaximumSteps = 150;

    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;
    readonly HashSet<string> pressedButtons = [];

    public MatchExitTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        input = new PlayerInput(game.World);
        game.EnterMenu();
        // The game runs much faster than real time, so answers must not be delayed for long.
        server.Faults.MaximumDelay = TimeSpan.FromMilliseconds(30);
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static string GameStatePath => GameFSM.FSM.CurrentStatePath;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_match_ends_in_the_menu_whatever_the_player_presses()
    {
        game.UseGameContext();
        foreach (var fault in (Fault[])[Fault.Slow, Fault.Refused, Fault.Unreachable, Fault.InvalidAnswer])
        {
            Panels.GetPanel<PNL_MainMenu>().FindMatch();
            game.PlayUntil(static () => GameStatePath.StartsWith("CardGame"), speed: 5);
            server.Faults.Fault = fault;
            ReturnToMenu($"{fault}");
        }
        Assert.True(pressedButtons.Count >= 12, string.Join("\n", pressedButtons));
    }

    [Fact]
    public void A_lost_connection_always_leads_back_to_the_menu()
    {
        game.UseGameContext();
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
                if (name == "a turn" && Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection))
                    input.Press(Key.Enter);
                return isReached();
            }, speed: 5);
            Service.Get<NetworkingService>().OnTimeout!();
            ReturnToMenu(name);
        }
    }

    [Fact]
    public void Closing_the_window_during_a_match_asks_before_the_match_is_lost()
    {
        game.UseGameContext();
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
        // The second attempt closes the game without a question.
        game.World.Close();
        game.World.Close();
        Assert.True(game.World.QuitRequested);

        void CloseAndCancel()
        {
            game.World.Close();
            input.Wait(1);
            Assert.True(Panels.PanelIsActive(CardGame_UIPanelIds.ResigningPopup));
            input.Press(Key.Escape);
            input.Wait(1);
            Assert.Equal((false, false),
                (game.World.QuitRequested, Panels.PanelIsActive(CardGame_UIPanelIds.ResigningPopup)));
        }
    }

    /// <summary>
    /// Presses each button that was not pressed before. Then gives up the match and closes everything until the menu is
    /// reached.
    /// </summary>
    void ReturnToMenu(string situation)
    {
        for (var i = 0; !MainMenu.IsUncovered; i++)
        {
            Assert.True(i < MaximumSteps, $"{situation}: {GameStatePath}, {string.Join(" ", Panels.ActivePanels)}");
            if (Panels.PanelIsActive(General_UIPanelIds.GameStatus))
            {
                // This message closes by itself when the server is reachable again.
                server.Faults.Fault = Fault.None;
                game.PlayUntil(static () => !Panels.PanelIsActive(General_UIPanelIds.GameStatus), speed: 20);
            }
            var buttons = input.FindButtons().DistinctBy(static found => Describe(found.Button))
                .ToDictionary(static found => Describe(found.Button), static found => found.At);
            // The settings are the same everywhere, so their buttons are not tested here.
            if (!GameStatePath.StartsWith("CardGame") || Panels.PanelIsActive(Hub_UIPanelIds.SettingsPopup))
                input.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            else if (buttons.Keys.FirstOrDefault(pressedButtons.Add) is { } newButton)
                input.Tap(buttons[newButton]);
            else if (buttons.TryGetValue(
                LocManager.GetTextViaLocHashID(LocIDs.PauseMenu_Forfeit), out var forfeitButton))
                input.Tap(forfeitButton);
            else
                input.Press(i % 3 == 2 ? Key.Enter : Key.Escape);
            StepFor(1);
        }
        server.Faults.Fault = Fault.None;
    }

    static string Describe(Button button) =>
        button.Object.GetInChildren<Engine.Text.TextMesh>()?.Text is { Length: > 0 } text ? text
        : $"{button.Object.Name} at {PlayerInput.GetCenter(button.Object)}";

    void StepFor(double seconds)
    {
        for (var end = game.World.Clock.Now + seconds; game.World.Clock.Now < end; Thread.Sleep(1))
            game.World.Step(0.05f);
    }
}
