using Korvu.Records.Tables;

namespace Korvu.Rules.Match;

/// <summary>
/// The referee's copy of a match, and everything that the referee does to it. One player's game is the referee and has
/// such a copy. The server has another one for each match between players, and gets the same result.
/// </summary>
public sealed class RefereedMatch(
    IMatchEnvironment environment, GameProperties properties, GameInteractionSettings settings)
{
    const int Deck = (int)GameZonesEnum.Deck, Hand = (int)GameZonesEnum.Hand;

    /// <summary>The players who have chosen their starting hands.</summary>
    readonly HashSet<int> ready = [];

    public GameState State { get; } = new(environment);

    /// <summary>The network id of the player whose turn it is, or who will begin.</summary>
    public int CurrentPlayer { get; set; }

    /// <summary>The seed for the random numbers of all copies.</summary>
    public int Seed { get; private set; }

    /// <summary>Whether both players have chosen their starting hands.</summary>
    public bool IsReady => ready.Count == 2;

    EffectSolver Solver => State.effectSolver!;

    /// <summary>Raised before an action changes this copy, when everything before it is over.</summary>
    public event Action? Settled;

    /// <summary>Raised when a player fulfils a condition that ends the match.</summary>
    public event Action<PlayerInfo, EndGameType>? Ended;

    public void Register(PlayerInfo player, IEnumerable<CardID> deck)
    {
        player.SetUp(withSharedZones: false);
        foreach (var condition in properties.endGameConditions)
            Watch(player, condition);
        foreach (var card in deck)
            player.CreateCardAndAddToDeck(card);
        State.players[player.photonID] = player;
    }

    /// <summary>Chooses who begins by a random number. The other player gets the mana coin.</summary>
    public void DrawBeginner(int randomNumber)
    {
        CurrentPlayer = State.GetPlayersById()[randomNumber & 1].photonID;
        var coin = new CardID(settings.ManaCoinCardID, false);
        State.GetOppositePlayer(CurrentPlayer)!.CreateCardAndAddToDeck(coin);
    }

    /// <summary>
    /// Gives a player his starting hand. False if he has one already, or if he may not have these cards.
    /// </summary>
    public bool AcceptHand(int sender, StartingHandSelectionMessage choice)
    {
        if (State.players.Count < 2 || State.GetPlayer(choice.playerNetId) is not { } player
            || !player.BelongsTo(sender)
            || ready.Contains(player.photonID) || !MayStartWith(player, choice.cardIds))
            return false;
        ready.Add(player.photonID);
        new MoveSpecificCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, choice.cardIds, _startingHand: true)
            .Resolve(State, player, null, null, 0);
        return true;
    }

    public bool HasChosenHand(PlayerInfo player) => ready.Contains(player.photonID);

    public void SetUp(int seed)
    {
        State.isMasterGameState = true;
        State.currentPlayer = State.GetPlayer(CurrentPlayer);
        State.currentOpponent = State.GetOppositePlayer(CurrentPlayer);
        var solver = new EffectSolver(State, Seed = seed);
        foreach (var player in State.players.Values)
            solver.SetTriggers(player);
    }

    /// <param name="order">The seed for shuffling the decks. Only the referee may know it.</param>
    public void Start(int order)
    {
        State.deckOrder = new MatchRandom(order);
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
        Settled?.Invoke();
        foreach (var action in properties.turnStartActions)
            action.Execute(State);
        Solver.OnTurnStarted(CurrentPlayer);
        Solver.FinishPending();
    }

    /// <summary>
    /// Reads a request from a player's device, after finishing everything before it. Returns null if it is not this
    /// player's turn.
    /// </summary>
    public MatchAction? ReadRequest(int sender, byte code, object? content)
    {
        if (State.turn == 0)
            return null;
        Solver.FinishPending();
        var action = ActionEvents.Read(code, content, CurrentPlayer);
        return action is not null && State.GetActingPlayer(action.Player, sender) is not null ? action : null;
    }

    /// <summary>
    /// Carries out an allowed action at once, without animations. So the devices hear about each drawn card before they
    /// need it.
    /// </summary>
    public void Do(MatchAction action)
    {
        Settled?.Invoke();
        if (action is MatchAction.EndTurn)
            foreach (var ending in properties.turnEndActions)
                ending.Execute(State);
        else
            State.players[action.Player].hasTakenAnyAction = true;
        action.Do(State);
        Solver.FinishPending();
        if (action is MatchAction.EndTurn)
            CurrentPlayer = State.GetOppositePlayer(CurrentPlayer)!.photonID;
    }

    // The messages for a player.

    public GameReadyMessage CreateGameReady(PlayerInfo player) =>
        new() { recipientNetId = player.photonID, activePlayerPhotonID = CurrentPlayer };

    public StartGameMessage CreateStartGame(PlayerInfo player) => new()
    {
        recipientNetId = player.photonID,
        turnDuration = State.turnDuration,
        player = Show(player),
        opponent = Show(State.GetOppositePlayer(player.photonID)!),
        rngSeed = Seed,
    };

    public StartTurnMessage CreateStartTurn(PlayerInfo player) => new()
    {
        viewID = player.photonID,
        activePlayer = CurrentPlayer,
        turn = State.turn,
        player = Show(player),
        opponent = Show(State.GetOppositePlayer(player.photonID)!),
        turnDuration = State.turnDuration,
    };

    /// <summary>Creates the message that ends a turn. The devices end the turn before the referee does.</summary>
    public EndTurnMessage CreateEndTurn(PlayerInfo player) =>
        new() { viewID = player.photonID, activePlayer = CurrentPlayer };

    NetPlayerInfo Show(PlayerInfo player) => Snapshots.Take(player, environment.tables, ignoreVisability: false);

    /// <summary>If a deck is too small for a full hand, the player may begin with fewer cards.</summary>
    bool MayStartWith(PlayerInfo player, CardID[] cards)
    {
        var deck = player.deck.cards;
        return player.MayStartWith(cards, begins: player.photonID == CurrentPlayer, settings)
            || deck.Count <= settings.NumStartingHandCards + 2 && cards.Length <= deck.Count;
    }

    void Watch(PlayerInfo player, EndGameCondition condition)
    {
        void Check()
        {
            if (condition.IsTrue(player))
                Ended?.Invoke(player, condition.type);
        }

        if (condition is PlayerStatEndGameCondition stat)
            player.stats[stat.statId].onValueChanged += (_, _, _) => Check();
        else if (condition is CardsInZoneEndGameCondition zone)
            player.zones[zone.zoneId].onZoneChanged += _ => Check();
    }
}
