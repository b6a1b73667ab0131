using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The referee of a match. Every device has one, but only the one on the room's master client is active. It keeps its
/// own copy of the match, decides whether the players' requests are allowed, and tells the devices. In a match between
/// players, the server checks its messages.
/// </summary>
public partial class MasterServerManager : Component
{
    public List<ServerHandler> handlers = [];

    public MatchRecordProperty? record;

    GameProperties? _gameProperties;
    bool hasRefused;

    public MasterServerManager() => ResetMatch();

    public static MasterServerManager? Instance { get; private set; }

    /// <summary>The referee's copy of the match.</summary>
    internal RefereedMatch match { get; private set; }

    public GameState gameState => match.State;

    /// <summary>The network id of the player whose turn it is, or who will begin.</summary>
    public int currentPlayerID { get => match.CurrentPlayer; set => match.CurrentPlayer = value; }

    /// <summary>Counts the turns of both players.</summary>
    public int currentTurn => gameState.turn;

    /// <summary>The seed for the random numbers of all copies.</summary>
    public int rngSeed => match.Seed;

    public EffectSolver? effectSolver => gameState.effectSolver;

    public bool gameFinished { get; private set; }

    public virtual GameProperties GetGameProperties => _gameProperties ??= new GameProperties();

    /// <summary>
    /// The random numbers that decide who begins, the order of the decks, and everything else that is left to chance.
    /// Outside the tutorial, the room replaces them with its own.
    /// </summary>
    internal int[] RandomNumbers { get; } = [Random.Shared.Next(), Random.Shared.Next(), Random.Shared.Next()];

    /// <summary>Raised before anything changes the referee's copy, when everything before it is over.</summary>
    public event Action? Settled;

    internal static GameInteractionSettings Settings => SettingsManager.Instance.GameInteractionSettings;

    static RealtimeClient Client => NetworkingService.Client;

    /// <summary>Sends an event to all devices of a group, or only to the listed ones.</summary>
    public void RaiseNetworkEvent(List<int>? actorID, byte eventType, object?[]? content, ReceiverGroup group)
    {
        Client.Raise(eventType, content, group, [.. actorID ?? []]);
        if (eventType is >= NetworkProtocol.MoveCard and <= NetworkProtocol.ActivateKorvuPower
            or NetworkProtocol.SendKorvuPower
            && gameState.currentPlayer is { } acting)
            acting.hasTakenAnyAction = true;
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

    /// <summary>Decides who begins, when both players have registered.</summary>
    public virtual void GameReady()
    {
        match.ChooseFirstPlayer(RandomNumbers[0]);
        SendToHumans(NetworkProtocol.GameReady, match.CreateGameReady);
    }

    public virtual void SetupGame() => match.SetUp(seed: RandomNumbers[2]);

    public virtual void StartGame()
    {
        gameFinished = hasRefused = false;
        match.Start(deckSeed: RandomNumbers[1]);
        SendToHumans(NetworkProtocol.StartGame, match.CreateStartGame);
        BeginNextTurn();
    }

    public virtual void SendPlayerInfoToAllClients() { }

    public virtual void OnPlayerConnected() { }

    public virtual void OnPlayerDisconnected() { }

    /// <summary>Reads how many matches each player has won in this room.</summary>
    public void GetMatchRecord()
    {
        if (Client.Room?.Properties.GetValueOrDefault(CustomRoomProperties.MatchRecord) is not { } stored)
            return;
        record = new MatchRecordProperty();
        record.DeseralizeData(stored);
    }

    /// <summary>Records a win in this room.</summary>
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

    /// <summary>Returns the action that a device requests, or null if its player may not do that now.</summary>
    internal MatchAction? ReadRequest(byte code, object? content, int sender)
    {
        if (gameFinished || match.ReadRequest(sender, code, content) is not { } action)
            return null;
        // Reading the request has finished all earlier effects, which may have ended the match.
        return gameFinished || Refuses(action) ? null : action;
    }

    /// <summary>Tells the other player about an action, and then carries it out on the referee's copy.</summary>
    internal void Execute(MatchAction? action)
    {
        if (action is null)
            return;
        var (code, message) = ActionEvents.CreateEvent(action, gameState);
        var other = gameState.GetOppositePlayer(action.Player)!.playerInfo!.ActorNumber;
        RaiseNetworkEvent([other], code, message.SeralizeData(), ReceiverGroup.Others);
        match.Execute(action);
    }

    /// <summary>Starts with a new copy when the match is over.</summary>
    [MemberNotNull(nameof(match))]
    internal void ResetMatch()
    {
        match = new RefereedMatch(new RefereeEnvironment(this), GetGameProperties, Settings);
        match.Ended += EndGame;
        match.ActionStarting += () => Settled?.Invoke();
    }

    /// <summary>Sends a message to each human player's device, in the order in which they registered.</summary>
    internal void SendToHumans(byte code, Func<PlayerInfo, SeralizedMessage> message)
    {
        foreach (var player in gameState.players.Values.ToArray())
            if (player.player.isHuman)
                RaiseNetworkEvent([player.playerInfo!.ActorNumber], code, message(player).SeralizeData(),
                    ReceiverGroup.All);
    }

    /// <summary>
    /// Whether the rules forbid the action. An unchanged game never requests such an action, so nobody is told. The
    /// computer gets what it requests, because it would otherwise wait forever.
    /// </summary>
    bool Refuses(MatchAction action)
    {
        if (action.Check(gameState) is not { } reason)
            return false;
        // Only the first refusal is logged, so that repeated requests cannot fill the log.
        if (!hasRefused)
            Log.Warning($"Against the rules: player {action.Player} in turn {currentTurn}, {reason}");
        hasRefused = true;
        return reason == RefusalReason.NotFound
            || gameState.players[action.Player].player.isHuman || !Client.OfflineMode;
    }
}
