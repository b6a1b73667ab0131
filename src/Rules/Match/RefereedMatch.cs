using Korvu.Records.Tables;

namespace Korvu.Rules.Match;

/// <summary>
/// The referee's copy of a match, and everything that the referee does to it. The referee runs in the game of one
/// player. The server uses this class as well, to check the referee.
/// </summary>
public sealed class RefereedMatch(
    IMatchEnvironment environment, GameProperties properties, GameInteractionSettings settings)
{
    const int Deck = (int)GameZonesEnum.Deck, Hand = (int)GameZonesEnum.Hand;

    /// <summary>The players who have chosen their starting hands.</summary>
    readonly HashSet<int> readyPlayerIds = [];

    public GameState State { get; } = new(environment);

    /// <summary>
    /// The network id of the player whose turn it is. Before the first turn, the player who will begin.
    /// </summary>
    public int CurrentPlayer { get; set; }

    /// <summary>The seed for all random numbers except those that shuffle the decks.</summary>
    public int Seed { get; private set; }

    /// <summary>Whether both players have chosen their starting hands.</summary>
    public bool IsReady => readyPlayerIds.Count == 2;

    EffectSolver Solver => State.effectSolver!;

    /// <summary>Raised before each turn and each action, when all earlier effects have ended.</summary>
    public event Action? ActionStarting;

    /// <summary>Raised when a player fulfils a condition that ends the match.</summary>
    public event Action<PlayerInfo, EndGameType>? Ended;

    public void Register(PlayerInfo player, IEnumerable<CardID> deck)
    {
        player.SetUp(withSharedZones: false);
        foreach (var condition in properties.endGameConditions)
            WatchCondition(player, condition);
        foreach (var card in deck)
            player.CreateCardAndAddToDeck(card);
        State.players[player.photonID] = player;
    }

    /// <summary>
    /// Uses a random number to choose who begins. Adds the mana coin, a spell that gives extra Mana, to the other
    /// player's deck.
    /// </summary>
    public void ChooseFirstPlayer(int randomNumber)
    {
        CurrentPlayer = State.GetSortedPlayers()[randomNumber & 1].photonID;
        var coin = new CardID(settings.ManaCoinCardID, false);
        State.GetOppositePlayer(CurrentPlayer)!.CreateCardAndAddToDeck(coin);
    }

    /// <summary>
    /// Gives a player his starting hand. Returns false if he already has one or may not choose these cards.
    /// </summary>
    public bool AcceptHand(int sender, StartingHandSelectionMessage choice)
    {
        if (State.players.Count < 2 || State.GetPlayer(choice.playerNetId) is not { } player
            || !player.BelongsTo(sender)
            || readyPlayerIds.Contains(player.photonID) || !MayStartWith(player, choice.cardIds))
            return false;
        readyPlayerIds.Add(player.photonID);
        new MoveSpecificCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, choice.cardIds, _startingHand: true)
            .Resolve(State, player, null, null, 0);
        return true;
    }

    public bool HasChosenHand(PlayerInfo player) => readyPlayerIds.Contains(player.photonID);

    public void SetUp(int seed)
    {
        State.isMasterGameState = true;
        State.currentPlayer = State.GetPlayer(CurrentPlayer);
        State.currentOpponent = State.GetOppositePlayer(CurrentPlayer);
        var solver = new EffectSolver(State, Seed = seed);
        foreach (var player in State.players.Values)
            solver.SetTriggers(player);
    }

    /// <param name="deckSeed">The seed for shuffling the decks. The players must not know it.</param>
    public void Start(int deckSeed)
    {
        State.deckRandom = new MatchRandom(deckSeed);
        State.turn = 0;
        foreach (var action in properties.gameStartActions)
            action.Execute(State);
    }

    public void StartTurn()
    {
        State.turn++;
        var player = State.currentPlayer = State.GetPlayer(CurrentPlayer)!;
        State.currentOpponent = State.GetOppositePlayer(CurrentPlayer);
        player.hasTakenAnyAction = false;
        player.numTurn++;
        ActionStarting?.Invoke();
        foreach (var action in properties.turnStartActions)
            action.Execute(State);
        Solver.OnTurnStarted(CurrentPlayer);
        Solver.TryFinishDelayedActions();
    }

    /// <summary>
    /// Completes all earlier actions, and then reads a request from a player's device. Returns null if the request
    /// is unknown or if it is not this player's turn.
    /// </summary>
    public MatchAction? ReadRequest(int sender, byte code, object? content)
    {
        if (State.turn == 0)
            return null;
        Solver.TryFinishDelayedActions();
        var action = ActionEvents.Read(code, content, CurrentPlayer);
        return action is not null && State.GetActingPlayer(action.Player, sender) is not null ? action : null;
    }

    /// <summary>Carries out an action with all its consequences. Does not check whether it is allowed.</summary>
    public void Execute(MatchAction action)
    {
        ActionStarting?.Invoke();
        if (action is MatchAction.EndTurn)
            foreach (var turnEndAction in properties.turnEndActions)
                turnEndAction.Execute(State);
        else
            State.players[action.Player].hasTakenAnyAction = true;
        action.Execute(State);
        Solver.TryFinishDelayedActions();
        if (action is MatchAction.EndTurn)
            CurrentPlayer = State.GetOppositePlayer(CurrentPlayer)!.photonID;
    }

    public GameReadyMessage CreateGameReadyMessage(PlayerInfo player) =>
        new() { recipientNetId = player.photonID, activePlayerPhotonID = CurrentPlayer };

    public StartGameMessage CreateStartGameMessage(PlayerInfo player) => new()
    {
        recipientNetId = player.photonID,
        turnDuration = State.turnDuration,
        player = CreateSnapshot(player),
        opponent = CreateSnapshot(State.GetOppositePlayer(player.photonID)!),
        rngSeed = Seed,
    };

    public StartTurnMessage CreateStartTurnMessage(PlayerInfo player) => new()
    {
        viewID = player.photonID,
        activePlayer = CurrentPlayer,
        turn = State.turn,
        player = CreateSnapshot(player),
        opponent = CreateSnapshot(State.GetOppositePlayer(player.photonID)!),
        turnDuration = State.turnDuration,
    };

    /// <summary>Creates the message that the turn ends. Call this before the turn ends on this copy.</summary>
    public EndTurnMessage CreateEndTurnMessage(PlayerInfo player) =>
        new() { viewID = player.photonID, activePlayer = CurrentPlayer };

    NetPlayerInfo CreateSnapshot(PlayerInfo player) =>
        Snapshots.Take(player, environment.tables, ignoreVisability: false);

    /// <summary>If the deck is too small for a full hand, the player may begin with fewer cards.</summary>
    bool MayStartWith(PlayerInfo player, CardID[] cards)
    {
        var deck = player.deck.cards;
        return player.MayStartWith(cards, begins: player.photonID == CurrentPlayer, settings)
            || deck.Count <= settings.NumStartingHandCards + 2 && cards.Length <= deck.Count;
    }

    void WatchCondition(PlayerInfo player, EndGameCondition condition)
    {
        void Check()
        {
            if (condition.IsTrue(player))
                Ended?.Invoke(player, condition.type);
        }

        if (condition is PlayerStatEndGameCondition statCondition)
            player.stats[statCondition.statId].onValueChanged += (_, _, _) => Check();
        else if (condition is CardsInZoneEndGameCondition zoneCondition)
            player.zones[zoneCondition.zoneId].onZoneChanged += _ => Check();
    }
}
