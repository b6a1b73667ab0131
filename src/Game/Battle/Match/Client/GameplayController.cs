using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Korvu.Gameplay;

/// <summary>Applies the referee's events to this device's copy of the match, and shows them to the player.</summary>
public partial class GameplayController : Component
{
    const int NoPlayerID = 0;

    const double LastActionTimeoutSeconds = 3;

    /// <summary>Null except between two turns.</summary>
    PlayerInfo? playerOfEndedTurn;

    public PlayerInfo playerInfo => GameplayService.gameState.currentPlayer!;

    public PlayerInfo opponentInfo => GameplayService.gameState.currentOpponent!;

    static GameState State => GameplayService.gameState;

    static MatchSteps Steps => GameplayService.steps;

    static IBattleScreen Screen => GameplayService.Screen;

    static Player[] PlayerComponents =>
        [.. State.players.Values.ToArray().Select(info => info.player).OfType<Player>()];

    public void OnStartGame(StartGameMessage msg)
    {
        State.SetActivePlayer(NoPlayerID);
        OnStartLocalPlayer();
        State.turnDuration = msg.turnDuration;
        State.gameStarted = true;
        var solver = new EffectSolver(State, msg.rngSeed);
        solver.SetTriggers(playerInfo);
        solver.SetTriggers(opponentInfo);
        LoadPlayerStates(msg.player, msg.opponent);
        Screen.SetPlayerData(playerInfo, opponentInfo);
        Screen.OnStartGame(msg.player.viewID, msg.opponent.viewID);
        UpdateOpponentHand();
        foreach (var player in PlayerComponents)
            player.OnStartGame(msg);

        GameplayService.PlayerData.ReportMatchStart();
        if (GameplayService.matchmakingService.MatchType == GameModeType.Ranked)
            GameplayService.PlayerData.StartedRankedGame();
        Screen.UpdateHighlightStates();
    }

    public void OnStartTurn(StartTurnMessage msg)
    {
        var turnStart = StartTurn(msg, State.effectSolver!.ReportedDrawCount);
        if (opponentInfo.player.isHuman)
            GameplayService.ActionQueue.QueueRefereeAction(turnStart);
        else
            StartRoutine(turnStart);
    }

    public void OnEndTurn(EndTurnMessage msg)
    {
        if (!GameplayService.PlayerData.HasCompletedFTUE
            && State.GetPlayer(msg.activePlayer) is { player.isHuman: true })
            GameplayService.PlayerData.RecordCompletedTutorialTurn();
        if (msg.currentPlayerActive || GameplayService.ActionQueue.IsIdle)
            StartRoutine(EndTurn(msg));
        else
            GameplayService.ActionQueue.QueueRefereeAction(EndTurn(msg));
    }

    public void OnEndGame(EndGameMessage msg)
    {
        State.gameStarted = false;
        State.gameEnded = true;
        var localPlayerWon = msg.winnerPlayerIndex == playerInfo.photonID;
        GameNetworkClient.Instance!.localPlayerWon = localPlayerWon;
        CountResultForQuests(localPlayerWon);
        GameplayService.ActionQueue.QueueRefereeAction(EndGame(msg, localPlayerWon));
    }

    /// <summary>Asks the referee to end the turn.</summary>
    /// <param name="player">Currently unused.</param>
    public void StopTurn(PlayerInfo? player)
    {
        playerInfo.isActivePlayer = false;
        GameNetworkClient.Instance!.RaiseNetworkEvent(
            actorID: null, NetworkProtocol.StopTurn, ReceiverGroup.MasterClient, content: null);
    }

    public bool IsPlayerActivePlayer(int id) => (id == playerInfo.photonID ? playerInfo : opponentInfo).isActivePlayer;

    public void LoadPlayerStates(NetPlayerInfo playerState, NetPlayerInfo opponentState)
    {
        State.players[playerState.viewID].LoadPlayerState(playerState);
        State.players[opponentState.viewID].LoadPlayerState(opponentState);
    }

    protected override void Update()
    {
        if (State.gameStarted)
            Steps.AdvanceClock(Time.Delta);
    }

    IEnumerator StartTurn(StartTurnMessage msg, int drawsReportedBeforeTurn)
    {
        playerOfEndedTurn = null;
        State.SetActivePlayer(msg.activePlayer);
        State.turnDuration = msg.turnDuration;
        Steps.Apply(() => ApplyTurnStart(msg, drawsReportedBeforeTurn));
        LoadPlayerStates(msg.player, msg.opponent);
        GameplayService.Instance!.StartTurn(msg);
        UpdateOpponentHand();

        var activePlayer = State.players[msg.activePlayer];
        if (msg.currentPlayerActive)
            Screen.UpdateHighlightStates();
        foreach (var view in GetViewsOnTable(activePlayer))
            view.OnStartTurn();
        (activePlayer.player as Player)?.OnStartTurn(msg);
        Screen.EnableEndTurnButtonAction?.Invoke(msg.currentPlayerActive);
        Screen.UpdateHighlightStates();
        yield return Wait.EndOfFrame;
    }

    /// <summary>Must do the same as the referee at the start of the turn, in the same order.</summary>
    static void ApplyTurnStart(StartTurnMessage msg, int drawsReportedBeforeTurn)
    {
        var activePlayer = State.players[msg.activePlayer];
        State.turn = msg.turn;
        activePlayer.numTurn++;
        foreach (var action in MasterServerManager.Instance!.GetGameProperties.turnStartActions)
            action.Resolve(State, activePlayer, card: null, intialCard: null, abilityID: 0);
        State.effectSolver!.OnTurnStarted(msg.activePlayer);
        State.effectSolver.CarryOutDrawsUpTo(drawsReportedBeforeTurn);
    }

    IEnumerator EndTurn(EndTurnMessage msg)
    {
        State.SetActivePlayer(msg.activePlayer);
        Steps.Apply(() => State.EndTurn(msg.activePlayer));
        var player = State.players[msg.activePlayer];
        foreach (var view in GetViewsOnTable(player))
            view.OnEndTurn();
        if (msg.currentPlayerActive)
            Screen.CancelDragAndTargeting();
        State.SetActivePlayer(NoPlayerID);
        playerOfEndedTurn = player;
        (player.player as Player)?.OnEndTurn(msg);
        Screen.UpdateHighlightStates();
        yield return null;
    }

    IEnumerator EndGame(EndGameMessage msg, bool localPlayerWon)
    {
        GameplayService.ActionQueue.ClearActionQueue();
        yield return null;
        foreach (var player in PlayerComponents)
            player.OnEndGame(msg);
        yield return WaitForLastAction();
        // The referee does not report a turn that ends the match at its start, for example because a deck is empty.
        if (HasUnreportedTurn)
        {
            var nextPlayer = State.GetOppositePlayer(playerOfEndedTurn.photonID)!;
            Steps.Apply(() => ApplyTurnStart(new() { activePlayer = nextPlayer.photonID, turn = State.turn + 1 },
                State.effectSolver!.ReportedDrawCount));
            yield return WaitForLastAction();
        }
        foreach (var player in PlayerComponents)
            player.DestroyPlayerObject();
        Screen.ShowResult(
            winner: localPlayerWon ? playerInfo : opponentInfo, loser: localPlayerWon ? opponentInfo : playerInfo);
        GameplayService.Instance!.OnEndGame();
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        yield return null;
    }

    [MemberNotNullWhen(true, nameof(playerOfEndedTurn))]
    bool HasUnreportedTurn => playerOfEndedTurn is not null && GetLife(playerInfo) > 0 && GetLife(opponentInfo) > 0;

    static int GetLife(PlayerInfo player) => player.life.effectiveValue;

    IEnumerator WaitForLastAction()
    {
        if (IsLastActionComplete())
            yield break;
        var deadline = Time.Now + LastActionTimeoutSeconds;
        while (!IsLastActionComplete() && Time.Now < deadline)
        {
            yield return null;
            Steps.AdvanceClock(Time.Delta);
        }
        Steps.ApplyAll();
        yield return Wait.Seconds(1);

        static bool IsLastActionComplete() => Steps.IsIdle && State.clock.IsIdle;
    }

    void UpdateOpponentHand()
    {
        for (var shownCount = opponentInfo.HandCards.Count; shownCount < opponentInfo.hand.numCards; shownCount++)
            Screen.AddCardToOpponentHand();
        Screen.RearrangeHand(isBottom: false);
    }

    static IEnumerable<IActorView> GetViewsOnTable(PlayerInfo player) =>
        player.BoardCards.Append(player.avatar).Append(player.powerHolder).OfType<IActorView>().ToArray();

    static void CountResultForQuests(bool localPlayerWon)
    {
        var account = GameplayService.PlayerData;
        void Count(QuestTrackedStat statistic) => account.UpdateQuestData(statistic, 1);

        Count(QuestTrackedStat.GamesPlayed);
        if (!localPlayerWon)
            return;
        Count(QuestTrackedStat.GamesWon);
        if (State.currentPlayer!.namedStats.TryGetValue(PlayerStatsEnum.Life, out var life)
            && life.effectiveValue <= 4)
            Count(QuestTrackedStat.WinWithLessThan5Health);
        if (account.GetDiscipline(State.currentPlayer.korvuData?.id ?? 0) is { } discipline
            && GetWinStatistic(discipline) is { } winStatistic)
            Count(winStatistic);

        // The opponent in the tutorial does not count as a defeated master.
        if (State.currentOpponent!.player.isHuman || !account.HasCompletedFTUE)
            return;
        if (account.IsSelectedAIDojoMaster)
            Count(QuestTrackedStat.DefeatDojoMasterAI);
        else if (GetDefeatedMasterStatistic(
            (DisciplineEnum)(State.currentOpponent.korvuData?.disciplineID ?? 0)) is { } defeatedMasterStatistic)
            Count(defeatedMasterStatistic);
    }

    static QuestTrackedStat? GetWinStatistic(DisciplineEnum discipline) => discipline switch
    {
        DisciplineEnum.Raderidaz => QuestTrackedStat.WinasRaderidaz,
        DisciplineEnum.Taekwondoje => QuestTrackedStat.WinasTaekwonDoje,
        DisciplineEnum.BiteThai => QuestTrackedStat.WinasBiteThai,
        DisciplineEnum.Woofchun => QuestTrackedStat.WinasWoofChun,
        DisciplineEnum.Grellkai => QuestTrackedStat.WinasGrellkai,
        DisciplineEnum.Shyjitsu => QuestTrackedStat.WinasShyjitsu,
        _ => null,
    };

    static QuestTrackedStat? GetDefeatedMasterStatistic(DisciplineEnum discipline) => discipline switch
    {
        DisciplineEnum.Raderidaz => QuestTrackedStat.DefeatRaderidazDisciplineAI,
        DisciplineEnum.Taekwondoje => QuestTrackedStat.DefeatTaekwonDojeDisciplineAI,
        DisciplineEnum.BiteThai => QuestTrackedStat.DefeatBiteThaiDisciplineAI,
        DisciplineEnum.Woofchun => QuestTrackedStat.DefeatWoofChunDisciplineAI,
        DisciplineEnum.Grellkai => QuestTrackedStat.DefeatGrellkaiDisciplineAI,
        DisciplineEnum.Shyjitsu => QuestTrackedStat.DefeatShyjitsuDisciplineAI,
        _ => null,
    };
}
