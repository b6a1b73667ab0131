using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Korvu.Gameplay;

/// <summary>Applies the referee's events to this device's copy of the match, and shows them to the player.</summary>
public partial class GameplayController : Component
{
    const int NoPlayer = 0;

    /// <summary>The maximum time to show the last action, in seconds.</summary>
    const double LastActionTimeout = 3;

    /// <summary>Between two turns, the player whose turn has ended. Otherwise null.</summary>
    PlayerInfo? playerOfLastTurn;

    public PlayerInfo playerInfo => GameplayService.gameState.currentPlayer!;

    public PlayerInfo opponentInfo => GameplayService.gameState.currentOpponent!;

    static GameState State => GameplayService.gameState;

    static MatchSteps Steps => GameplayService.steps;

    static IBattleScreen Screen => GameplayService.Screen;

    static Player[] Players => [.. State.players.Values.ToArray().Select(info => info.player).OfType<Player>()];

    public void OnStartGame(StartGameMessage msg)
    {
        // Nobody can act before the first turn.
        State.SetActivePlayer(NoPlayer);
        OnStartLocalPlayer();
        State.turnDuration = msg.turnDuration;
        State.gameStarted = true;
        var solver = new EffectSolver(State, msg.rngSeed);
        solver.SetTriggers(playerInfo);
        solver.SetTriggers(opponentInfo);
        LoadPlayerStates(msg.player, msg.opponent);
        Screen.BindPlayers(playerInfo, opponentInfo);
        Screen.OnStartGame(msg.player.viewID, msg.opponent.viewID);
        ShowOpponentHand();
        foreach (var player in Players)
            player.OnStartGame(msg);

        GameplayService.Account.SetGameStartTime();
        if (GameplayService.matchmakingService.MatchType == GameModeType.Ranked)
            GameplayService.Account.StartedRankedGame();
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

    /// <summary>
    /// Ends the turn in this device's copy of the match, after all actions that are still being shown.
    /// </summary>
    public void OnEndTurn(EndTurnMessage msg)
    {
        if (!GameplayService.Account.HasCompletedFTUE && State.GetPlayer(msg.activePlayer) is { player.isHuman: true })
            GameplayService.Account.CountTutorialTurn();
        if (msg.currentPlayerActive || GameplayService.ActionQueue.IsIdle)
            StartRoutine(EndTurn(msg));
        else
            GameplayService.ActionQueue.QueueRefereeAction(EndTurn(msg));
    }

    public void OnEndGame(EndGameMessage msg)
    {
        State.gameStarted = false;
        State.gameEnded = true;
        var hasWon = msg.winnerPlayerIndex == playerInfo.photonID;
        GameNetworkClient.Instance!.localPlayerWon = hasWon;
        CountResultForQuests(hasWon);
        GameplayService.ActionQueue.QueueRefereeAction(EndGame(msg, hasWon));
    }

    /// <summary>Asks the referee to end the turn. The local player can do nothing more in this turn.</summary>
    public void StopTurn(PlayerInfo? player)
    {
        playerInfo.isActivePlayer = false;
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StopTurn, ReceiverGroup.MasterClient, null);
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

    IEnumerator StartTurn(StartTurnMessage msg, int reportedDrawCount)
    {
        playerOfLastTurn = null;
        State.SetActivePlayer(msg.activePlayer);
        State.turnDuration = msg.turnDuration;
        Steps.Apply(() => ApplyTurnStart(msg, reportedDrawCount));
        LoadPlayerStates(msg.player, msg.opponent);
        GameplayService.Instance!.StartTurn(msg);
        ShowOpponentHand();

        var activePlayer = State.players[msg.activePlayer];
        if (msg.currentPlayerActive)
            Screen.UpdateHighlightStates();
        foreach (var view in GetViews(activePlayer))
            view.OnStartTurn();
        (activePlayer.player as Player)?.OnStartTurn(msg);
        Screen.EnableEndTurnButtonAction?.Invoke(msg.currentPlayerActive);
        Screen.UpdateHighlightStates();
        yield return Wait.EndOfFrame;
    }

    /// <summary>Repeats what the referee did at the start of the turn, in the same order.</summary>
    static void ApplyTurnStart(StartTurnMessage msg, int reportedDrawCount)
    {
        var activePlayer = State.players[msg.activePlayer];
        State.turn = msg.turn;
        activePlayer.numTurn++;
        foreach (var action in MasterServerManager.Instance!.GetGameProperties.turnStartActions)
            action.Resolve(State, activePlayer, null, null, 0);
        State.effectSolver!.OnTurnStarted(msg.activePlayer);
        State.effectSolver.CarryOutDrawsUpTo(reportedDrawCount);
    }

    IEnumerator EndTurn(EndTurnMessage msg)
    {
        State.SetActivePlayer(msg.activePlayer);
        Steps.Apply(() => State.EndTurn(msg.activePlayer));
        var player = State.players[msg.activePlayer];
        foreach (var view in GetViews(player))
            view.OnEndTurn();
        if (msg.currentPlayerActive)
            Screen.ReturnUnplayedCards();
        State.SetActivePlayer(NoPlayer);
        playerOfLastTurn = player;
        (player.player as Player)?.OnEndTurn(msg);
        Screen.UpdateHighlightStates();
        yield return null;
    }

    IEnumerator EndGame(EndGameMessage msg, bool hasWon)
    {
        GameplayService.ActionQueue.ClearActionQueue();
        yield return null;
        foreach (var player in Players)
            player.OnEndGame(msg);
        yield return ShowLastAction();
        if (HasUnreportedTurn)
        {
            var nextPlayer = State.GetOppositePlayer(playerOfLastTurn.photonID)!;
            Steps.Apply(() => ApplyTurnStart(new() { activePlayer = nextPlayer.photonID, turn = State.turn + 1 },
                State.effectSolver!.ReportedDrawCount));
            yield return ShowLastAction();
        }
        foreach (var player in Players)
            player.Leave();
        Screen.ShowResult(winner: hasWon ? playerInfo : opponentInfo, loser: hasWon ? opponentInfo : playerInfo);
        GameplayService.Instance!.OnEndGame();
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        yield return null;
    }

    /// <summary>
    /// Whether the match has ended at the start of a turn, for example because a deck was empty. The referee does not
    /// report such a turn, so both heroes are still alive in this device's copy of the match.
    /// </summary>
    [MemberNotNullWhen(true, nameof(playerOfLastTurn))]
    bool HasUnreportedTurn => playerOfLastTurn is not null && GetLife(playerInfo) > 0 && GetLife(opponentInfo) > 0;

    static int GetLife(PlayerInfo player) => player.life.effectiveValue;

    /// <summary>Waits until the player has seen how the match was decided.</summary>
    IEnumerator ShowLastAction()
    {
        if (IsCompleted())
            yield break;
        var end = Time.Now + LastActionTimeout;
        while (!IsCompleted() && Time.Now < end)
        {
            yield return null;
            Steps.AdvanceClock(Time.Delta);
        }
        Steps.ApplyAll();
        yield return Wait.Seconds(1);

        static bool IsCompleted() => Steps.IsIdle && State.clock.IsIdle;
    }

    void ShowOpponentHand()
    {
        for (var cardCount = opponentInfo.HandCards.Count; cardCount < opponentInfo.hand.numCards; cardCount++)
            Screen.AddCardToOpponentHand();
        Screen.RearrangeHand(isBottom: false);
    }

    static IEnumerable<IFighterView> GetViews(PlayerInfo player) =>
        player.BoardCards.Append(player.avatar).Append(player.powerHolder).OfType<IFighterView>().ToArray();

    static void CountResultForQuests(bool hasWon)
    {
        var account = GameplayService.Account;
        void Count(QuestTrackedStat statistic) => account.UpdateQuestData(statistic, 1);

        Count(QuestTrackedStat.GamesPlayed);
        if (!hasWon)
            return;
        Count(QuestTrackedStat.GamesWon);
        if (State.currentPlayer!.namedStats.TryGetValue(PlayerStatsEnum.Life, out var life) && life.effectiveValue <= 4)
            Count(QuestTrackedStat.WinWithLessThan5Health);
        if (account.GetDiscipline(State.currentPlayer.korvuData?.id ?? 0) is { } discipline
            && GetWinStatistic(discipline) is { } winStatistic)
            Count(winStatistic);

        // The opponent in the tutorial does not count as a defeated master.
        if (State.currentOpponent!.player.isHuman || !account.HasCompletedFTUE)
            return;
        if (account.IsSelectedAIDojoMaster)
            Count(QuestTrackedStat.DefeatDojoMasterAI);
        else if (GetDefeatStatistic((DisciplineEnum)(State.currentOpponent.korvuData?.disciplineID ?? 0))
            is { } defeatStatistic)
            Count(defeatStatistic);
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

    static QuestTrackedStat? GetDefeatStatistic(DisciplineEnum discipline) => discipline switch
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
