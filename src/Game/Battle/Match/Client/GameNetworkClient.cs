using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Varnkit;

public sealed class GameNetworkClient : Component, IRealtimeCallbacks
{
    public static GameNetworkClient? Instance { get; private set; }

    public bool localPlayerWon;
    public bool opponentRematchReady;

    /// <summary>The latest turn that the referee has started. The screen may still show an earlier one.</summary>
    int refereeTurnNumber;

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
            && NetworkingService.Client.LastDisconnectCause == DisconnectCause.ServerTimeout)
            GameplayService.Instance!.DisconnectedDuringGame().Forget();
    }

    void IRealtimeCallbacks.OnEvent(EventData data)
    {
        if (NetworkProtocol.OnlyRefereeSends(data.Code) && data.Sender != NetworkingService.Client.Room?.MasterClient)
            return;
        switch (data.Code)
        {
            case NetworkProtocol.StartGame: OnStartGame(Read<StartGameMessage>()); break;
            // WaitForPlayers handles a match that ends during loading.
            case NetworkProtocol.EndGame when State.currentPlayer is not null:
                Controller.OnEndGame(Read<EndGameMessage>());
                break;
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
            case NetworkProtocol.GamePause when BuildKind.IsDevelopment:
                GameplayService.Screen.PauseGame(Read<GamePausedMessage>().gamePaused != 0);
                break;
            case NetworkProtocol.FailedToDrawCard: OnFailedToDrawCard(Read<FailedToDrawCardMessage>()); break;
            case NetworkProtocol.TurnNearlyOver: CallDuringOwnTurn(static screen => screen.TurnNearlyOver); break;
            case NetworkProtocol.RequestEndTurn: CallDuringOwnTurn(static screen => screen.EndTurnRequested); break;
            case NetworkProtocol.ClientPlayerResign: OnPlayerResignedUpdate(Read<PlayerResignMessage>()); break;
            case NetworkProtocol.PlayerNameMessage: SetOpponentName(data.Sender); break;
        }

        T Read<T>() where T : SeralizedMessage, new()
        {
            var message = new T();
            message.DeseralizeData(data.Content);
            return message;
        }
    }

    static bool IsLocalPlayer(int playerNetId) => State.currentPlayer?.photonID == playerNetId;

    internal static bool HasLocalPlayerLeft => NetworkingService.Client.Room is null;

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
        refereeTurnNumber = msg.turn;
        if (State.gameEnded)
            return;
        msg.currentPlayerActive = IsLocalPlayer(msg.activePlayer);
        Controller.OnStartTurn(msg);
    }

    static void OnEndTurn(EndTurnMessage msg)
    {
        msg.currentPlayerActive = IsLocalPlayer(msg.activePlayer);
        if (msg.currentPlayerActive)
            GameplayService.PlayerData.UpdateQuestData(QuestTrackedStat.TurnsTaken, 1);
        Controller.OnEndTurn(msg);
        KorvuLog.Log("[MatchMaking] Turn Ended", KorvuLog.TextColour.green);
    }

    static void OnClientPlayerStateChange(PlayerGameStateMessage msg) =>
        State.GetPlayer(msg.photonId)?.LoadPlayerState(msg.player);

    static void OnCardMoved(CardMovedMessage msg)
    {
        var receiver = GetOpponentOf(msg.playerNetId);
        receiver?.OnCardMoved(msg);
    }

    static void OnPlayerAttacked(PlayerAttackedMessage msg)
    {
        var receiver = GetOpponentOf(msg.attackingPlayerNetId);
        receiver?.OnPlayerAttacked(msg);
    }

    static void OnCreatureAttacked(CreatureAttackedMessage msg)
    {
        var receiver = GetOpponentOf(msg.attackingPlayerNetId);
        receiver?.OnCreatureAttacked(msg);
    }

    void OnActivateKorvuPower(ActivateKorvuPowerMessage msg)
    {
        if (GetOpponentOf(msg.playerNetId) is { } receiver)
            StartRoutine(receiver.OnActivatePower(msg));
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
            GameplayService.Screen.FailedToDrawCard(IsLocalPlayer(msg.playerNetId), msg.currentFatigueCount);
        });
    }

    void CallDuringOwnTurn(Func<IBattleScreen, Action?> getCallback)
    {
        var turnNumber = refereeTurnNumber;
        StartRoutine(CallWhenTurnIsShown());

        IEnumerator CallWhenTurnIsShown()
        {
            yield return Wait.Until(() => State.turn > turnNumber || IsOwnTurn());
            if (IsOwnTurn())
                getCallback(GameplayService.Screen)?.Invoke();
        }

        bool IsOwnTurn() => State.turn == turnNumber && State.currentPlayer is { isActivePlayer: true };
    }

    void OnPlayerResignedUpdate(PlayerResignMessage msg)
    {
        if (!IsLocalPlayer(msg.photonId))
            GameplayService.Panels.ShowOpponentForfeited(isLocked: true);
    }

    static void SetOpponentName(int opponentActorNumber) =>
        // The server has set this name. The message from the opponent's device could contain any name.
        GameplayService.Instance!.opponentName =
            NetworkingService.Client.Room?.Find(opponentActorNumber)?.NickName.Split('#')[0] ?? "";

    void OpponentDisconnected()
    {
        if (!State.gameEnded && this.IsAlive() && !HasLocalPlayerLeft)
            StartRoutine(Win());

        IEnumerator Win()
        {
            yield return GameplayService.Instance!.OpponentDisconnectedOrForfeited();
            if (State.currentPlayer is { } winner)
                MasterServerManager.Instance!.EndGame(winner, EndGameType.Win);
        }
    }
}
