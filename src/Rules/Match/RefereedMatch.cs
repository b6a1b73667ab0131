using Korvu.Records.Tables;

namespace Korvu.Rules.Match;

/// <summary>
/// A match as its referee knows it, and all that he does to it. The game that referees has one. The server follows each match between players
/// in another, so both come to the same end.
/// </summary>
public sealed class RefereedMatch(IMatchEnvironment environment, GameProperties properties, GameInteractionSettings settings)
{
    const int Deck = (int)GameZonesEnum.Deck, Hand = (int)GameZonesEnum.Hand;

    readonly HashSet<int> ready = [];

    public GameState State { get; } = new(environment);

    /// <summary>Whose turn it is, or who will begin.</summary>
    public int CurrentPlayer { get; set; }

    /// <summary>The random numbers of every copy start from it.</summary>
    public int Seed { get; private set; }

    /// <summary>Both players have chosen the cards that they start with.</summary>
    public bool IsReady => ready.Count == 2;

    EffectSolver Solver => State.effectSolver!;

    /// <summary>Raised before anything changes this copy, when all before it is over.</summary>
    public event Action? Settled;

    /// <summary>Something is true of a player that ends the match.</summary>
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

    /// <summary>Lets the lot decide who begins. The other one gets the mana coin.</summary>
    public void DrawBeginner(int lot)
    {
        CurrentPlayer = State.GetPlayersById()[lot & 1].photonID;
        State.GetOppositePlayer(CurrentPlayer)!.CreateCardAndAddToDeck(new CardID(settings.ManaCoinCardID, false));
    }

    /// <summary>Gives a player the cards that he has chosen to start with. False where he may not have them, or has chosen before.</summary>
    public bool TakeHand(int sender, StartingHandSelectionMessage choice)
    {
        if (State.players.Count < 2 || State.GetPlayer(choice.playerNetId) is not { } player || !player.BelongsTo(sender)
            || ready.Contains(player.photonID) || !MayStartWith(player, choice.cardIds))
            return false;
        ready.Add(player.photonID);
        new MoveSpecificCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, choice.cardIds, _startingHand: true).Resolve(State, player, null, null, 0);
        return true;
    }

    public bool HasFirstCards(PlayerInfo player) => ready.Contains(player.photonID);

    public void SetUp(int seed)
    {
        State.isMasterGameState = true;
        State.currentPlayer = State.GetPlayer(CurrentPlayer);
        State.currentOpponent = State.GetOppositePlayer(CurrentPlayer);
        var solver = new EffectSolver(State, Seed = seed);
        foreach (var player in State.players.Values)
            solver.SetTriggers(player);
    }

    /// <param name="order">The order of the decks follows from it. Nobody but the referee may know it.</param>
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

    /// <summary>What a device asks for, if it may speak for the player whose turn it is. All that came before is over then.</summary>
    public MatchAction? Hear(int sender, byte code, object? content)
    {
        if (State.turn == 0)
            return null;
        Solver.FinishPending();
        return ActionEvents.Read(code, content, CurrentPlayer) is { } action && State.GetActingPlayer(action.Player, sender) is not null ? action : null;
    }

    /// <summary>
    /// Does what a player may do. A referee does not wait for what can be seen: whatever follows from it happens now, so that the devices know of
    /// every draw before they come to it.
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

    // What the referee tells a player.

    public GameReadyMessage TellReady(PlayerInfo player) => new() { recipientNetId = player.photonID, activePlayerPhotonID = CurrentPlayer };

    public StartGameMessage TellStart(PlayerInfo player) => new()
    {
        recipientNetId = player.photonID,
        turnDuration = State.turnDuration,
        player = Show(player),
        opponent = Show(State.GetOppositePlayer(player.photonID)!),
        rngSeed = Seed,
    };

    public StartTurnMessage TellTurn(PlayerInfo player) => new()
    {
        viewID = player.photonID,
        activePlayer = CurrentPlayer,
        turn = State.turn,
        player = Show(player),
        opponent = Show(State.GetOppositePlayer(player.photonID)!),
        turnDuration = State.turnDuration,
    };

    NetPlayerInfo Show(PlayerInfo player) => Snapshots.Take(player, environment.tables, ignoreVisability: false);

    /// <summary>A deck that is too small for a full hand gives what it has.</summary>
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
