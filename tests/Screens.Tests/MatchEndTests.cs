using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.Before;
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

/// <summary>Tests how turns and matches end, both on the screen and in the player's statistics.</summary>
public sealed class MatchEndTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly PlayerInput input;

    public MatchEndTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        input = new PlayerInput(game.World);
        game.EnterMenuWithDeck();
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static UserCoreData PlayerRecord => ServerService.User.UserPlayerData.userCoreData;

    static ConnectionProblem? CurrentProblem =>
        GameplayService.Instance!.Object.GetInChildren<ConnectionMonitor>()?.Problem;

    static PanelID[] PreMatchPanels =>
        [CardGame_UIPanelIds.PreBattle, CardGame_UIPanelIds.StartingPlayer, CardGame_UIPanelIds.HandSelection];

    static string GameStatePath => GameFSM.FSM.CurrentStatePath;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_ranked_match_counts_for_both_players_and_leads_to_the_menu()
    {
        var opponent = StartRankedMatch();
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results");
        Assert.True(game.World.Audio.IsPlaying("Music_WinSequence"));
        PlayFastUntil(() => GameStatePath == "Hub.MainMenu" && opponent.HasOpponentLeft);
        var opponentRecord = game.Wait(Task.Run(opponent.ReportResultAsync));
        Assert.Equal((1, 1), (PlayerRecord.playerStatsData.gamesPlayed, PlayerRecord.playerStatsData.gamesWon));
        Assert.Equal((1, 0), (opponentRecord.playerStatsData.gamesPlayed, opponentRecord.playerStatsData.gamesWon));
        Assert.True(PlayerRecord.playerRankData.currentRank > 0 && opponentRecord.playerRankData.currentRank == 0);
    }

    [Theory]
    [InlineData(nameof(CardGame_UIPanelIds.PreBattle), true)]
    [InlineData(nameof(CardGame_UIPanelIds.StartingPlayer), false)]
    [InlineData(nameof(CardGame_UIPanelIds.HandSelection), true)]
    public void A_player_wins_if_the_opponent_leaves_or_gives_up_before_the_first_turn(string screen, bool givesUp)
    {
        var opponent = StartRankedMatch(screen: screen);
        if (givesUp)
            opponent.GiveUp();
        else
            opponent.Client.LeaveRoom();
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results");
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_QuestResults");
        Assert.DoesNotContain(Panels.ActivePanels, static id => PreMatchPanels.Contains(id));
        PlayFastUntil(static () => GameStatePath == "Hub.MainMenu");
        var opponentRecord = game.Wait(Task.Run(opponent.ReportResultAsync));
        Assert.Equal((1, 1), (PlayerRecord.playerStatsData.gamesPlayed, PlayerRecord.playerStatsData.gamesWon));
        Assert.Equal((1, 0), (opponentRecord.playerStatsData.gamesPlayed, opponentRecord.playerStatsData.gamesWon));
    }

    [Fact]
    public void A_player_who_gives_up_before_the_first_turn_loses()
    {
        StartComputerMatch(static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection));
        GiveUp();
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results");
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);
        input.WaitOneFrame(1);
        PlayFastUntil(static () => MainMenu.IsUncovered);
    }

    [Fact]
    public void A_message_explains_that_the_opponent_lost_the_connection()
    {
        // The opponent's sign-in blocks the thread of the game, so the proxy must run on another one.
        using var proxy = game.Wait(Task.Run(() => new UnreliableProxy(server.Address)));
        var opponent = StartRankedMatch(proxy.Address);
        proxy.Disconnect();
        // The server takes some real time to notice the lost connection. The game runs slowly, so that the match does
        // not start before that.
        game.PlayUntil(static () => CurrentProblem == ConnectionProblem.Opponent, speed: 0.2f);
        proxy.Reconnect();
        game.PlayUntil(static () => CurrentProblem == ConnectionProblem.None, speed: 0.2f);
        opponent.Client.LeaveRoom();
        PlayFastUntil(static () => IsMessageShown(LocIDs.Popup_OpponentLost_Body));
    }

    /// <summary>The game cannot report the end of the match, so the server decides on the result later.</summary>
    [Fact]
    public void A_result_that_arrives_late_after_a_lost_connection_is_shown_once()
    {
        var opponent = StartRankedMatch();
        opponent.GivesUpInFirstTurn = false;
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        game.PlayUntil(static () => GameplayService.gameState.turn > 0);
        (server.Faults.AffectedCall, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.Unreachable);
        Service.Get<NetworkingService>().OnTimeout!();
        game.PlayUntil(static () => IsMessageShown(LocIDs.Popup_LineLost_Body));
        PlayFastUntil(static () => IsMessageShown(LocIDs.Popup_LineLostMatch_Body));
        Assert.Equal((1, 0), (PlayerRecord.playerStatsData.gamesPlayed, PlayerRecord.playerStatsData.gamesWon));

        // The result is not shown again after the next start of the game.
        Panels.GetPanel<PNL_AppInterruptionsPopup>().UI_YesButton();
        server.Faults.Fault = Fault.None;
        FSM_Hub.menuOpenedThisSession = false;
        FSM_Hub.FSM.ChangeState("MainMenu");
        PlayFastUntil(static () => FSM_Hub.menuOpenedThisSession && FSM_Hub.MenuIsReady);
        // A message would open a little later than the menu.
        input.WaitOneFrame(5);
        Assert.False(IsMessageShown(LocIDs.Popup_GameDisconnect_Body));
    }

    /// <summary>The match ends while the screen still shows the last attack.</summary>
    [Fact]
    public void A_player_whose_last_attack_defeats_his_own_hero_loses()
    {
        const int weaponCardId = 124, fighterCardId = 10;
        StartComputerMatch();
        var localPlayer = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => localPlayer.isActivePlayer && GameplayService.steps.IsIdle, speed: 5);
        foreach (var copy in MatchFixture.StateCopies)
            copy.GetPlayer(localPlayer.photonID)!.life.baseValue = 2;
        var weapon = MatchFixture.AddCard(localPlayer, weaponCardId, GameZonesEnum.Weapon, 100_000 + weaponCardId);
        var fighter = MatchFixture.AddCard(
            GameplayService.gameState.currentOpponent!, fighterCardId, GameZonesEnum.Board, 100_000 + fighterCardId);
        GameplayService.ActionQueue.QueueAction(new(AttackWithDelay()));
        Panels.GetPanel<PNL_GameplayUI>().UI_EndTurnButton();
        PlayFastUntil(static () => GameStatePath == "CardGame.PostBattle_Results"
            && PlayerRecord.playerStatsData.gamesPlayed == 1);
        Assert.Equal((false, 0), (GameNetworkClient.Instance!.localPlayerWon, PlayerRecord.playerStatsData.gamesWon));

        IEnumerator AttackWithDelay()
        {
            var attack = ((Player)localPlayer.player).SendFightCreatureMessage(weapon, fighter);
            yield return Wait.Seconds(1);
            attack.Apply();
        }
    }

    /// <summary>
    /// The referee's clock starts before the player's, while the player still sees the opponent's actions.
    /// </summary>
    [Fact]
    public void A_turn_ends_when_the_time_on_the_players_clock_is_over()
    {
        StartComputerMatch();
        var match = GameplayService.gameState;
        game.PlayUntil(() => match.currentPlayer!.isActivePlayer, speed: 5);
        var turn = match.turn;
        MasterServerManager.Instance!.RequestEndTurn();
        input.WaitOneFrame(60);
        Assert.Equal(turn, match.turn);
        input.WaitOneFrame(20);
        Assert.NotEqual(turn, match.turn);
    }

    /// <summary>The player is away during the whole match, or does nothing after giving up.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_results_stay_until_the_player_does_something(bool isAwayDuringMatch)
    {
        StartComputerMatch();
        if (!isAwayDuringMatch)
        {
            input.Press(Key.Space);
            GiveUp();
        }
        var results = Panels.GetPanel<PNL_PostBattle_ResultsPopup>();
        game.PlayUntil(() => GameStatePath == "CardGame.PostBattle_Results"
            && results.endOfRoundInfo.fetchComplete, speed: 10);
        for (var end = game.World.Clock.Now + 60; game.World.Clock.Now < end;)
            game.World.RunFrame(0.1f);
        Assert.Equal("CardGame.PostBattle_Results", GameStatePath);

        if (isAwayDuringMatch)
        {
            // The first key only shows that the player is back. It does not close the results.
            input.Press(Key.Enter);
            input.WaitOneFrame(2);
            Assert.Equal("CardGame.PostBattle_Results", GameStatePath);
        }
        input.Press(Key.Enter);
        input.WaitOneFrame(1);
        Assert.Equal("CardGame.PostBattle_QuestResults", GameStatePath);
    }

    static bool IsMessageShown(int textId) => Panels.PanelIsActive(General_UIPanelIds.AppInterruptions)
        && Panels.GetPanel(General_UIPanelIds.AppInterruptions).Object.GetAllInChildren<UILocLabelTextMesh>()
            .Any(label => label.AssignedLocID == textId);

    static void GiveUp()
    {
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        GameNetworkClient.Instance!.RaiseNetworkEvent(
            null, NetworkProtocol.ServerPlayerResign, ReceiverGroup.MasterClient, message.SeralizeData());
    }

    void StartComputerMatch(Func<bool>? continueUntil = null)
    {
        game.UseGameContext();
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        // Until the match opens, GameplayService.gameState may still belong to an earlier match.
        game.PlayUntil(static () => GameStatePath == "CardGame.Gameplay", speed: 10);
        game.PlayUntil(continueUntil ?? (static () => GameplayService.gameState.gameStarted), speed: 10);
    }

    /// <summary>Starts a ranked match, and continues to one of the screens before the first turn.</summary>
    /// <param name="opponentAddress">The address of a proxy between the opponent and the server.</param>
    RemotePlayer StartRankedMatch(string? opponentAddress = null,
        string screen = nameof(CardGame_UIPanelIds.HandSelection))
    {
        game.UseGameContext();
        var opponent = new RemotePlayer(opponentAddress ?? server.Address);
        var matchmaking = Service.Get<MatchmakingService>();
        // No computer opponent may join, even if the other player takes long to find the room.
        matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData =
                [new() { ccu = -1, timeToExpand = int.MaxValue, timeToAI = int.MaxValue }],
        };
        matchmaking.JoinRandomMatch(GameModeType.Ranked);
        // The game runs at normal speed here. Otherwise the screens would appear before the server's answers.
        game.PlayUntil(static () =>
            GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer));
        PlayFastUntil(() => Panels.PanelIsActive(screen));
        return opponent;
    }

    void PlayFastUntil(Func<bool> isDone) => game.PlayUntil(isDone, speed: 5);
}
