using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The referee of a match. Every device has one, but only that of the room's master client is active: it keeps its own
/// copy of the match, decides what the players ask for, and tells the devices. In a match between players the server
/// checks what it tells them.
/// </summary>
public partial class MasterServerManager : Component
{
    public List<ServerHandler> handlers = [];

    public MatchRecordProperty? record;

    GameProperties? _gameProperties;
    bool hasRefused;

    public MasterServerManager() => ResetMatch();

    public static MasterServerManager? Instance { get; private set; }

    /// <summary>The referee's copy of the match, and what he does to it.</summary>
    internal RefereedMatch match { get; private set; }

    public GameState gameState => match.State;

    /// <summary>Whose turn it is, or who will begin.</summary>
    public int currentPlayerID { get => match.CurrentPlayer; set => match.CurrentPlayer = value; }

    /// <summary>Counts the turns of both players.</summary>
    public int currentTurn => gameState.turn;

    /// <summary>The random numbers of every copy start from it.</summary>
    public int rngSeed => match.Seed;

    public EffectSolver? effectSolver => gameState.effectSolver;

    public bool gameFinished { get; private set; }

    public virtual GameProperties GetGameProperties => _gameProperties ??= new GameProperties();

    /// <summary>
    /// Random numbers for who begins, the order of the decks, and everything after that. Whoever keeps the room
    /// replaces them by his own; the tutorial does without.
    /// </summary>
    internal int[] RandomNumbers { get; } = [Random.Shared.Next(), Random.Shared.Next(), Random.Shared.Next()];

    /// <summary>Raised before anything changes the referee's copy, when all before it is over.</summary>
    public event Action? Settled;

    internal static GameInteractionSettings Settings => SettingsManager.Instance.GameInteractionSettings;

    static RealtimeClient Client => NetworkingService.Client;

    /// <summary>Tells devices something: all of a group, or those of it that are listed.</summary>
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

    /// <summary>Both players are there: decides who begins.</summary>
    public virtual void GameReady()
    {
        match.DrawBeginner(RandomNumbers[0]);
        SendToHumans(NetworkProtocol.GameReady, match.CreateGameReady);
    }

    public virtual void SetupGame() => match.SetUp(seed: RandomNumbers[2]);

    public virtual void StartGame()
    {
        gameFinished = hasRefused = false;
        match.Start(order: RandomNumbers[1]);
        SendToHumans(NetworkProtocol.StartGame, match.CreateStartGame);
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

    /// <summary>Returns what a device asks for. Null if its player may not do that now.</summary>
    internal MatchAction? ReadRequest(byte code, object? content, int sender)
    {
        if (gameFinished || match.ReadRequest(sender, code, content) is not { } action)
            return null;
        // What was still to happen has happened now, and may have ended the match.
        return gameFinished || Refuses(action) ? null : action;
    }

    /// <summary>Tells the other player of an action, and then does it on the referee's copy.</summary>
    internal void Execute(MatchAction? action)
    {
        if (action is null)
            return;
        var (code, message) = ActionEvents.Relay(action, gameState);
        var other = gameState.GetOppositePlayer(action.Player)!.playerInfo!.ActorNumber;
        RaiseNetworkEvent([other], code, message.SeralizeData(), ReceiverGroup.Others);
        match.Do(action);
    }

    /// <summary>Starts with a new copy when the match is over.</summary>
    [MemberNotNull(nameof(match))]
    internal void ResetMatch()
    {
        match = new RefereedMatch(new RefereeEnvironment(this), GetGameProperties, Settings);
        match.Ended += EndGame;
        match.Settled += () => Settled?.Invoke();
    }

    /// <summary>Tells each human player's device, in the order in which they registered.</summary>
    internal void SendToHumans(byte code, Func<PlayerInfo, SeralizedMessage> message)
    {
        foreach (var player in gameState.players.Values.ToArray())
            if (player.player.isHuman)
                RaiseNetworkEvent([player.playerInfo!.ActorNumber], code, message(player).SeralizeData(),
                    ReceiverGroup.All);
    }

    /// <summary>
    /// Whether the rules forbid the action. No unchanged game asks for such an action, so nobody is told. The computer
    /// would wait forever for the result, so it gets what it asks for.
    /// </summary>
    bool Refuses(MatchAction action)
    {
        if (action.WhyNot(gameState) is not { } reason)
            return false;
        // Whoever goes on asking must not fill the log.
        if (!hasRefused)
            Log.Warning($"Against the rules: player {action.Player} in turn {currentTurn}, {reason}");
        hasRefused = true;
        return reason == Hindrance.NotFound || gameState.players[action.Player].player.isHuman || !Client.OfflineMode;
    }
}
