using Korvu.Gameplay;
using Korvu.Records.Backend;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>A match between two simulated players.</summary>
class TournamentMatch : IMatchEnvironment
{
    const int MaxTurns = 120;

    readonly MatchCards cards;
    readonly Random random;
    readonly GameState state;
    readonly HashSet<RuntimeCard> initialisedFighters = [];
    readonly GameProperties rules = new();
    readonly PlayerInfo[] players;
    readonly Func<IEnumerable<MatchAction>>[] strategies;

    /// <summary>The number of turns of both players together.</summary>
    public int TurnCount { get; private set; }

    /// <summary>0 for the first contestant, who begins, or 1 for the second. Null if the match did not end.</summary>
    public int? WinnerIndex { get; private set; }

    /// <summary>The Life that each hero has lost. Healing is not subtracted.</summary>
    public int[] LifeLost { get; } = new int[2];

    /// <summary>For each player, the longest series of turns without an action.</summary>
    public int[] LongestInactivity { get; } = new int[2];

    public TournamentMatch(MatchCards cards, Contestant first, Contestant second, int seed)
    {
        this.cards = cards;
        random = new Random(seed);
        state = new GameState(this) { isMasterGameState = true };
        players = [AddPlayer(first, 1), AddPlayer(second, 2)];
        strategies = [ChooseStrategy(first, players[0]), ChooseStrategy(second, players[1])];
        (state.currentPlayer, state.currentOpponent) = (players[0], players[1]);
        var solver = new EffectSolver(state, seed);
        foreach (var player in players)
            solver.SetTriggers(player);
    }

    public TournamentMatch Play()
    {
        var inactiveTurns = new int[2];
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
            ResolveEffects();

            inactiveTurns[playerIndex]++;
            foreach (var action in strategies[playerIndex]().TakeWhile(_ => WinnerIndex is null))
            {
                inactiveTurns[playerIndex] = 0;
                Execute(action);
            }
            LongestInactivity[playerIndex] = Math.Max(LongestInactivity[playerIndex], inactiveTurns[playerIndex]);
            if (WinnerIndex is null)
                Execute(new MatchAction.EndTurn(player.photonID));
            TurnCount++;
        }
        return this;
    }

    MatchTables IMatchEnvironment.tables => cards.Tables;

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(PlayfabDataClasses.CardID cardID) => cards.Find(cardID.id);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    PlayerInfo AddPlayer(Contestant contestant, int number)
    {
        var player = new PlayerInfo(this, new Participant(number));
        player.SetUp(withSharedZones: false);
        player.korvPower = cards.CreatePower(contestant.Power);
        state.players[number] = player;

        player.life.onValueChanged += (previousLife, life, _) =>
            LifeLost[number - 1] += Math.Max(0, previousLife - life.effectiveValue);

        // The first player keeps three of five cards, and the second one four. The computer keeps the first cards, and
        // any other player the cheapest ones.
        var deck = contestant.Deck.ToArray();
        random.Shuffle(deck);
        var keptCount = number == 1 ? 3 : 4;
        var offeredCards = deck.Take(5).OrderBy(card => contestant.IsComputer ? 0 : cards.GetCost(card)).ToArray();
        foreach (var card in offeredCards[..keptCount])
            player.CreateCardAndAddToHand(new(card, false));
        // The second player also gets the mana coin, unless he is the computer.
        if (number == 2 && !contestant.IsComputer)
            player.CreateCardAndAddToHand(new(cards.ManaCoinId, false));
        var remainingCards = deck.Skip(5).Concat(offeredCards[keptCount..]).ToArray();
        random.Shuffle(remainingCards);
        foreach (var card in remainingCards)
            player.CreateCardAndAddToDeck(new(card, false));
        return player;
    }

    Func<IEnumerable<MatchAction>> ChooseStrategy(Contestant contestant, PlayerInfo player) =>
        contestant.IsComputer
            ? new ComputerPlayer(state, player, random).PlayTurn
            : new SensiblePlayer(state, player).PlayTurn;

    void Execute(MatchAction action)
    {
        if (action.FindRefusal(state) is { } reason)
            throw new InvalidOperationException($"{action} is against the rules: {reason}.");
        action.Execute(state);
        ResolveEffects();
    }

    /// <summary>Runs all effects of the last action, and ends the match if a player is defeated.</summary>
    void ResolveEffects()
    {
        InitialiseNewFighters();
        while (!state.clock.IsIdle)
        {
            state.clock.Advance(cards.Tables.moveTriggerDelay);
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

    record Participant(int viewID) : INetworkedPlayer
    {
        public bool isHuman => true;
        public bool isMine => false;
    }
}
