using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Varnkit;

/// <summary>
/// The referee of a match. Every device has one, but only that of the room's master client referees: it keeps its own copy of the
/// match, decides what the players ask for, and tells the devices.
/// </summary>
public partial class MasterServerManager : Component
{
    /// <summary>Whose turn it is, or who will begin.</summary>
    public int currentPlayerID;

    public List<ServerHandler> handlers = [];

    /// <summary>Counts the turns of both players.</summary>
    public int currentTurn;

    public MatchRecordProperty? record;

    /// <summary>The random numbers of every copy start from it.</summary>
    public int rngSeed;

    GameProperties? _gameProperties;
    bool hasRefused;

    public MasterServerManager() => gameState = new GameState(new RefereeEnvironment(this));

    public static MasterServerManager? Instance { get; private set; }

    public GameState gameState { get; internal set; }

    public EffectSolver? effectSolver => gameState.effectSolver;

    public bool gameFinished { get; private set; }

    public virtual GameProperties GetGameProperties => _gameProperties ??= new GameProperties();

    /// <summary>Raised before anything changes the referee's copy, when all before it is over.</summary>
    public event Action? Settled;

    internal static GameInteractionSettings Settings => SettingsManager.Instance.GameInteractionSettings;

    static RealtimeClient Client => NetworkingService.Client;

    /// <summary>Tells devices something: all of a group, or those of it that are listed.</summary>
    public void RaiseNetworkEvent(List<int>? actorID, byte eventType, object?[]? content, ReceiverGroup group)
    {
        Client.Raise(eventType, content, group, [.. actorID ?? []]);
        if (eventType is >= NetworkProtocol.MoveCard and <= NetworkProtocol.ActivateKorvuPower or NetworkProtocol.SendKorvuPower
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
        GetPlayerRegistrationHandler(), new TurnSequenceHandler(this), new EffectSolverHandler(this), new PlayCardHandler(this),
        new CombatHandler(this), new ResignHandler(this),
    ]);

    public virtual PlayerRegistrationHandler GetPlayerRegistrationHandler() => new(this);

    public virtual void RegisterServerHandlers() => handlers.ForEach(handler => handler.RegisterNetworkHandlers());

    public virtual void UnregisterServerHandlers()
    {
        handlers.ForEach(handler => handler.UnregisterNetworkHandlers());
        handlers.Clear();
    }

    /// <summary>Both players are there: decides who begins.</summary>
    public virtual void GameReady()
    {
        var ids = gameState.players.Keys;
        currentPlayerID = ids[Random.Shared.Next(ids.Length)];
        gameState.GetOppositePlayer(currentPlayerID)!.CreateCardAndAddToDeck(new CardID(Settings.ManaCoinCardID, false));
        TellHumans(NetworkProtocol.GameReady, player => new GameReadyMessage { recipientNetId = player.photonID, activePlayerPhotonID = currentPlayerID });
    }

    public virtual void SetupGame()
    {
        gameState.isMasterGameState = true;
        gameState.currentPlayer = gameState.GetPlayer(currentPlayerID);
        gameState.currentOpponent = gameState.GetOppositePlayer(currentPlayerID);
        rngSeed = Environment.TickCount;
        var solver = new EffectSolver(gameState, rngSeed);
        foreach (var player in gameState.players.Values)
            solver.SetTriggers(player);
    }

    public virtual void StartGame()
    {
        gameFinished = hasRefused = false;
        currentTurn = 0;
        foreach (var action in GetGameProperties.gameStartActions)
            ExecuteGameAction(action);
        TellHumans(NetworkProtocol.StartGame, player => new StartGameMessage
        {
            recipientNetId = player.photonID,
            turnDuration = gameState.turnDuration,
            player = GetNetworkState(player, ignoreVisability: false),
            opponent = GetNetworkState(gameState.GetOppositePlayer(player.photonID)!, ignoreVisability: false),
            rngSeed = rngSeed,
        });
        BeginNextTurn();
    }

    public virtual void SendPlayerInfoToAllClients() { }

    public virtual void OnPlayerConnected() { }

    public virtual void OnPlayerDisconnected() { }

    /// <summary>Reads who has won how often in this room.</summary>
    public void GetMatchRecord()
    {
        if (Client.Room?.Properties.GetValueOrDefault(CustomRoomProperties.MatchRecord) is not { } stored)
            return;
        record = new MatchRecordProperty();
        record.DeseralizeData(stored);
    }

    /// <summary>Notes a win in this room.</summary>
    public void UpdateCustomRoomRecord(int actorID)
    {
        var room = Client.Room!;
        if (!room.Properties.ContainsKey(CustomRoomProperties.MatchRecord))
            record = new MatchRecordProperty
            {
                allRecords = [.. room.Players.Select(member => new MatchRecordData { viewID = member.ActorNumber, wins = member.ActorNumber == actorID ? 1 : 0 })],
            };
        else if (record is null)
            return;
        else
            foreach (var entry in record.allRecords.Where(entry => entry.viewID == actorID))
                entry.wins++;
        Client.ChangeRoom(new() { Properties = new Dictionary<string, object?> { [CustomRoomProperties.MatchRecord] = record.SeralizeData() } });
    }

    protected override void OnCreate()
    {
        Instance = this;
        GetMatchRecord();
        RaiseNetworkEvent(null, NetworkProtocol.PlayerNameMessage,
            new PlayerNameMessage { adjustedName = GameplayService.Account.DisplayNameAdjusted }.SeralizeData(), ReceiverGroup.Others);
        if (Client.IsMasterClient)
            OnStartServer();
    }

    protected override void OnDestroy() => UnregisterServerHandlers();

    /// <summary>
    /// The player whom a request names, if it may be heard: it comes from his device, in his turn, and the match goes on. All that
    /// came before it is over then.
    /// </summary>
    internal PlayerInfo? Hear(int playerNetId, int sender)
    {
        if (gameFinished || effectSolver is null)
            return null;
        effectSolver.FinishPending();
        return gameFinished ? null : gameState.GetActingPlayer(playerNetId, sender);
    }

    /// <summary>
    /// Whether a request is refused because of what the rules have against it. No player's own game asks for that, so nobody is told. The
    /// computer cheats nobody, and would wait for ever for what follows: what it does wrongly is done.
    /// </summary>
    internal bool Refuses(PlayerInfo player, Hindrance? hindrance)
    {
        if (hindrance is not { } reason)
            return false;
        // Whoever goes on asking must not fill the log.
        if (!hasRefused)
            Log.Warning($"Against the rules: player {player.photonID} in turn {currentTurn}, {reason}");
        hasRefused = true;
        return reason == Hindrance.NotThere || player.player.isHuman || !Client.OfflineMode;
    }

    /// <summary>A request is granted, and the copy about to change.</summary>
    internal void Grant() => Settled?.Invoke();

    /// <summary>
    /// Changes the copy. The referee does not wait for what can be seen: whatever follows from the change happens now, so that the
    /// devices know of every draw before they come to it.
    /// </summary>
    internal void Apply(Action<EffectSolver> change)
    {
        var solver = effectSolver!;
        change(solver);
        solver.FinishPending();
    }

    /// <summary>Lets the other device do what a player has done.</summary>
    internal void Relay(PlayerInfo player, byte code, SeralizedMessage message) => RaiseNetworkEvent(
        [gameState.GetOppositePlayer(player.photonID)!.playerInfo!.ActorNumber], code, message.SeralizeData(), ReceiverGroup.Others);

    /// <summary>Lets go of the match that is over.</summary>
    internal void Forget() => gameState = new GameState(new RefereeEnvironment(this));

    /// <summary>Tells each human player's device, in the order in which they registered.</summary>
    internal void TellHumans(byte code, Func<PlayerInfo, SeralizedMessage> message)
    {
        foreach (var player in gameState.players.Values.ToArray())
            if (player.player.isHuman)
                RaiseNetworkEvent([player.playerInfo!.ActorNumber], code, message(player).SeralizeData(), ReceiverGroup.All);
    }
}
