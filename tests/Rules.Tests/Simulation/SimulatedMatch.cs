using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>How many copies of a match are played, and what the devices know.</summary>
public enum Copies
{
    /// <summary>The referee's alone: the fastest.</summary>
    RefereeOnly,

    /// <summary>The referee's and two devices' that know both hands.</summary>
    OpenHands,

    /// <summary>The referee's and two devices' that know the opponent's hand only by number.</summary>
    HiddenHands,
}

/// <summary>A whole match between two random players, from a seed. After every step the copies must be equal.</summary>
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
    readonly List<GameAction> turnStartActions;
    readonly List<EndGameCondition> endGameConditions;

    public SimulatedMatch(CardList pool, int seed, Copies kind)
    {
        this.pool = pool;
        this.seed = seed;
        random = new MatchRandom(~seed);
        int[] players = [First, Second];
        referee = new MatchCopy(pool, null, true, seed, players) { HasDevices = kind != Copies.RefereeOnly };
        devices = kind == Copies.RefereeOnly
            ? []
            : [.. players.Select(id => new MatchCopy(pool, id, kind == Copies.OpenHands, seed, players))];
        copies = [referee, .. devices];
        turnStartActions = properties.turnStartActions;
        endGameConditions = properties.endGameConditions;
    }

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
            MatchAction? action = null;
            while (Winner == 0 && action is not MatchAction.EndTurn)
            {
                var view = devices.Length == 0 ? referee : devices[Turns % 2];
                action = player.Choose(view.state);
                Do(copy => action.Execute(copy, referee), action);
            }
            Turns++;
        }
        return this;
    }

    void Deal()
    {
        foreach (var player in referee.state.players.Values)
            foreach (var card in pool.CreateDeck(random))
                player.CreateCardAndAddToDeck(card);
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
        if (device.Sees(player.photonID)) from.cards.ForEach(card => to.AddCard(WireCard.Of(card).Create(device, copy)));
        else to.numCards = from.cards.Count;
    }

    void StartTurn(int id)
    {
        var state = referee.state;
        (state.currentPlayer, state.currentOpponent) = (state.players[id], state.GetOppositePlayer(id));
        state.currentPlayer.numTurn++;
        foreach (var copy in copies) copy.state.turn = Turns + 1;
        foreach (var copy in devices) copy.state.SetActivePlayer(id);

        // The devices learn of the new Mana from the referee, and of the draw by its announcement.
        turnStartActions[0].Execute(state);
        var mana = state.currentPlayer.namedStats[PlayerStatsEnum.Mana].baseValue;
        foreach (var copy in devices) copy.state.players[id].namedStats[PlayerStatsEnum.Mana].baseValue = mana;
        foreach (var action in turnStartActions.Skip(1)) action.Execute(state);
        Do(copy => { }, "draw");
        Do(copy => copy.solver.OnTurnStarted(id), "start of turn");
    }

    /// <summary>Does one thing on every copy, then what follows from it, step by step.</summary>
    void Do(Action<MatchCopy> operation, object name)
    {
        foreach (var copy in copies) operation(copy);
        Compare(name);
        // Players do not always wait for what they have set off.
        var patience = random.Next(4) == 0 ? random.Next(3) : MostSteps;
        var steps = 0;
        while (steps < patience && Step(name))
            if (++steps == MostSteps) throw new InvalidOperationException($"Match {seed}, turn {Turns}: there is no end to {name}.");
        Winner = FindWinner();
    }

    /// <summary>Runs what each copy has put off next. False when nothing is left.</summary>
    bool Step(object name)
    {
        var ran = referee.state.clock.RunNext();
        foreach (var device in devices)
            if (device.state.clock.RunNext() != ran) throw Difference("what is still to come", name);
        if (ran) Compare(name);
        return ran;
    }

    void Compare(object name)
    {
        while (referee.Announcements.TryDequeue(out var announcement))
            foreach (var device in devices) announcement(device);
        foreach (var device in devices)
            if (StateHash.Of(device.state, device.Sees) != StateHash.Of(referee.state, device.Sees))
                throw Difference(StateHash.Difference(referee.state, device.state, device.Sees), name);
    }

    InvalidOperationException Difference(string what, object name) =>
        new($"Match {seed}, turn {Turns}: the copies differ after {name}: {what}.");

    int FindWinner()
    {
        foreach (var condition in endGameConditions)
            foreach (var player in referee.state.players.Values)
                if (condition.IsTrue(player)) return referee.state.GetOppositePlayer(player.photonID)!.photonID;
        return 0;
    }
}
