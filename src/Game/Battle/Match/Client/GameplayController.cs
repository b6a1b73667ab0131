using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Korvu.Gameplay;

/// <summary>Applies the referee's events to this device's copy of the match, and shows them to the player.</summary>
public partial class GameplayController : Component
{
    const int Nobody = 0;

    /// <summary>In seconds.</summary>
    const double LongestLastAction = 3;

    /// <summary>The player whose turn has ended, until the next turn begins.</summary>
    PlayerInfo? endedTurn;

    public PlayerInfo playerInfo => GameplayService.gameState.currentPlayer!;

    public PlayerInfo opponentInfo => GameplayService.gameState.currentOpponent!;

    static GameState State => GameplayService.gameState;

    static MatchSteps Steps => GameplayService.steps;

    static IBattleScreen Screen => GameplayService.Screen;

    static Player[] Players => [.. State.players.Values.ToArray().Select(player => player.player).OfType<Player>()];

    public void OnStartGame(StartGameMessage msg)
    {
        // It is known who begins, but the first turn has not started yet.
        State.SetActivePlayer(Nobody);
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
        var step = StartTurn(msg, State.effectSolver!.ReportedDrawCount);
        if (opponentInfo.player.isHuman)
            GameplayService.ActionQueue.QueueRefereeAction(step);
        else
            StartRoutine(step);
    }

    /// <summary>Ends the turn on this copy, after everything that is still being shown.</summary>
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
        CountResult(hasWon);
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
            Steps.Advance(Time.Delta);
    }

    IEnumerator StartTurn(StartTurnMessage msg, int drawsHeard)
    {
        endedTurn = null;
        State.SetActivePlayer(msg.activePlayer);
        State.turnDuration = msg.turnDuration;
        Steps.Apply(() => BeginTurn(msg, drawsHeard));
        LoadPlayerStates(msg.player, msg.opponent);
        GameplayService.Instance!.StartTurn(msg);
        ShowOpponentHand();

        var active = State.players[msg.activePlayer];
        if (msg.currentPlayerActive)
            Screen.UpdateHighlightStates();
        foreach (var view in ViewsOf(active))
            view.OnStartTurn();
        (active.player as Player)?.OnStartTurn(msg);
        Screen.EnableEndTurnButtonAction?.Invoke(msg.currentPlayerActive);
        Screen.UpdateHighlightStates();
        yield return Wait.EndOfFrame;
    }

    /// <summary>Repeats what the referee did at the start of the turn, in the same order.</summary>
    static void BeginTurn(StartTurnMessage msg, int drawsHeard)
    {
        var active = State.players[msg.activePlayer];
        State.turn = msg.turn;
        active.numTurn++;
        foreach (var action in MasterServerManager.Instance!.GetGameProperties.turnStartActions)
            action.Resolve(State, active, null, null, 0);
        State.effectSolver!.OnTurnStarted(msg.activePlayer);
        State.effectSolver.DrawUpTo(drawsHeard);
    }

    IEnumerator EndTurn(EndTurnMessage msg)
    {
        State.SetActivePlayer(msg.activePlayer);
        Steps.Apply(() => State.EndTurn(msg.activePlayer));
        var player = State.players[msg.activePlayer];
        foreach (var view in ViewsOf(player))
            view.OnEndTurn();
        if (msg.currentPlayerActive)
            Screen.ReturnUnplayedCards();
        State.SetActivePlayer(Nobody);
        endedTurn = player;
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
            var next = State.GetOppositePlayer(endedTurn.photonID)!;
            Steps.Apply(() => BeginTurn(new() { activePlayer = next.photonID, turn = State.turn + 1 },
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
    /// Whether a turn has started that the referee did not report, because its start ended the match. This happens when
    /// a deck is empty: both heroes still stand on this copy, and no turn has begun since the last one ended.
    /// </summary>
    [MemberNotNullWhen(true, nameof(endedTurn))]
    bool HasUnreportedTurn => endedTurn is not null && LifeOf(playerInfo) > 0 && LifeOf(opponentInfo) > 0;

    static int LifeOf(PlayerInfo player) => player.life.effectiveValue;

    /// <summary>Waits until the player has seen the action that decided the match, and all its effects.</summary>
    IEnumerator ShowLastAction()
    {
        if (IsOver())
            yield break;
        for (var end = Time.Now + LongestLastAction; !IsOver() && Time.Now < end; Steps.Advance(Time.Delta))
            yield return null;
        Steps.ApplyAll();
        yield return Wait.Seconds(1);

        static bool IsOver() => Steps.IsSettled && State.clock.IsIdle;
    }

    void ShowOpponentHand()
    {
        for (var shown = opponentInfo.HandCards.Count; shown < opponentInfo.hand.numCards; shown++)
            Screen.AddCardToOpponentHand();
        Screen.RearrangeHand(isBottom: false);
    }

    static IEnumerable<IFighterView> ViewsOf(PlayerInfo player) =>
        player.BoardCards.Append(player.avatar).Append(player.powerHolder).OfType<IFighterView>().ToArray();

    static void CountResult(bool hasWon)
    {
        var account = GameplayService.Account;
        void Count(QuestTrackedStat statistic) => account.UpdateQuestData(statistic, 1);

        Count(QuestTrackedStat.GamesPlayed);
        if (!hasWon)
            return;
        Count(QuestTrackedStat.GamesWon);
        if (State.currentPlayer!.namedStats.TryGetValue(PlayerStatsEnum.Life, out var life) && life.effectiveValue <= 4)
            Count(QuestTrackedStat.WinWithLessThan5Health);
        if (account.GetDiscipline(State.currentPlayer.korvuData?.id ?? 0) is { } learned && WinAs(learned) is { } win)
            Count(win);

        // The opponent in the tutorial is not one of the masters that quests ask for.
        if (State.currentOpponent!.player.isHuman || !account.HasCompletedFTUE)
            return;
        if (account.IsSelectedAIDojoMaster)
            Count(QuestTrackedStat.DefeatDojoMasterAI);
        else if (DefeatOf((DisciplineEnum)(State.currentOpponent.korvuData?.disciplineID ?? 0)) is { } defeat)
            Count(defeat);
    }

    static QuestTrackedStat? WinAs(DisciplineEnum discipline) => discipline switch
    {
        DisciplineEnum.Raderidaz => QuestTrackedStat.WinasRaderidaz,
        DisciplineEnum.Taekwondoje => QuestTrackedStat.WinasTaekwonDoje,
        DisciplineEnum.BiteThai => QuestTrackedStat.WinasBiteThai,
        DisciplineEnum.Woofchun => QuestTrackedStat.WinasWoofChun,
        DisciplineEnum.Grellkai => QuestTrackedStat.WinasGrellkai,
        DisciplineEnum.Shyjitsu => QuestTrackedStat.WinasShyjitsu,
        _ => null,
    };

    static QuestTrackedStat? DefeatOf(DisciplineEnum discipline) => discipline switch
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
