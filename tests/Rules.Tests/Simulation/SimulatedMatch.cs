using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>How many copies of a match are played.</summary>
public enum Copies
{
    /// <summary>The referee's alone: the fastest.</summary>
    RefereeOnly,

    /// <summary>The referee's and two devices'.</summary>
    All,
}

/// <summary>A whole match between two random players, from a seed. After every action the copies must be equal.</summary>
public class SimulatedMatch
{
    const int First = 11;
    const int Second = 12;
    const int MostTurns = 300;
    const int MostSteps = 5000;

    readonly CardList pool;
    readonly int seed;
    readonly MatchRandom random;
    readonly MatchCopy referee;
    readonly MatchCopy[] devices;
    readonly MatchCopy[] copies;
    readonly GameProperties properties = new();
    readonly MatchScript? replayed;
    readonly List<GameAction> turnStartActions;

    /// <param name="replayed">What the players do, if they need not think.</param>
    public SimulatedMatch(CardList pool, int seed, Copies kind, MatchScript? replayed = null)
    {
        this.replayed = replayed;
        this.pool = pool;
        this.seed = seed;
        random = new MatchRandom(~seed);
        int[] players = [First, Second];
        referee = new MatchCopy(pool, null, seed, players);
        devices = kind == Copies.RefereeOnly ? [] : [.. players.Select(id => new MatchCopy(pool, id, seed, players))];
        referee.Devices.AddRange(devices);
        copies = [referee, .. devices];
        turnStartActions = properties.turnStartActions;
        foreach (var player in referee.state.players.Values) WatchForLoss(player);
    }

    public MatchScript Script { get; } = new();

    public int Turns { get; private set; }

    /// <summary>The network id of the winner.</summary>
    public int Winner { get; private set; }

    public ulong Hash => StateHash.Of(referee.state, _ => true);

    /// <summary>Plays to the end. Throws when the copies fall out of step or the match does not end.</summary>
    public SimulatedMatch Play()
    {
        Deal();
        RandomPlayer[] players = [new(First, random), new(Second, random)];
        while (Winner == 0)
        {
            if (Turns == MostTurns) throw new InvalidOperationException($"Match {seed} does not end.");
            var player = players[Turns % 2];
            var id = Turns % 2 == 0 ? First : Second;
            StartTurn(id);
            player.StartTurn();
            var view = devices.Length == 0 ? referee : devices[Turns % 2];
            MatchAction? action = null;
            while (Winner == 0 && action is not MatchAction.EndTurn)
            {
                action = replayed?.Actions[Script.Actions.Count] ?? player.Choose(view.state);
                Script.Actions.Add(action);
                Do(action.Execute, action, [.. devices, referee]);
            }
            Turns++;
        }
        return this;
    }

    void Deal()
    {
        foreach (var player in referee.state.players.Values)
        {
            var deck = replayed?.Decks[Script.Decks.Count] ?? pool.CreateDeck(random);
            Script.Decks.Add(deck);
            foreach (var card in deck) player.CreateCardAndAddToDeck(card);
        }
        referee.state.players[Second].CreateCardAndAddToDeck(new CardID(pool.manaCoin, false));
        referee.state.currentPlayer = referee.state.players[First];
        referee.state.currentOpponent = referee.state.players[Second];
        foreach (var action in properties.gameStartActions) action.Execute(referee.state);
        foreach (var player in referee.state.players.Values)
            new MoveCardsAction(0, 1, GameActionTarget.CurrentPlayer, player.photonID == First ? 3 : 4)
                .Resolve(referee.state, player, null, null, 0);

        foreach (var copy in copies)
        {
            var solver = new EffectSolver(copy.state, seed);
            foreach (var player in copy.state.players.Values) solver.SetTriggers(player);
        }
        foreach (var device in devices)
            foreach (var player in referee.state.players.Values)
                LoadHand(device, player);
    }

    static void LoadHand(MatchCopy device, PlayerInfo player)
    {
        var copy = device.state.players[player.photonID];
        copy.currentCardInstanceId = player.currentCardInstanceId;
        var (from, to) = (player.namedZones[GameZonesEnum.Hand], copy.namedZones[GameZonesEnum.Hand]);
        from.cards.ForEach(card => to.AddCard(WireCard.Of(card).Create(device, copy)));
    }

    void StartTurn(int id)
    {
        var state = referee.state;
        (state.currentPlayer, state.currentOpponent) = (state.players[id], state.GetOppositePlayer(id));
        foreach (var device in devices) device.state.SetActivePlayer(id);
        Do(copy =>
        {
            var player = copy.state.players[id];
            copy.state.turn = Turns + 1;
            player.numTurn++;
            foreach (var action in turnStartActions) action.Resolve(copy.state, player, null, null, 0);
            copy.solver.OnTurnStarted(id);
        }, "the start of the turn", copies);
    }

    /// <summary>
    /// Does one thing on every copy: first on the devices, where a player did it, or on the referee's, which has drawn by the time
    /// the devices hear of it. What follows, each copy does at its own pace.
    /// </summary>
    void Do(Action<MatchCopy> operation, object name, ReadOnlySpan<MatchCopy> inOrder)
    {
        foreach (var copy in inOrder)
        {
            copy.HearAll();
            operation(copy);
        }
        for (var steps = devices.Length == 0 ? 0 : random.Next(12); steps > 0; steps--) copies[random.Next(copies.Length)].GoOn();

        foreach (var copy in copies)
        {
            var steps = 0;
            while (copy.GoOn())
                if (++steps == MostSteps) throw new InvalidOperationException($"Match {seed}, turn {Turns}: there is no end to {name}.");
            if (!copy.solver.FinishPending()) throw Difference("a draw that never came", name);
        }
        Compare(name);
    }

    void Compare(object name)
    {
        foreach (var device in devices)
            if (StateHash.Of(device.state, _ => true) != Hash)
                throw Difference(StateHash.Difference(referee.state, device.state, _ => true), name);
    }

    InvalidOperationException Difference(string what, object name) =>
        new($"Match {seed}, turn {Turns}: the copies differ after {name}: {what}.");

    void WatchForLoss(PlayerInfo player)
    {
        foreach (var condition in properties.endGameConditions.OfType<PlayerStatEndGameCondition>())
            player.stats[condition.statId].onValueChanged += (_, _, _) =>
            {
                if (Winner == 0 && condition.IsTrue(player)) Winner = referee.state.GetOppositePlayer(player.photonID)!.photonID;
            };
    }
}
