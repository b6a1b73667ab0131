using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The referee of a match, who checks the players' actions and informs their devices. Every device has a referee, but
/// only the one on the device that opened the room is active.
/// </summary>
public partial class MasterServerManager : Component
{
    public List<ServerHandler> handlers = [];

    public MatchRecordProperty? record;

    GameProperties? _gameProperties;
    bool hasLoggedForbiddenAction;

    public MasterServerManager() => ResetMatch();

    public static MasterServerManager? Instance { get; private set; }

    internal RefereedMatch match { get; private set; }

    public GameState gameState => match.State;

    /// <summary>The network id of the player whose turn it is, or who will have the first turn.</summary>
    public int currentPlayerID { get => match.CurrentPlayer; set => match.CurrentPlayer = value; }

    /// <summary>Counts the turns of both players.</summary>
    public int currentTurn => gameState.turn;

    public int rngSeed => match.EffectSeed;

    public EffectSolver? effectSolver => gameState.effectSolver;

    public bool gameFinished { get; private set; }

    public virtual GameProperties GetGameProperties => _gameProperties ??= new GameProperties();

    // These seeds are kept until the match needs them.

    internal int FirstPlayerSeed { get; set; }

    internal int EffectSeed { get; set; }

    internal int DeckSeed { get; set; }

    /// <summary>Raised before each turn and each action.</summary>
    public event Action? BeforeChange;

    internal static GameInteractionSettings Settings => SettingsManager.Instance.GameInteractionSettings;

    static RealtimeClient Client => NetworkingService.Client;

    /// <param name="actorID">The recipients, or null for everyone in <paramref name="group"/>.</param>
    public void RaiseNetworkEvent(List<int>? actorID, byte eventType, object?[]? content, ReceiverGroup group)
    {
        Client.SendEvent(eventType, content, group, [.. actorID ?? []]);
        if (eventType is >= NetworkProtocol.MoveCard and <= NetworkProtocol.ActivateKorvuPower
            or NetworkProtocol.SendKorvuPower
            && gameState.currentPlayer is { } actingPlayer)
            actingPlayer.hasTakenAnyAction = true;
    }

    public PlayerInfo? GetPlayer(int photonID) => gameState.GetPlayer(photonID);

    public void ExecuteGameAction(GameAction action) => action.Execute(gameState);

    public NetPlayerInfo GetNetworkState(PlayerInfo player, bool ignoreVisability) =>
        PlayerSnapshots.Take(player, gameState.environment.tables, ignoreVisability);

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

    /// <summary>Called when both players have registered.</summary>
    public virtual void GameReady()
    {
        match.ChooseFirstPlayer(FirstPlayerSeed);
        SendToHumans(NetworkProtocol.GameReady, match.CreateGameReadyMessage);
    }

    public virtual void SetupGame() => match.SetUpEffects(EffectSeed);

    public virtual void StartGame()
    {
        gameFinished = hasLoggedForbiddenAction = false;
        match.Start(DeckSeed);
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
        RaiseNetworkEvent(actorID: null, NetworkProtocol.PlayerNameMessage,
            new PlayerNameMessage { adjustedName = GameplayService.PlayerData.DisplayNameAdjusted }
                .SeralizeData(), ReceiverGroup.Others);
        if (Client.IsMasterClient)
            OnStartServer();
    }

    protected override void OnDestroy() => UnregisterServerHandlers();

    internal PlayerAction? ReadRequest(byte code, object? content, int sender)
    {
        if (gameFinished || match.ReadRequest(sender, code, content) is not { } action)
            return null;
        // match.ReadRequest finishes all earlier effects, which can end the match.
        return gameFinished || MustRefuse(action) ? null : action;
    }

    internal void Execute(PlayerAction? action)
    {
        if (action is null)
            return;
        var (code, message) = ActionEvents.CreateEvent(action, gameState);
        var opponentActorNumber = gameState.GetOppositePlayer(action.Player)!.playerInfo!.ActorNumber;
        RaiseNetworkEvent([opponentActorNumber], code, message.SeralizeData(), ReceiverGroup.Others);
        match.Execute(action);
    }

    [MemberNotNull(nameof(match))]
    internal void ResetMatch()
    {
        match = new RefereedMatch(new RefereeEnvironment(this), GetGameProperties, Settings);
        match.Ended += EndGame;
        match.BeforeTurnOrAction += () => BeforeChange?.Invoke();
    }

    internal void SendToHumans(byte code, Func<PlayerInfo, SeralizedMessage> createMessage)
    {
        foreach (var player in gameState.players.Values.ToArray())
            if (player.player.isHuman)
                RaiseNetworkEvent([player.playerInfo!.ActorNumber], code, createMessage(player).SeralizeData(),
                    ReceiverGroup.All);
    }

    bool MustRefuse(PlayerAction action)
    {
        if (action.FindRefusal(gameState) is not { } reason)
            return false;
        // Repeated requests must not fill the log.
        if (!hasLoggedForbiddenAction)
            Log.Warning($"Against the rules: player {action.Player} in turn {currentTurn}, {reason}");
        hasLoggedForbiddenAction = true;
        // Offline, the computer's forbidden actions are accepted if possible, because it would wait forever after a
        // refusal.
        return reason == RefusalReason.NotFound
            || gameState.players[action.Player].player.isHuman || !Client.OfflineMode;
    }
}
