using Korvu.Gameplay;
using Korvu.Records.Backend;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>A match between two decks, on a single copy.</summary>
class TournamentMatch : IMatchEnvironment
{
    const int MostTurns = 120;

    readonly MatchCards cards;
    readonly Random random;
    readonly GameState state;
    readonly HashSet<RuntimeCard> arrived = [];
    readonly GameProperties rules = new();
    readonly PlayerInfo[] players;
    readonly Func<IEnumerable<MatchAction>>[] turns;

    /// <summary>How many turns both players have had together.</summary>
    public int Turns { get; private set; }

    /// <summary>0 for the first contestant, who begins, or 1 for the second. Null if the match did not end.</summary>
    public int? Winner { get; private set; }

    /// <summary>How much Stamina each hero has lost, even if he was healed later.</summary>
    public int[] StaminaLost { get; } = new int[2];

    /// <summary>How many turns in a row each player has done nothing, at most.</summary>
    public int[] LongestRest { get; } = new int[2];

    public TournamentMatch(MatchCards cards, Contestant first, Contestant second, int seed)
    {
        this.cards = cards;
        random = new Random(seed);
        state = new GameState(this) { isMasterGameState = true };
        players = [Seat(first, 1), Seat(second, 2)];
        turns = [Mind(first, players[0]), Mind(second, players[1])];
        (state.currentPlayer, state.currentOpponent) = (players[0], players[1]);
        var solver = new EffectSolver(state, seed);
        foreach (var player in players)
            solver.SetTriggers(player);
    }

    public TournamentMatch Play()
    {
        var rest = new int[2];
        while (Winner is null && Turns < MostTurns)
        {
            var seat = Turns % 2;
            var player = players[seat];
            (state.currentPlayer, state.currentOpponent) = (player, players[1 - seat]);
            state.turn = Turns + 1;
            player.numTurn++;
            foreach (var action in rules.turnStartActions)
                action.Execute(state);
            state.effectSolver!.OnTurnStarted(player.photonID);
            Settle();

            rest[seat]++;
            foreach (var action in turns[seat]().TakeWhile(_ => Winner is null))
            {
                rest[seat] = 0;
                Do(action);
            }
            LongestRest[seat] = Math.Max(LongestRest[seat], rest[seat]);
            if (Winner is null)
                Do(new MatchAction.EndTurn(player.photonID));
            Turns++;
        }
        return this;
    }

    MatchTables IMatchEnvironment.tables => cards.Tables;

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(PlayfabDataClasses.CardID cardID) => cards.Find(cardID.id);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    PlayerInfo Seat(Contestant contestant, int number)
    {
        var player = new PlayerInfo(this, new Participant(number));
        player.SetUp(withSharedZones: false);
        player.korvPower = cards.PowerOf(contestant.Power);
        state.players[number] = player;

        player.life.onValueChanged += (before, life, _) => StaminaLost[number - 1] += Math.Max(
            0, before - life.effectiveValue);

        // A newcomer keeps the cheapest of five cards. The second player keeps one more, and gets the mana coin.
        // The computer keeps the first cards and never gets the coin.
        var deck = contestant.Deck.ToArray();
        random.Shuffle(deck);
        var kept = number == 1 ? 3 : 4;
        var offered = deck.Take(5).OrderBy(card => contestant.IsComputer ? 0 : cards.CostOf(card)).ToArray();
        foreach (var card in offered[..kept])
            player.CreateCardAndAddToHand(new(card, false));
        if (number == 2 && !contestant.IsComputer)
            player.CreateCardAndAddToHand(new(cards.ManaCoin, false));
        var rest = deck.Skip(5).Concat(offered[kept..]).ToArray();
        random.Shuffle(rest);
        foreach (var card in rest)
            player.CreateCardAndAddToDeck(new(card, false));
        return player;
    }

    Func<IEnumerable<MatchAction>> Mind(Contestant contestant, PlayerInfo player) =>
        contestant.IsComputer ? new ComputerPlayer(state, player, random).PlayTurn : new SensiblePlayer(state, player)
            .PlayTurn;

    void Do(MatchAction action)
    {
        if (action.Check(state) is { } reason)
            throw new InvalidOperationException($"{action} is against the rules: {reason}.");
        action.Execute(state);
        Settle();
    }

    /// <summary>Lets everything happen that the last action has set off. New fighters have to rest.</summary>
    void Settle()
    {
        Rest();
        while (!state.clock.IsIdle)
        {
            state.clock.Advance(cards.Tables.moveTriggerDelay);
            Rest();
        }

        for (var i = 0; i < players.Length; i++)
            if (rules.endGameConditions.Exists(condition => condition.IsTrue(players[i])))
                Winner ??= 1 - i;
    }

    void Rest()
    {
        foreach (var player in players)
            foreach (var card in player.board.cards)
                if (arrived.Add(card))
                    card.SetDefaultPassives();
    }

    record Participant(int viewID) : INetworkedPlayer
    {
        public bool isHuman => true;
        public bool isMine => false;
    }
}
