using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>How many copies of a match are played.</summary>
public enum Copies
{
    /// <summary>Only the referee's copy, which is fastest.</summary>
    RefereeOnly,

    /// <summary>The copies of the referee and of two devices.</summary>
    All,
}

/// <summary>Plays a whole match and compares all copies after each action.</summary>
public class SimulatedMatch
{
    const int First = 11;
    const int Second = 12;
    const int MaxTurns = 300;
    const int MaxSteps = 5000;

    readonly MatchRandom random;
    readonly MatchCopy referee;
    readonly MatchCopy[] devices;
    readonly MatchCopy[] refereeFirst;
    readonly MatchCopy[] refereeLast;
    readonly bool isReplayed;
    readonly (int player, int power)[] powers;
    readonly GameProperties properties = new();
    readonly List<GameAction> turnStartActions;

    /// <summary>A match between two random players.</summary>
    public SimulatedMatch(CardList pool, int seed, Copies kind)
        : this(pool, seed, kind, [PickPower(pool, seed, First), PickPower(pool, seed, Second)]) =>
        Deal(pool);

    /// <summary>Replays a match from its record.</summary>
    public SimulatedMatch(CardList pool, MatchScript record, Copies kind)
        : this(pool, record.Seed, kind, [.. record.Sides.Select(side => (side.Player, side.Power))])
    {
        (isReplayed, Script) = (true, record);
        foreach (var side in record.Sides) side.Deal(referee.state.players[side.Player]);
    }

    SimulatedMatch(CardList pool, int seed, Copies kind, (int player, int power)[] powers)
    {
        this.powers = powers;
        Script = new MatchScript { Seed = seed };
        random = new MatchRandom(~seed);
        referee = new MatchCopy(pool, null, seed, powers);
        devices = kind == Copies.RefereeOnly
            ? []
            : [.. powers.Select(side => new MatchCopy(pool, side.player, seed, powers))];
        referee.Devices.AddRange(devices);
        (refereeFirst, refereeLast) = ([referee, .. devices], [.. devices, referee]);
        turnStartActions = properties.turnStartActions;
        foreach (var player in referee.state.players.Values) WatchForLoss(player);
    }

    /// <summary>The record of this match.</summary>
    public MatchScript Script { get; }

    /// <summary>The number of actions that the players have carried out.</summary>
    public int Steps { get; private set; }

    public int Turns { get; private set; }

    /// <summary>The network id of the winner.</summary>
    public int Winner { get; private set; }

    public GameState State => referee.state;

    public ulong Hash => StateHash.Of(referee.state, _ => true);

    /// <summary>Plays the match to its end. Throws if copies differ, or if the match does not end.</summary>
    public SimulatedMatch Play()
    {
        foreach (var _ in PlaySteps()) { }
        return this;
    }

    /// <summary>
    /// Plays the match step by step. Returns each action after it has been carried out, and null after the start of a
    /// turn.
    /// </summary>
    public IEnumerable<MatchAction?> PlaySteps()
    {
        Begin();
        int[] ids = [.. referee.state.players.Keys];
        RandomPlayer[] players = [.. ids.Select(id => new RandomPlayer(id, random))];
        while (Winner == 0)
        {
            if (Turns == MaxTurns) throw new InvalidOperationException($"Match {Script.Seed} does not end.");
            var player = players[Turns % 2];
            StartTurn(ids[Turns % 2]);
            yield return null;

            var view = devices.Length == 0 ? referee : devices[Turns % 2];
            MatchAction? action = null;
            while (Winner == 0 && action is not MatchAction.EndTurn)
            {
                // The record may end before the match, if a player gave up or lost his connection.
                if (isReplayed && Steps == Script.Actions.Count) yield break;
                if (isReplayed) CompareWithRecord();
                else Script.Actions.Add(player.Choose(view.state));
                action = Script.Actions[Steps++];
                // The player's own copy has allowed the action, so the referee must allow it, too.
                if (action.Check(referee.state) is { } reason)
                    throw CreateDifferenceError($"the referee's, which forbids it ({reason})", action);
                ExecuteOnAllCopies(action, refereeLast);
                yield return action;
            }
            Turns++;
        }
    }

    static (int player, int power) PickPower(CardList pool, int seed, int player) =>
        (player, pool.powers[(seed + player & int.MaxValue) % pool.powers.Length].korvuPowerID);

    void CompareWithRecord()
    {
        if (Script.Hashes.Count > 0 && Script.Hashes[Steps] != Hash)
            throw new InvalidOperationException(
                $"Turn {Turns + 1}: the match has taken another course before {Script.Actions[Steps]}.");
    }

    void Deal(CardList pool)
    {
        var state = referee.state;
        foreach (var player in state.players.Values)
            foreach (var card in pool.CreateDeck(random)) player.CreateCardAndAddToDeck(card);
        state.players[Second].CreateCardAndAddToDeck(new CardID(pool.manaCoin, false));
        foreach (var action in properties.gameStartActions) action.Execute(state);
        foreach (var player in state.players.Values)
        {
            new MoveCardsAction(0, 1, GameActionTarget.CurrentPlayer, player.photonID == First ? 3 : 4).Resolve(
                state, player, null, null, 0);
            Script.Sides.Add(MatchScript.Side.Of(player));
        }
    }

    void Begin()
    {
        foreach (var copy in refereeFirst)
        {
            var solver = new EffectSolver(copy.state, Script.Seed);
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
        var (from, to) = (player.hand, copy.hand);
        from.cards.ForEach(card => to.AddCard(WireCard.Of(card).Create(device, copy)));
    }

    void StartTurn(int id)
    {
        var state = referee.state;
        (state.currentPlayer, state.currentOpponent) = (state.players[id], state.GetOppositePlayer(id));
        foreach (var device in devices) device.state.SetActivePlayer(id);
        ExecuteOnAllCopies(null, refereeFirst);
    }

    void StartTurn(MatchCopy copy)
    {
        var player = copy.state.players[powers[Turns % 2].player];
        copy.state.turn = Turns + 1;
        player.numTurn++;
        foreach (var action in turnStartActions) action.Resolve(copy.state, player, null, null, 0);
        copy.solver.OnTurnStarted(player.photonID);
    }

    /// <summary>Carries out an action on every copy. Each copy then runs its delayed actions at its own pace.</summary>
    /// <param name="action">The action of a player. Null stands for the start of a turn.</param>
    /// <param name="orderedCopies">The copies in the order in which they carry out the action. The devices come first
    /// for actions of players. The referee comes first at the start of a turn, because he must draw the cards.</param>
    void ExecuteOnAllCopies(MatchAction? action, MatchCopy[] orderedCopies)
    {
        foreach (var copy in orderedCopies)
        {
            copy.HandleAllMessages();
            if (action is null) StartTurn(copy);
            else action.Execute(copy.state);
        }
        for (var steps = devices.Length == 0 ? 0 : random.Next(12); steps > 0; steps--)
            refereeFirst[random.Next(refereeFirst.Length)].RunNext();

        foreach (var copy in refereeFirst)
        {
            var steps = 0;
            while (copy.RunNext())
                if (++steps == MaxSteps)
                    throw new InvalidOperationException(
                        $"Match {Script.Seed}, turn {Turns}: there is no end to {Describe(action)}.");
            if (!copy.solver.FinishPending()) throw CreateDifferenceError("a draw that never came", action);
        }
        Compare(action);
    }

    void Compare(MatchAction? action)
    {
        foreach (var device in devices)
            if (StateHash.Of(device.state, _ => true) != Hash)
                throw CreateDifferenceError(StateHash.Difference(referee.state, device.state, _ => true), action);
    }

    InvalidOperationException CreateDifferenceError(string difference, MatchAction? action) =>
        new($"Match {Script.Seed}, turn {Turns}: the copies differ after {Describe(action)}: {difference}.");

    static string Describe(MatchAction? action) => action?.ToString() ?? "the start of the turn";

    void WatchForLoss(PlayerInfo player)
    {
        foreach (var condition in properties.endGameConditions.OfType<PlayerStatEndGameCondition>())
            player.stats[condition.statId].onValueChanged += (_, _, _) =>
            {
                if (Winner == 0 && condition.IsTrue(player))
                    Winner = referee.state.GetOppositePlayer(player.photonID)!.photonID;
            };
    }
}
