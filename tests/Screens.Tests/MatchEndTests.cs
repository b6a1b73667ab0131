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

/// <summary>How turns and matches end, as the player sees it and as the server counts it.</summary>
public sealed class MatchEndTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;
    readonly Hands hands;

    public MatchEndTests()
    {
        game = new HeadlessGame(server, hasCreature: true);
        hands = new Hands(game.World);
        game.EnterMenu();
    }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static UserCoreData Record => ServerService.User.UserPlayerData.userCoreData;

    static ConnectionProblem? LostConnection => GameplayService.Instance!.Object.GetInChildren<ConnectionMonitor>()?.Problem;

    static PanelID[] BeforeTheMatch =>
        [CardGame_UIPanelIds.PreBattle, CardGame_UIPanelIds.StartingPlayer, CardGame_UIPanelIds.HandSelection];

    static string Place => GameFSM.FSM.CurrentStatePath;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_ranked_match_counts_for_both_players_and_leads_to_the_menu()
    {
        var rival = MeetRival();
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        PlayUntil(static () => Place == "CardGame.PostBattle_Results");
        Assert.True(game.World.Audio.IsPlaying("Music_WinSequence"));
        PlayUntil(() => Place == "Hub.MainMenu" && rival.IsAlone);
        var other = game.Play(Task.Run(rival.ReportAsync));
        Assert.Equal((1, 1), (Record.playerStatsData.gamesPlayed, Record.playerStatsData.gamesWon));
        Assert.Equal((1, 0), (other.playerStatsData.gamesPlayed, other.playerStatsData.gamesWon));
        Assert.True(Record.playerRankData.currentRank > 0 && other.playerRankData.currentRank == 0);
    }

    [Theory]
    [InlineData(nameof(CardGame_UIPanelIds.PreBattle), true)]
    [InlineData(nameof(CardGame_UIPanelIds.StartingPlayer), false)]
    [InlineData(nameof(CardGame_UIPanelIds.HandSelection), true)]
    public void A_player_wins_if_the_opponent_leaves_or_gives_up_before_the_first_turn(string screen, bool isGivenUp)
    {
        var rival = MeetRival(screen: screen);
        if (isGivenUp)
            rival.GiveUp();
        else
            rival.Client.LeaveRoom();
        PlayUntil(static () => Place == "CardGame.PostBattle_Results");
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
        PlayUntil(static () => Place == "CardGame.PostBattle_QuestResults");
        Assert.DoesNotContain(Panels.ActivePanels, static id => BeforeTheMatch.Contains(id));
        PlayUntil(static () => Place == "Hub.MainMenu");
        var other = game.Play(Task.Run(rival.ReportAsync));
        Assert.Equal((1, 1), (Record.playerStatsData.gamesPlayed, Record.playerStatsData.gamesWon));
        Assert.Equal((1, 0), (other.playerStatsData.gamesPlayed, other.playerStatsData.gamesWon));
    }

    [Fact]
    public void A_player_who_gives_up_before_the_first_turn_loses()
    {
        MeetComputer(static () => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection));
        GiveUp();
        PlayUntil(static () => Place == "CardGame.PostBattle_Results");
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);
        hands.Rest(1);
        PlayUntil(static () => MainMenu.IsFree);
    }

    [Fact]
    public void A_lost_connection_of_the_opponent_is_named_as_the_reason()
    {
        // On another thread, because the game's thread blocks while the rival signs in.
        using var proxy = game.Play(Task.Run(() => new UnreliableProxy(server.Address)));
        var rival = MeetRival(proxy.Address);
        proxy.Disconnect();
        // Connections work in real time. The match must not begin meanwhile.
        game.PlayUntil(static () => LostConnection == ConnectionProblem.Opponent, hurry: 0.2f);
        proxy.Reconnect();
        game.PlayUntil(static () => LostConnection == ConnectionProblem.None, hurry: 0.2f);
        rival.Client.LeaveRoom();
        PlayUntil(static () => IsMessageShown(LocIDs.Popup_OpponentLost_Body));
    }

    /// <summary>The server answers the report of the match no more, and decides a little later.</summary>
    [Fact]
    public void The_verdict_is_shown_once_when_it_arrives_after_a_lost_connection()
    {
        var rival = MeetRival();
        rival.GivesUp = false;
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        game.PlayUntil(static () => GameplayService.gameState.turn > 0);
        (server.Faults.Call, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.Unreachable);
        Service.Get<NetworkingService>().OnTimeout!();
        game.PlayUntil(static () => IsMessageShown(LocIDs.Popup_LineLost_Body));
        PlayUntil(static () => IsMessageShown(LocIDs.Popup_LineLostMatch_Body));
        Assert.Equal((1, 0), (Record.playerStatsData.gamesPlayed, Record.playerStatsData.gamesWon));

        // The next start of the game does not report it again.
        Panels.GetPanel<PNL_AppInterruptionsPopup>().UI_YesButton();
        server.Faults.Fault = Fault.None;
        FSM_Hub.menuOpenedThisSession = false;
        FSM_Hub.FSM.ChangeState("MainMenu");
        PlayUntil(static () => FSM_Hub.menuOpenedThisSession && FSM_Hub.MenuIsReady);
        Assert.False(IsMessageShown(LocIDs.Popup_GameDisconnect_Body));
    }

    /// <summary>The last action is still being shown when the match ends.</summary>
    [Fact]
    public void A_player_whose_last_attack_defeats_his_own_hero_loses()
    {
        const int stick = 124, lollop = 10;
        MeetComputer();
        var own = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => own.isActivePlayer && GameplayService.steps.IsIdle, hurry: 5);
        foreach (var copy in MatchTable.Copies)
            copy.GetPlayer(own.photonID)!.life.baseValue = 2;
        var weapon = AddCard(own, stick, GameZonesEnum.Weapon);
        var fighter = AddCard(GameplayService.gameState.currentOpponent!, lollop, GameZonesEnum.Board);
        GameplayService.ActionQueue.QueueAction(new(Strike()));
        Panels.GetPanel<PNL_GameplayUI>().UI_EndTurnButton();
        PlayUntil(static () => Place == "CardGame.PostBattle_Results" && Record.playerStatsData.gamesPlayed == 1);
        Assert.Equal((false, 0), (GameNetworkClient.Instance!.localPlayerWon, Record.playerStatsData.gamesWon));

        IEnumerator Strike()
        {
            var blow = ((Player)own.player).SendFightCreatureMessage(weapon, fighter);
            yield return Wait.Seconds(1);
            blow.Apply();
        }
    }

    /// <summary>The referee's time already runs while the player watches the opponent's actions.</summary>
    [Fact]
    public void A_turn_ends_when_the_players_own_clock_has_run_out()
    {
        MeetComputer();
        var match = GameplayService.gameState;
        game.PlayUntil(() => match.currentPlayer!.isActivePlayer, hurry: 5);
        var turn = match.turn;
        MasterServerManager.Instance!.RequestEndTurn();
        hands.Rest(60);
        Assert.Equal(turn, match.turn);
        hands.Rest(20);
        Assert.NotEqual(turn, match.turn);
    }

    /// <summary>For a player who was away, and for one who has lost and done nothing since.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_results_stay_until_an_absent_player_returns(bool isAway)
    {
        MeetComputer();
        if (!isAway)
        {
            hands.Press(Key.Space);
            GiveUp();
        }
        var results = Panels.GetPanel<PNL_PostBattle_ResultsPopup>();
        game.PlayUntil(() => Place == "CardGame.PostBattle_Results" && results.endOfRoundInfo.fetchComplete, hurry: 10);
        for (var end = game.World.Clock.Now + 60; game.World.Clock.Now < end;)
            game.World.Step(0.1f);
        Assert.Equal("CardGame.PostBattle_Results", Place);

        // The key that wakes the screen does not close the results.
        hands.Press(Key.Enter);
        hands.Rest(2);
        Assert.Equal("CardGame.PostBattle_Results", Place);
        hands.Press(Key.Enter);
        hands.Rest(1);
        Assert.Equal("CardGame.PostBattle_QuestResults", Place);
    }

    static bool IsMessageShown(int text) => Panels.PanelIsActive(General_UIPanelIds.AppInterruptions)
        && Panels.GetPanel(General_UIPanelIds.AppInterruptions).Object.AllInChildren<UILocLabelTextMesh>()
            .Any(label => label.AssignedLocID == text);

    /// <summary>Adds a card to both copies of the match.</summary>
    static RuntimeCard AddCard(PlayerInfo player, int id, GameZonesEnum zone)
    {
        return Array.ConvertAll(MatchTable.Copies, Give)[^1];

        RuntimeCard Give(GameState copy)
        {
            var owner = copy.GetPlayer(player.photonID)!;
            var card = PracticeMatch.CreateCard(copy, owner, id, 100_000 + id);
            owner.namedZones[zone].AddCard(card);
            return card;
        }
    }

    static void GiveUp()
    {
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        GameNetworkClient.Instance!.RaiseNetworkEvent(
            null, NetworkProtocol.ServerPlayerResign, ReceiverGroup.MasterClient, message.SeralizeData());
    }

    void MeetComputer(Func<bool>? isReached = null)
    {
        game.EnterFrame();
        Panels.GetPanel<PNL_MainMenu>().UI_SelectNewGameMode(GameModeType.Practice);
        Panels.GetPanel<PNL_MainMenu>().FindMatch();
        // Until then the state is that of an earlier match.
        game.PlayUntil(static () => Place == "CardGame.Gameplay", hurry: 10);
        game.PlayUntil(isReached ?? (static () => GameplayService.gameState.gameStarted), hurry: 10);
    }

    /// <summary>Finds a ranked match, and plays on to one of the screens before the first turn.</summary>
    /// <param name="line">The address at which the rival finds the server.</param>
    Rival MeetRival(string? line = null, string screen = nameof(CardGame_UIPanelIds.HandSelection))
    {
        game.EnterFrame();
        var rival = new Rival(line ?? server.Address);
        var matchmaking = Service.Get<MatchmakingService>();
        // The rival may need long to find the room, and no computer may take his place.
        matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData =
                [new() { ccu = -1, timeToExpand = int.MaxValue, timeToAI = int.MaxValue }],
        };
        matchmaking.JoinRandomMatch(GameModeType.Ranked);
        // At a higher speed the screens would come before the server's answers.
        game.PlayUntil(static () =>
            GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer));
        PlayUntil(() => Panels.PanelIsActive(screen));
        return rival;
    }

    void PlayUntil(Func<bool> isTrue) => game.PlayUntil(isTrue, hurry: 5);
}
