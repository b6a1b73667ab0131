using Korvu.Records.Tables;

namespace Korvu.Rules.Match;

/// <summary>The referee's copy of a match. The server keeps an equal copy to check the referee.</summary>
public sealed class RefereedMatch(
    IMatchEnvironment environment, GameProperties properties, GameInteractionSettings settings)
{
    const int Deck = (int)GameZonesEnum.Deck, Hand = (int)GameZonesEnum.Hand;

    readonly HashSet<int> idsOfPlayersWithHand = [];

    public GameState State { get; } = new(environment);

    /// <summary>The network id of the player whose turn it is, or who will have the first turn.</summary>
    public int CurrentPlayer { get; set; }

    public int EffectSeed { get; private set; }

    public bool AreStartingHandsDealt => idsOfPlayersWithHand.Count == 2;

    EffectSolver Solver => State.effectSolver!;

    public event Action? BeforeTurnOrAction;

    public event Action<PlayerInfo, EndGameType>? Ended;

    public void Register(PlayerInfo player, IEnumerable<CardID> deck)
    {
        player.SetUp(alsoAddSharedZones: false);
        foreach (var condition in properties.endGameConditions)
            WatchEndCondition(player, condition);
        foreach (var card in deck)
            player.CreateCardAndAddToDeck(card);
        State.players[player.photonID] = player;
    }

    public void ChooseFirstPlayer(int randomNumber)
    {
        CurrentPlayer = State.GetPlayersSortedById()[randomNumber & 1].photonID;
        // The player with the second turn starts with the mana coin. The coin must be in the deck, because starting
        // hands are taken from the deck.
        var manaCoin = new CardID(settings.ManaCoinCardID, _isGold: false);
        State.GetOppositePlayer(CurrentPlayer)!.CreateCardAndAddToDeck(manaCoin);
    }

    public bool TryDealStartingHand(int sender, StartingHandSelectionMessage choice)
    {
        if (State.players.Count < 2 || State.GetPlayer(choice.playerNetId) is not { } player
            || !player.IsOnDevice(sender)
            || idsOfPlayersWithHand.Contains(player.photonID) || !IsHandAllowed(player, choice.cardIds))
            return false;
        idsOfPlayersWithHand.Add(player.photonID);
        new MoveSpecificCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, choice.cardIds, _startingHand: true)
            .Resolve(State, player, card: null, intialCard: null, abilityID: 0);
        return true;
    }

    public bool HasStartingHand(PlayerInfo player) => idsOfPlayersWithHand.Contains(player.photonID);

    public void SetUpEffects(int effectSeed)
    {
        State.isMasterGameState = true;
        State.currentPlayer = State.GetPlayer(CurrentPlayer);
        State.currentOpponent = State.GetOppositePlayer(CurrentPlayer);
        var solver = new EffectSolver(State, EffectSeed = effectSeed);
        foreach (var player in State.players.Values)
            solver.SetTriggers(player);
    }

    /// <param name="deckSeed">Players must not know this seed, because it determines the order of their decks.</param>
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
        BeforeTurnOrAction?.Invoke();
        foreach (var action in properties.turnStartActions)
            action.Execute(State);
        Solver.OnTurnStarted(CurrentPlayer);
        Solver.TryFinishDelayedActions();
    }

    /// <summary>
    /// Finishes all earlier actions first. Returns null if the request is unknown or if it is not the sender's turn.
    /// </summary>
    public PlayerAction? ReadRequest(int sender, byte code, object? content)
    {
        if (State.turn == 0)
            return null;
        Solver.TryFinishDelayedActions();
        var action = ActionEvents.ReadAction(code, content, CurrentPlayer);
        return action is not null && State.GetPlayerIfActive(action.Player, sender) is not null ? action : null;
    }

    /// <summary>Does not check whether the action is allowed.</summary>
    public void Execute(PlayerAction action)
    {
        BeforeTurnOrAction?.Invoke();
        if (action is PlayerAction.EndTurn)
            foreach (var turnEndAction in properties.turnEndActions)
                turnEndAction.Execute(State);
        else
            State.players[action.Player].hasTakenAnyAction = true;
        action.Execute(State);
        Solver.TryFinishDelayedActions();
        if (action is PlayerAction.EndTurn)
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
        rngSeed = EffectSeed,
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

    /// <summary>Must be called before the turn ends, because the message names the current player.</summary>
    public EndTurnMessage CreateEndTurnMessage(PlayerInfo player) =>
        new() { viewID = player.photonID, activePlayer = CurrentPlayer };

    NetPlayerInfo CreateSnapshot(PlayerInfo player) =>
        PlayerSnapshots.Take(player, environment.tables, ignoreVisability: false);

    bool IsHandAllowed(PlayerInfo player, CardID[] cardIds)
    {
        var deck = player.deck.cards;
        // The player with the second turn gets the mana coin and one more card.
        var largestStartingHandSize = settings.NumStartingHandCards + 2;
        return player.MayStartWith(cardIds, hasFirstTurn: player.photonID == CurrentPlayer, settings)
            // A small deck may have too few cards for a full hand, so a hand of any size is allowed.
            || deck.Count <= largestStartingHandSize && cardIds.Length <= deck.Count;
    }

    void WatchEndCondition(PlayerInfo player, EndGameCondition condition)
    {
        void EndIfFulfilled()
        {
            if (condition.IsTrue(player))
                Ended?.Invoke(player, condition.type);
        }

        if (condition is PlayerStatEndGameCondition statCondition)
            player.stats[statCondition.statId].onValueChanged += (_, _, _) => EndIfFulfilled();
        else if (condition is CardsInZoneEndGameCondition zoneCondition)
            player.zones[zoneCondition.zoneId].onZoneChanged += _ => EndIfFulfilled();
    }
}
