using Korvu.Gameplay;
using Korvu.Records.Backend;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>A match between two simulated players.</summary>
class TournamentMatch : IMatchEnvironment
{
    const int MaxTurns = 120;

    readonly CardCatalogue cards;
    readonly Random random;
    readonly GameState state;
    readonly HashSet<RuntimeCard> initialisedFighters = [];
    readonly GameProperties rules = new();
    readonly PlayerInfo[] players;
    readonly Func<IEnumerable<PlayerAction>>[] strategies;

    /// <summary>The number of turns of both players together.</summary>
    public int TurnCount { get; private set; }

    /// <summary>0 for the first contestant, who begins, or 1 for the second. Null if the match did not end.</summary>
    public int? WinnerIndex { get; private set; }

    /// <summary>Healing is not subtracted.</summary>
    public int[] LifeLost { get; } = new int[2];

    public int[] MostIdleTurnsInARow { get; } = new int[2];

    public TournamentMatch(CardCatalogue cards, Contestant first, Contestant second, int seed)
    {
        this.cards = cards;
        random = new Random(seed);
        state = new GameState(this) { isMasterGameState = true };
        players = [AddPlayer(first, playerNumber: 1), AddPlayer(second, playerNumber: 2)];
        strategies = [ChooseStrategy(first, players[0]), ChooseStrategy(second, players[1])];
        (state.currentPlayer, state.currentOpponent) = (players[0], players[1]);
        var solver = new EffectSolver(state, seed);
        foreach (var player in players)
            solver.SetTriggers(player);
    }

    public TournamentMatch Play()
    {
        var idleTurnCounts = new int[2];
        while (WinnerIndex is null && TurnCount < MaxTurns)
        {
            var playerIndex = TurnCount % 2;
            var player = players[playerIndex];
            (state.currentPlayer, state.currentOpponent) = (player, players[1 - playerIndex]);
            state.turn = TurnCount + 1;
            player.numTurn++;
            foreach (var action in rules.turnStartActions)
                action.Execute(state);
            state.effectSolver!.OnTurnStarted(player.photonID);
            ResolveEffectsAndFindWinner();

            idleTurnCounts[playerIndex]++;
            foreach (var action in strategies[playerIndex]().TakeWhile(_ => WinnerIndex is null))
            {
                idleTurnCounts[playerIndex] = 0;
                Execute(action);
            }
            MostIdleTurnsInARow[playerIndex] =
                Math.Max(MostIdleTurnsInARow[playerIndex], idleTurnCounts[playerIndex]);
            if (WinnerIndex is null)
                Execute(new PlayerAction.EndTurn(player.photonID));
            TurnCount++;
        }
        return this;
    }

    MatchTables IMatchEnvironment.tables => cards.Tables;

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(PlayfabDataClasses.CardID cardID) => cards.Find(cardID.id);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    PlayerInfo AddPlayer(Contestant contestant, int playerNumber)
    {
        var player = new PlayerInfo(this, new SimulatedNetworkPlayer(playerNumber));
        player.SetUp(alsoAddSharedZones: false);
        player.korvPower = cards.CreatePower(contestant.Power);
        state.players[playerNumber] = player;

        player.life.onValueChanged += (previousLife, life, _) =>
            LifeLost[playerNumber - 1] += Math.Max(0, previousLife - life.effectiveValue);

        var cardIds = contestant.Deck.ToArray();
        random.Shuffle(cardIds);
        var keptCount = playerNumber == 1 ? 3 : 4;
        var offeredCardIds = cardIds.Take(5)
            .OrderBy(id => contestant.PlaysLikeComputerOpponent ? 0 : cards.GetCost(id)).ToArray();
        foreach (var cardId in offeredCardIds[..keptCount])
            player.CreateCardAndAddToHand(new(cardId, _isGold: false));
        if (playerNumber == 2 && !contestant.PlaysLikeComputerOpponent)
            player.CreateCardAndAddToHand(new(cards.ManaCoinId, _isGold: false));
        var remainingCardIds = cardIds.Skip(5).Concat(offeredCardIds[keptCount..]).ToArray();
        random.Shuffle(remainingCardIds);
        foreach (var cardId in remainingCardIds)
            player.CreateCardAndAddToDeck(new(cardId, _isGold: false));
        return player;
    }

    Func<IEnumerable<PlayerAction>> ChooseStrategy(Contestant contestant, PlayerInfo player) =>
        contestant.PlaysLikeComputerOpponent
            ? new ComputerPlayer(state, player, random).ChooseActions
            : new SensiblePlayer(state, player).ChooseActions;

    void Execute(PlayerAction action)
    {
        if (action.FindRefusal(state) is { } reason)
            throw new InvalidOperationException($"{action} is against the rules: {reason}.");
        action.Execute(state);
        ResolveEffectsAndFindWinner();
    }

    void ResolveEffectsAndFindWinner()
    {
        InitialiseNewFighters();
        while (!state.clock.IsIdle)
        {
            state.clock.Advance(cards.Tables.triggerDelayMilliseconds);
            InitialiseNewFighters();
        }

        for (var i = 0; i < players.Length; i++)
            if (rules.endGameConditions.Exists(condition => condition.IsTrue(players[i])))
                WinnerIndex ??= 1 - i;
    }

    void InitialiseNewFighters()
    {
        foreach (var player in players)
            foreach (var card in player.board.cards)
                if (initialisedFighters.Add(card))
                    card.SetDefaultPassives();
    }

    record SimulatedNetworkPlayer(int viewID) : INetworkedPlayer
    {
        public bool isHuman => false;
        public bool belongsToThisDevice => false;
    }
}
