using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Varnkit;

/// <summary>Receives all events of a match from the server, and sends the events of this device.</summary>
public sealed class GameNetworkClient : Component, IRealtimeCallbacks
{
    public static GameNetworkClient? Instance { get; private set; }

    /// <summary>Whether the local player has won the last match.</summary>
    public bool localPlayerWon;

    /// <summary>Whether the opponent wants a rematch.</summary>
    public bool opponentRematchReady;

    /// <summary>
    /// The number of the latest turn that the referee has started. The screen may still show an earlier turn.
    /// </summary>
    int latestTurn;

    static GameState State => GameplayService.gameState;

    static GameplayController Controller => GameplayService.Instance!.gameplayController!;

    protected override void OnCreate()
    {
        Instance = this;
        NetworkingService.Client.AddCallbacks(this);
    }

    protected override void OnDestroy() => NetworkingService.Client.RemoveCallbacks(this);

    public void RaiseNetworkEvent(
        List<int>? actorID, byte eventType, ReceiverGroup receiverGroup, object?[]? content) =>
        NetworkingService.Client.SendEvent(eventType, content, receiverGroup, [.. actorID ?? []]);

    public void UpdatePlayerInfoStats(NetStat[] stats, PlayerInfo playerInfo) => playerInfo.LoadStats(stats);

    void IRealtimeCallbacks.OnStateChanged(ClientState previous, ClientState state)
    {
        if (state == ClientState.Disconnecting
            && NetworkingService.Client.DisconnectedCause == DisconnectCause.ServerTimeout)
            GameplayService.Instance!.DisconnectedDuringGame().Forget();
    }

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (NetworkProtocol.IsFromReferee(data.Code) && data.Sender != NetworkingService.Client.Room?.MasterClient)
            return;
        switch (data.Code)
        {
            case NetworkProtocol.StartGame: OnStartGame(Read<StartGameMessage>()); break;
            // The match has ended while this device is still loading it. GameplayService.WaitForPlayers handles this.
            case NetworkProtocol.EndGame when State.currentPlayer is null: break;
            case NetworkProtocol.EndGame: Controller.OnEndGame(Read<EndGameMessage>()); break;
            case NetworkProtocol.StartTurn: OnStartTurn(Read<StartTurnMessage>()); break;
            case NetworkProtocol.EndTurn: OnEndTurn(Read<EndTurnMessage>()); break;
            case NetworkProtocol.ClientPlayerState: OnClientPlayerStateChange(Read<PlayerGameStateMessage>()); break;
            case NetworkProtocol.CardMoved: OnCardMoved(Read<CardMovedMessage>()); break;
            case NetworkProtocol.PlayerAttacked: OnPlayerAttacked(Read<PlayerAttackedMessage>()); break;
            case NetworkProtocol.CreatureAttacked: OnCreatureAttacked(Read<CreatureAttackedMessage>()); break;
            case NetworkProtocol.ActivateKorvuPower: OnActivateKorvuPower(Read<ActivateKorvuPowerMessage>()); break;
            case NetworkProtocol.PlayerDrewCards: OnPlayerDrewCards(Read<PlayerDrewCardsMessage>()); break;
            case NetworkProtocol.OpponentDrewCards: OnOpponentDrewCards(Read<OpponentDrewCardsMessage>()); break;
            case NetworkProtocol.RematchReadyUp: opponentRematchReady = true; break;
            case NetworkProtocol.SendEmote: GameplayService.Screen.PlayEmote(Read<SendEmoteMessage>().emoteId); break;
            case NetworkProtocol.GameReady: OnGameReady(Read<GameReadyMessage>()); break;
            // Only development builds can pause the opponent's game.
            case NetworkProtocol.GamePause when !BuildKind.IsDevelopment: break;
            case NetworkProtocol.GamePause:
                GameplayService.Screen.PauseGame(Read<GamePausedMessage>().gamePaused != 0);
                break;
            case NetworkProtocol.FailedToDrawCard: OnFailedToDrawCard(Read<FailedToDrawCardMessage>()); break;
            case NetworkProtocol.TurnNearlyOver: NotifyDuringOwnTurn(static screen => screen.TurnNearlyOver); break;
            case NetworkProtocol.RequestEndTurn: NotifyDuringOwnTurn(static screen => screen.EndTurnRequested); break;
            case NetworkProtocol.ClientPlayerResign: OnPlayerResignedUpdate(Read<PlayerResignMessage>()); break;
            case NetworkProtocol.PlayerNameMessage: OnPlayerNameReceived(data.Sender); break;
        }

        T Read<T>() where T : SeralizedMessage, new()
        {
            var message = new T();
            message.DeseralizeData(data.Content);
            return message;
        }
    }

    static bool IsLocal(int netId) => State.currentPlayer?.photonID == netId;

    static Player? GetOpponentOf(int playerNetId) =>
        State.players.ContainsKey(playerNetId) ? State.GetOppositePlayer(playerNetId)?.player as Player : null;

    static void OnStartGame(StartGameMessage msg)
    {
        Controller.OnStartGame(msg);
        var role = NetworkingService.Client.IsMasterClient ? "Master" : "Slave";
        KorvuLog.Log($"[MatchMaking] {role} Client Started Game", KorvuLog.TextColour.green);
    }

    void OnStartTurn(StartTurnMessage msg)
    {
        latestTurn = msg.turn;
        if (State.gameEnded)
            return;
        msg.currentPlayerActive = IsLocal(msg.activePlayer);
        Controller.OnStartTurn(msg);
    }

    static void OnEndTurn(EndTurnMessage msg)
    {
        msg.currentPlayerActive = IsLocal(msg.activePlayer);
        if (msg.currentPlayerActive)
            GameplayService.Account.UpdateQuestData(QuestTrackedStat.TurnsTaken, 1);
        Controller.OnEndTurn(msg);
        KorvuLog.Log("[MatchMaking] Turn Ended", KorvuLog.TextColour.green);
    }

    static void OnClientPlayerStateChange(PlayerGameStateMessage msg) =>
        State.GetPlayer(msg.photonId)?.LoadPlayerState(msg.player);

    static void OnCardMoved(CardMovedMessage msg) => GetOpponentOf(msg.playerNetId)?.OnCardMoved(msg);

    static void OnPlayerAttacked(PlayerAttackedMessage msg) =>
        GetOpponentOf(msg.attackingPlayerNetId)?.OnPlayerAttacked(msg);

    static void OnCreatureAttacked(CreatureAttackedMessage msg) =>
        GetOpponentOf(msg.attackingPlayerNetId)?.OnCreatureAttacked(msg);

    void OnActivateKorvuPower(ActivateKorvuPowerMessage msg)
    {
        if (GetOpponentOf(msg.playerNetId) is { } player)
            StartRoutine(player.OnActivatePower(msg));
    }

    static void OnPlayerDrewCards(PlayerDrewCardsMessage msg)
    {
        if (State.GetPlayer(msg.playerNetId)?.player is Player player)
            State.effectSolver?.AddReportedDraw(() => player.OnPlayerDrewCards(msg));
    }

    static void OnOpponentDrewCards(OpponentDrewCardsMessage msg)
    {
        if (State.GetPlayer(msg.playerNetId)?.player is Player player)
            State.effectSolver?.AddReportedDraw(() => player.OnOpponentDrewCards(msg));
    }

    void OnGameReady(GameReadyMessage msg)
    {
        State.SetActivePlayer(msg.activePlayerPhotonID);
        if (GetOpponentOf(msg.recipientNetId) is { } opponent)
            opponent.OnPlayerDestroyed += OpponentDisconnected;
    }

    static void OnFailedToDrawCard(FailedToDrawCardMessage msg)
    {
        if (State.GetPlayer(msg.playerNetId) is not { } player)
            return;
        State.effectSolver?.AddReportedDraw(() =>
        {
            State.effectSolver.ApplyFatigue(player, msg.currentFatigueCount);
            GameplayService.Screen.FailedToDrawCard(IsLocal(msg.playerNetId), msg.currentFatigueCount);
        });
    }

    /// <summary>
    /// Waits until the screen shows the latest turn. If it is the local player's turn, runs a callback of the screen.
    /// </summary>
    void NotifyDuringOwnTurn(Func<IBattleScreen, Action?> getCallback)
    {
        var turn = latestTurn;
        StartRoutine(NotifyWhenTurnStarts());

        IEnumerator NotifyWhenTurnStarts()
        {
            yield return Wait.Until(() => State.turn > turn || IsOwnTurn());
            if (IsOwnTurn())
                getCallback(GameplayService.Screen)?.Invoke();
        }

        bool IsOwnTurn() => State.turn == turn && State.currentPlayer is { isActivePlayer: true };
    }

    void OnPlayerResignedUpdate(PlayerResignMessage msg)
    {
        if (!IsLocal(msg.photonId))
            GameplayService.Panels.ShowOpponentForfeited(isLocked: true);
    }

    /// <summary>
    /// Reads the opponent's name from the room, where the server has stored it. The opponent's device could send any
    /// name.
    /// </summary>
    static void OnPlayerNameReceived(int sender) =>
        GameplayService.Instance!.opponentName =
            NetworkingService.Client.Room?.Find(sender)?.NickName.Split('#')[0] ?? "";

    /// <summary>
    /// The opponent has left. The local player wins, unless the match is over or the local player has also left.
    /// </summary>
    void OpponentDisconnected()
    {
        if (!State.gameEnded && this.IsAlive() && NetworkingService.Client.Room is not null)
            StartRoutine(Win());

        IEnumerator Win()
        {
            yield return GameplayService.Instance!.OpponentDisconnectedOrForfeited();
            if (State.currentPlayer is { } winner)
                MasterServerManager.Instance!.EndGame(winner, EndGameType.Win);
        }
    }
}
