using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The referee of a match. It has its own copy of the match, checks what the players want to do, and informs their
/// devices. Every device has a referee, but only one of them is active: that of the player who opened the room (the
/// master client).
/// </summary>
public partial class MasterServerManager : Component
{
    public List<ServerHandler> handlers = [];

    public MatchRecordProperty? record;

    GameProperties? _gameProperties;
    bool hasLoggedForbiddenAction;

    public MasterServerManager() => ResetMatch();

    public static MasterServerManager? Instance { get; private set; }

    /// <summary>The referee's copy of the match.</summary>
    internal RefereedMatch match { get; private set; }

    public GameState gameState => match.State;

    /// <summary>
    /// The network id of the player whose turn it is. Before the first turn, the player who begins.
    /// </summary>
    public int currentPlayerID { get => match.CurrentPlayer; set => match.CurrentPlayer = value; }

    /// <summary>The number of turns that both players together have begun.</summary>
    public int currentTurn => gameState.turn;

    /// <summary>The seed for random numbers during the match. All devices use the same seed.</summary>
    public int rngSeed => match.Seed;

    public EffectSolver? effectSolver => gameState.effectSolver;

    public bool gameFinished { get; private set; }

    public virtual GameProperties GetGameProperties => _gameProperties ??= new GameProperties();

    /// <summary>
    /// Three random numbers: the first decides who begins, the second shuffles the decks, and the third is the
    /// <see cref="rngSeed"/>. Only the tutorial uses these initial values. Other matches get their numbers from the
    /// room.
    /// </summary>
    internal int[] RandomNumbers { get; } = [Random.Shared.Next(), Random.Shared.Next(), Random.Shared.Next()];

    /// <summary>Raised before each turn and each action, when all earlier effects have ended.</summary>
    public event Action? BeforeChange;

    internal static GameInteractionSettings Settings => SettingsManager.Instance.GameInteractionSettings;

    static RealtimeClient Client => NetworkingService.Client;

    /// <summary>Sends an event to all devices of a group, or only to the listed devices.</summary>
    public void RaiseNetworkEvent(List<int>? actorID, byte eventType, object?[]? content, ReceiverGroup group)
    {
        Client.SendEvent(eventType, content, group, [.. actorID ?? []]);
        // These events report an action of the current player.
        if (eventType is >= NetworkProtocol.MoveCard and <= NetworkProtocol.ActivateKorvuPower
            or NetworkProtocol.SendKorvuPower
            && gameState.currentPlayer is { } actingPlayer)
            actingPlayer.hasTakenAnyAction = true;
    }

    public PlayerInfo? GetPlayer(int photonID) => gameState.GetPlayer(photonID);

    public void ExecuteGameAction(GameAction action) => action.Execute(gameState);

    public NetPlayerInfo GetNetworkState(PlayerInfo player, bool ignoreVisability) =>
        Snapshots.Take(player, gameState.environment.tables, ignoreVisability);

    public virtual void OnStartServer()
    {
        LoadGameConfiguration();
        AddServerHandlers();
        RegisterServerHandlers();
    }

    public virtual void LoadGameConfiguration()
    {
        GameplayService.Instance!.Initialize();
        gameState.turnDuration = Settings.TimeToTakeTurn;
    }

    public virtual void AddServerHandlers() => handlers.AddRange(
    [
        GetPlayerRegistrationHandler(), new TurnSequenceHandler(this), new EffectSolverHandler(this),
        new PlayCardHandler(this),
        new CombatHandler(this), new ResignHandler(this),
    ]);

    public virtual PlayerRegistrationHandler GetPlayerRegistrationHandler() => new(this);

    public virtual void RegisterServerHandlers() => handlers.ForEach(handler => handler.RegisterNetworkHandlers());

    public virtual void UnregisterServerHandlers()
    {
        handlers.ForEach(handler => handler.UnregisterNetworkHandlers());
        handlers.Clear();
    }

    /// <summary>Called when both players have registered. Decides who begins.</summary>
    public virtual void GameReady()
    {
        match.ChooseFirstPlayer(RandomNumbers[0]);
        SendToHumans(NetworkProtocol.GameReady, match.CreateGameReadyMessage);
    }

    public virtual void SetupGame() => match.SetUp(seed: RandomNumbers[2]);

    public virtual void StartGame()
    {
        gameFinished = hasLoggedForbiddenAction = false;
        match.Start(deckSeed: RandomNumbers[1]);
        SendToHumans(NetworkProtocol.StartGame, match.CreateStartGameMessage);
        BeginNextTurn();
    }

    public virtual void SendPlayerInfoToAllClients() { }

    public virtual void OnPlayerConnected() { }

    public virtual void OnPlayerDisconnected() { }

    /// <summary>Reads how many matches each player has won in this room.</summary>
    public void GetMatchRecord()
    {
        if (Client.Room?.Properties.GetValueOrDefault(CustomRoomProperties.MatchRecord) is not { } storedRecord)
            return;
        record = new MatchRecordProperty();
        record.DeseralizeData(storedRecord);
    }

    /// <summary>Adds one to the player's wins in this room.</summary>
    public void UpdateCustomRoomRecord(int actorID)
    {
        var room = Client.Room!;
        if (!room.Properties.ContainsKey(CustomRoomProperties.MatchRecord))
            record = new MatchRecordProperty
            {
                allRecords =
                    [.. room.Players.Select(member => new MatchRecordData
                    {
                        viewID = member.ActorNumber, wins = member.ActorNumber == actorID ? 1 : 0,
                    })],
            };
        else if (record is null)
            return;
        else
            foreach (var entry in record.allRecords.Where(entry => entry.viewID == actorID))
                entry.wins++;
        Client.ChangeRoom(new()
        {
            Properties =
            new Dictionary<string, object?> { [CustomRoomProperties.MatchRecord] = record.SeralizeData() }
        });
    }

    protected override void OnCreate()
    {
        Instance = this;
        GetMatchRecord();
        RaiseNetworkEvent(null, NetworkProtocol.PlayerNameMessage,
            new PlayerNameMessage { adjustedName = GameplayService.Account.DisplayNameAdjusted }
                .SeralizeData(), ReceiverGroup.Others);
        if (Client.IsMasterClient)
            OnStartServer();
    }

    protected override void OnDestroy() => UnregisterServerHandlers();

    /// <summary>Returns the action that a device requests, or null if the action is not allowed now.</summary>
    internal MatchAction? ReadRequest(byte code, object? content, int sender)
    {
        if (gameFinished || match.ReadRequest(sender, code, content) is not { } action)
            return null;
        // Reading the request has finished all earlier effects, which may have ended the match.
        return gameFinished || IsForbidden(action) ? null : action;
    }

    /// <summary>Tells the other player about an action, and then applies it to the referee's copy.</summary>
    internal void Execute(MatchAction? action)
    {
        if (action is null)
            return;
        var (code, message) = ActionEvents.CreateEvent(action, gameState);
        var opponentActorNumber = gameState.GetOppositePlayer(action.Player)!.playerInfo!.ActorNumber;
        RaiseNetworkEvent([opponentActorNumber], code, message.SeralizeData(), ReceiverGroup.Others);
        match.Execute(action);
    }

    /// <summary>Replaces the referee's copy with a new, empty match.</summary>
    [MemberNotNull(nameof(match))]
    internal void ResetMatch()
    {
        match = new RefereedMatch(new RefereeEnvironment(this), GetGameProperties, Settings);
        match.Ended += EndGame;
        match.ActionStarting += () => BeforeChange?.Invoke();
    }

    /// <summary>Creates a message for each human player and sends it to the player's device.</summary>
    internal void SendToHumans(byte code, Func<PlayerInfo, SeralizedMessage> createMessage)
    {
        foreach (var player in gameState.players.Values.ToArray())
            if (player.player.isHuman)
                RaiseNetworkEvent([player.playerInfo!.ActorNumber], code, createMessage(player).SeralizeData(),
                    ReceiverGroup.All);
    }

    /// <summary>
    /// Whether to refuse the action because it is against the rules. Only a modified game requests such actions, so
    /// the players get no message. Offline, a mistake of the computer is accepted if possible, because the computer
    /// would wait forever after a refusal.
    /// </summary>
    bool IsForbidden(MatchAction action)
    {
        if (action.FindRefusal(gameState) is not { } reason)
            return false;
        // Only the first forbidden action is logged, so that repeated requests cannot fill the log.
        if (!hasLoggedForbiddenAction)
            Log.Warning($"Against the rules: player {action.Player} in turn {currentTurn}, {reason}");
        hasLoggedForbiddenAction = true;
        return reason == RefusalReason.NotFound
            || gameState.players[action.Player].player.isHuman || !Client.OfflineMode;
    }
}
