/*
 * Plays matches to their end in a headless game with a temporary server and checks who wins, what
 * is counted and how long the results stay. The constructor brings a player who already has a
 * Korvu to the main menu. From there StartComputerMatch opens a practice match and
 * StartRankedMatch one against a RemotePlayer, each running until a given point. Tests then give
 * up, cut connections or send input, and read the outcome from the state path, the panels and the
 * player's progress.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.PreBattle;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Results;
using Korvu.Game.Screens.Status;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.Battle;
using Korvu.Game.Tests.UI;
using Korvu.Realtime;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Screens.Tests;

public sealed class MatchEndTests : IDisposable
{
    readonly TemporaryServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;

    public MatchEndTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        input = new PlayerInput(game.World);
        game.WaitForMainMenu();
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static UserCoreData PlayerProgress => ServerService.User.UserPlayerData.userCoreData;

    /// <summary>
    /// Null if no ConnectionMonitor is found, which equals neither Opponent nor None, so a wait for
    /// one of them goes on. It needs a running GameplayService.
    /// </summary>
    static ConnectionProblem? CurrentConnectionProblem =>
        GameplayService.Instance!.Object.GetInChildren<ConnectionMonitor>()?.Problem;

    static PanelID[] PreMatchPanelIds =>
        [CardGame_UIPanelIds.PreBattle, CardGame_UIPanelIds.StartingPlayer, CardGame_UIPanelIds.HandSelection];

    static string GameStatePath => GameFSM.FSM.CurrentStatePath;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_ranked_match_counts_for_both_players()
    {
        var opponent = StartRankedMatch();
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        // The opponent, a RemotePlayer, gives up by itself in the first turn.
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results");
        Assert.True(game.World.Audio.IsPlaying("Music_WinSequence"));
        // Also waits until the opponent has seen the player leave, because the opponent's own
        // result is reported next.
        PlayFastUntil(() => GameStatePath == "Hub.MainMenu" && opponent.HasSeenPlayerLeave);
        // Task.Run moves the call to the thread pool, so its continuations don't depend on the
        // game's synchronization context.
        var opponentProgress = game.Wait(Task.Run(opponent.ReportResultAsync));
        // The pairs are games played and games won: (1, 1) for the winner and (1, 0) for the
        // loser.
        Assert.Equal((1, 1), (PlayerProgress.playerStatsData.gamesPlayed, PlayerProgress.playerStatsData.gamesWon));
        Assert.Equal((1, 0),
            (opponentProgress.playerStatsData.gamesPlayed, opponentProgress.playerStatsData.gamesWon));
        Assert.True(PlayerProgress.playerRankData.currentRank > 0 && opponentProgress.playerRankData.currentRank == 0);
    }

    /// <summary>
    /// Attribute arguments must be constants, so the panels are passed by name. The cases cover
    /// each panel before the first turn.
    /// </summary>
    [Theory]
    [InlineData(nameof(CardGame_UIPanelIds.PreBattle), true)]
    [InlineData(nameof(CardGame_UIPanelIds.StartingPlayer), false)]
    [InlineData(nameof(CardGame_UIPanelIds.HandSelection), true)]
    public void A_player_wins_if_the_opponent_leaves_or_gives_up_before_the_first_turn(string panelName, bool givesUp)
    {
        var opponent = StartRankedMatch(continueUntilPanel: panelName);
        if (givesUp)
            opponent.GiveUp();
        else
            opponent.Client.LeaveRoom();
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results");
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_QuestResults");
        // The match ended while one of these panels was open, so this checks that none is left
        // over the results.
        Assert.DoesNotContain(Panels.ActivePanels, static id => PreMatchPanelIds.Contains(id));
        PlayFastUntil(static () => GameStatePath == "Hub.MainMenu");
        var opponentProgress = game.Wait(Task.Run(opponent.ReportResultAsync));
        Assert.Equal((1, 1), (PlayerProgress.playerStatsData.gamesPlayed, PlayerProgress.playerStatsData.gamesWon));
        Assert.Equal((1, 0),
            (opponentProgress.playerStatsData.gamesPlayed, opponentProgress.playerStatsData.gamesWon));
    }

    [Fact]
    public void A_player_who_gives_up_before_the_first_turn_loses()
    {
        // Stops at the hand selection instead of waiting for the default condition, the started
        // match.
        StartComputerMatch(static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection));
        GiveUp();
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results");
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);
        // The results of a defeat stay until a key is pressed, so without this the menu would not
        // be reached.
        input.Press(Key.Space);
        PlayFastUntil(static () => MainMenu.IsOpenAndUncovered);
    }

    [Fact]
    public void An_opponent_who_leaves_soon_after_losing_the_connection_is_reported_as_disconnected()
    {
        // Only the opponent connects through the proxy, so blocking it cuts off the opponent while
        // the player stays online.
        using var proxy = new UnreliableProxy(server.Address);
        var opponent = StartRankedMatch(proxy.Address);
        proxy.BlockConnections();
        // The game runs slowly, so that the server notices the lost connection before the match starts.
        game.PlayUntil(static () => CurrentConnectionProblem == ConnectionProblem.Opponent, speed: 0.2f);
        // The connection must be back before the opponent leaves, so that the server receives the
        // departure as a deliberate one. The message still has to name the lost connection.
        proxy.AllowConnections();
        game.PlayUntil(static () => CurrentConnectionProblem == ConnectionProblem.None, speed: 0.2f);
        opponent.Client.LeaveRoom();
        PlayFastUntil(static () => IsMessageShown(LocIDs.Popup_OpponentConnectionLost_Body));
    }

    [Fact]
    public void A_result_that_arrives_late_after_a_lost_connection_is_shown_once()
    {
        var opponent = StartRankedMatch();
        // Otherwise the opponent would give up in the first turn and end the match before the
        // connection is lost.
        opponent.GivesUpInFirstTurn = false;
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        game.PlayUntil(static () => GameplayService.gameState.turn > 0);
        // From here on, every EndMatchResults call gets lost, so the game must ask the server for the result later.
        (server.Faults.AffectedCallName, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.CallLost);
        // Invokes the timeout handler directly, which stands for a lost connection without a real
        // wait.
        Service.Get<NetworkingService>().OnTimeout!();
        // The result is unknown at first; the defeat follows once the game has learned it from the
        // server.
        game.PlayUntil(static () => IsMessageShown(LocIDs.Popup_ConnectionLostResultUnknown_Body));
        PlayFastUntil(static () => IsMessageShown(LocIDs.Popup_ConnectionLostDefeat_Body));
        Assert.Equal((1, 0), (PlayerProgress.playerStatsData.gamesPlayed, PlayerProgress.playerStatsData.gamesWon));

        Panels.GetPanel<PNL_AppInterruptionsPopup>().UI_YesButton();
        server.Faults.Fault = Fault.None;
        // Opens the menu as after a new start of the game.
        FSM_Hub.menuOpenedThisSession = false;
        FSM_Hub.FSM.ChangeState("MainMenu");
        PlayFastUntil(static () => FSM_Hub.menuOpenedThisSession && FSM_Hub.MenuIsReady);
        // A menu that reported the defeat again would show Popup_GameDisconnect_Body within a few seconds.
        input.WaitSeconds(5);
        Assert.False(IsMessageShown(LocIDs.Popup_GameDisconnect_Body));
    }

    [Fact]
    public void A_player_who_dies_while_attacking_loses_even_if_the_attack_is_still_being_shown()
    {
        const int weaponCardId = 124, fighterCardId = 10;
        StartComputerMatch();
        // currentPlayer is the player at this device, also during the opponent's turn;
        // isActivePlayer tells whose turn it is.
        var localPlayer = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => localPlayer.isActivePlayer && GameplayService.steps.IsIdle, speed: 5);
        // The match state exists in several copies, so the life is lowered in each to keep them in
        // agreement. At 2, the fighter's answer to the attack is enough to kill the player.
        foreach (var copy in MatchFixture.StateCopies)
            copy.GetPlayer(localPlayer.photonID)!.life.baseValue = 2;
        var weapon = MatchFixture.AddCard(
            localPlayer, weaponCardId, GameZonesEnum.Weapon, instanceId: 100_000 + weaponCardId);
        var fighter = MatchFixture.AddCard(
            GameplayService.gameState.currentOpponent!, fighterCardId, GameZonesEnum.Board,
            instanceId: 100_000 + fighterCardId);
        // Queued before the turn is ended, so the button is pressed while the attack is still
        // running.
        GameplayService.ActionQueue.QueueAction(new(AttackWithDelay()));
        Panels.GetPanel<PNL_GameplayUI>().UI_EndTurnButton();
        // Waits for the count as well as the screen, as the two need not change in the same frame.
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results"
            && PlayerProgress.playerStatsData.gamesPlayed == 1);
        Assert.Equal((false, 0),
            (GameNetworkClient.Instance!.localPlayerWon, PlayerProgress.playerStatsData.gamesWon));

        IEnumerator AttackWithDelay()
        {
            // The attack is sent at once but applied here a second later, which leaves time for
            // the match to end in between.
            var attack = ((Player)localPlayer.player).SendFightCreatureMessage(weapon, fighter);
            yield return Wait.Seconds(1);
            attack.Apply();
        }
    }

    [Fact]
    public void A_turn_that_the_referee_wants_to_end_lasts_until_the_players_own_clock_runs_out()
    {
        StartComputerMatch();
        var match = GameplayService.gameState;
        game.PlayUntil(() => match.currentPlayer!.isActivePlayer, speed: 5);
        var turnNumber = match.turn;
        MasterServerManager.Instance!.RequestEndTurn();
        // The player's own clock runs for 75 seconds.
        input.WaitSeconds(60);
        Assert.Equal(turnNumber, match.turn);
        // After 60 seconds the 75 of the clock have not passed, so the turn must be the same.
        // These 20 make it 80, so it must have ended.
        input.WaitSeconds(20);
        Assert.NotEqual(turnNumber, match.turn);
    }

    [Fact]
    public void The_results_of_a_defeat_stay_until_the_player_presses_a_key()
    {
        StartComputerMatch();
        GiveUp();
        // Returns only if the results are still open after a minute, so the key press below is
        // what closes them.
        WaitForResultsAndOneMinuteMore();
        input.Press(Key.Enter);
        input.WaitSeconds(1);
        Assert.Equal("CardGame.PostBattle_QuestResults", GameStatePath);
    }

    [Fact]
    public void The_first_key_press_of_a_player_who_was_away_does_not_close_the_results()
    {
        // Nobody plays or gives up here, so the match runs until it ends with the player away.
        StartComputerMatch();
        WaitForResultsAndOneMinuteMore();
        // This press only shows that the player is back. Two seconds later the results must still
        // be open, and the second press closes them.
        input.Press(Key.Enter);
        input.WaitSeconds(2);
        Assert.Equal("CardGame.PostBattle_Results", GameStatePath);
        input.Press(Key.Enter);
        input.WaitSeconds(1);
        Assert.Equal("CardGame.PostBattle_QuestResults", GameStatePath);
    }

    /// <summary>
    /// Compares the text's id and not its wording, so the check does not depend on the language.
    /// The popup must be active too, since its labels may keep an earlier text.
    /// </summary>
    static bool IsMessageShown(int textId) => Panels.PanelIsActive(General_UIPanelIds.AppInterruptions)
        && Panels.GetPanel(General_UIPanelIds.AppInterruptions).Object.GetAllInChildren<UILocLabelTextMesh>()
            .Any(label => label.AssignedLocID == textId);

    /// <summary>
    /// Sends the resignation of the local player to the master client as a network event, without
    /// going through a button. It needs a match whose state already has a current player.
    /// </summary>
    static void GiveUp()
    {
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        GameNetworkClient.Instance!.RaiseNetworkEvent(
            null, NetworkProtocol.ServerPlayerResign, ReceiverGroup.MasterClient, message.SeralizeData());
    }

    /// <summary>
    /// Waits until the result data has been fetched, then runs 600 frames of 0.1 seconds, which is
    /// one minute of game time, and checks that the screen has not closed by itself.
    /// </summary>
    void WaitForResultsAndOneMinuteMore()
    {
        var results = Panels.GetPanel<PNL_PostBattle_ResultsPopup>();
        game.PlayUntil(() => GameStatePath == "CardGame.PostBattle_Results"
            && results.endOfRoundInfo.fetchComplete, speed: 10);
        for (var i = 0; i < 600; i++)
            game.World.RunFrame(0.1f);
        Assert.Equal("CardGame.PostBattle_Results", GameStatePath);
    }

    /// <summary>
    /// Starts a practice match from the main menu and runs it until the given condition holds or,
    /// without one, until the match has started.
    /// </summary>
    void StartComputerMatch(Func<bool>? continueUntil = null)
    {
        game.UseGameSynchronizationContext();
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        // Until the match opens, GameplayService.gameState may still belong to an earlier match.
        game.PlayUntil(static () => GameStatePath == "CardGame.Gameplay", speed: 10);
        game.PlayUntil(continueUntil ?? (static () => GameplayService.gameState.gameStarted), speed: 10);
    }

    /// <summary>
    /// Returns the opponent once the given panel is open. The opponent uses the proxy address if
    /// there is one, while the player's own connection is left alone.
    /// </summary>
    RemotePlayer StartRankedMatch(string? proxyAddress = null,
        string continueUntilPanel = nameof(CardGame_UIPanelIds.HandSelection))
    {
        game.UseGameSynchronizationContext();
        var opponent = new RemotePlayer(proxyAddress ?? server.Address);
        var matchmaking = Service.Get<MatchmakingService>();
        // The computer must not replace the opponent, even if the opponent takes long to find the room.
        matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData =
                [new() { ccu = -1, timeToExpand = int.MaxValue, timeToAI = int.MaxValue }],
        };
        matchmaking.JoinRandomMatch(GameModeType.Ranked);
        // At a higher speed, the screens would appear before the server's answers.
        game.PlayUntil(static () =>
            GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer));
        // The match is under way on both sides by now, so the rest of the way to the panel can run
        // faster.
        PlayFastUntil(() => Panels.PanelIsActive(continueUntilPanel));
        return opponent;
    }

    void PlayFastUntil(Func<bool> isDone) => game.PlayUntil(isDone, speed: 5);
}
