using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>
/// Which copies of a match are simulated. The referee and the device of each player have their own copy.
/// </summary>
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
    const int FirstPlayerId = 11;
    const int SecondPlayerId = 12;

    const int MaxTurns = 300;

    /// <summary>
    /// How many messages and delayed actions may follow from one action. If there are more, they probably never end.
    /// </summary>
    const int MaxConsequences = 5000;

    readonly MatchRandom random;
    readonly MatchCopy referee;
    readonly MatchCopy[] devices;
    readonly MatchCopy[] copiesWithRefereeFirst;
    readonly MatchCopy[] copiesWithRefereeLast;
    readonly bool isReplayed;
    readonly (int playerId, int powerId)[] sides;
    readonly GameProperties properties = new();
    readonly List<GameAction> turnStartActions;

    /// <summary>Prepares a match between two players who choose random actions.</summary>
    public SimulatedMatch(CardList cardList, int seed, Copies simulatedCopies)
        : this(
            cardList, seed, simulatedCopies,
            [CreateSide(cardList, seed, FirstPlayerId), CreateSide(cardList, seed, SecondPlayerId)]) =>
        Deal(cardList);

    /// <summary>Prepares the replay of a recorded match.</summary>
    public SimulatedMatch(CardList cardList, MatchScript script, Copies simulatedCopies)
        : this(cardList, script.Seed, simulatedCopies, [.. script.Sides.Select(side => (side.Player, side.Power))])
    {
        (isReplayed, Script) = (true, script);
        foreach (var side in script.Sides) side.Deal(referee.state.players[side.Player]);
    }

    SimulatedMatch(CardList cardList, int seed, Copies simulatedCopies, (int playerId, int powerId)[] sides)
    {
        this.sides = sides;
        Script = new MatchScript { Seed = seed };
        random = new MatchRandom(~seed);
        referee = new MatchCopy(cardList, null, seed, sides);
        devices = simulatedCopies == Copies.RefereeOnly
            ? []
            : [.. sides.Select(side => new MatchCopy(cardList, side.playerId, seed, sides))];
        referee.Devices.AddRange(devices);
        (copiesWithRefereeFirst, copiesWithRefereeLast) = ([referee, .. devices], [.. devices, referee]);
        turnStartActions = properties.turnStartActions;
        foreach (var player in referee.state.players.Values) WatchForLoss(player);
    }

    public MatchScript Script { get; }

    public int ActionCount { get; private set; }

    public int TurnCount { get; private set; }

    /// <summary>The network id of the winner. 0 until the match has ended.</summary>
    public int WinnerId { get; private set; }

    public GameState State => referee.state;

    public ulong Hash => StateComparison.ComputeHash(referee.state, _ => true);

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
        PrepareCopies();
        int[] playerIds = [.. referee.state.players.Keys];
        RandomPlayer[] players = [.. playerIds.Select(id => new RandomPlayer(id, random))];
        while (WinnerId == 0)
        {
            if (TurnCount == MaxTurns) throw new InvalidOperationException($"Match {Script.Seed} does not end.");
            var player = players[TurnCount % 2];
            StartTurn(playerIds[TurnCount % 2]);
            yield return null;

            var playersCopy = devices.Length == 0 ? referee : devices[TurnCount % 2];
            MatchAction? action = null;
            while (WinnerId == 0 && action is not MatchAction.EndTurn)
            {
                // The script ends before the match if a player gave up or lost his connection.
                if (isReplayed && ActionCount == Script.Actions.Count) yield break;
                if (isReplayed) CompareWithScript();
                else Script.Actions.Add(player.ChooseAction(playersCopy.state));
                action = Script.Actions[ActionCount++];
                // The player's own copy has allowed the action, so the referee must allow it, too.
                if (action.FindRefusal(referee.state) is { } reason)
                    throw CreateDifferenceError($"the referee's, which forbids it ({reason})", action);
                ExecuteOnAllCopies(action, copiesWithRefereeLast);
                yield return action;
            }
            TurnCount++;
        }
    }

    static (int playerId, int powerId) CreateSide(CardList cardList, int seed, int playerId) =>
        (playerId, cardList.powers[(seed + playerId & int.MaxValue) % cardList.powers.Length].korvuPowerID);

    void CompareWithScript()
    {
        if (Script.Hashes.Count > 0 && Script.Hashes[ActionCount] != Hash)
            throw new InvalidOperationException(
                $"Turn {TurnCount + 1}: the match has taken another course before {Script.Actions[ActionCount]}.");
    }

    void Deal(CardList cardList)
    {
        var state = referee.state;
        foreach (var player in state.players.Values)
            foreach (var card in cardList.CreateDeck(random)) player.CreateCardAndAddToDeck(card);
        state.players[SecondPlayerId].CreateCardAndAddToDeck(new CardID(cardList.manaCoinId, false));
        foreach (var action in properties.gameStartActions) action.Execute(state);
        foreach (var player in state.players.Values)
        {
            var handSize = player.photonID == FirstPlayerId ? 3 : 4;
            new MoveCardsAction(0, 1, GameActionTarget.CurrentPlayer, handSize).Resolve(state, player, null, null, 0);
            Script.Sides.Add(MatchScript.Side.Of(player));
        }
    }

    void PrepareCopies()
    {
        foreach (var copy in copiesWithRefereeFirst)
        {
            var solver = new EffectSolver(copy.state, Script.Seed);
            foreach (var player in copy.state.players.Values) solver.SetTriggers(player);
        }
        foreach (var device in devices)
            foreach (var player in referee.state.players.Values)
                CopyHand(player, device);
    }

    static void CopyHand(PlayerInfo player, MatchCopy device)
    {
        var copiedPlayer = device.state.players[player.photonID];
        copiedPlayer.currentCardInstanceId = player.currentCardInstanceId;
        foreach (var card in player.hand.cards)
            copiedPlayer.hand.AddCard(WireCard.Of(card).Create(device, copiedPlayer));
    }

    void StartTurn(int playerId)
    {
        var state = referee.state;
        (state.currentPlayer, state.currentOpponent) = (state.players[playerId], state.GetOppositePlayer(playerId));
        foreach (var device in devices) device.state.SetActivePlayer(playerId);
        ExecuteOnAllCopies(null, copiesWithRefereeFirst);
    }

    void StartTurnOnCopy(MatchCopy copy)
    {
        var player = copy.state.players[sides[TurnCount % 2].playerId];
        copy.state.turn = TurnCount + 1;
        player.numTurn++;
        foreach (var action in turnStartActions) action.Resolve(copy.state, player, null, null, 0);
        copy.solver.OnTurnStarted(player.photonID);
    }

    /// <summary>
    /// Carries out an action on every copy. Then the copies handle their messages and delayed actions at different
    /// speeds, as on real devices.
    /// </summary>
    /// <param name="action">The action of a player. Null stands for the start of a turn.</param>
    /// <param name="orderedCopies">The copies in the order in which they carry out the action. The devices come first
    /// for actions of players. The referee comes first at the start of a turn, because he must draw the cards.</param>
    void ExecuteOnAllCopies(MatchAction? action, MatchCopy[] orderedCopies)
    {
        foreach (var copy in orderedCopies)
        {
            copy.HandleAllMessages();
            if (action is null) StartTurnOnCopy(copy);
            else action.Execute(copy.state);
        }
        for (var runsLeft = devices.Length == 0 ? 0 : random.Next(12); runsLeft > 0; runsLeft--)
            copiesWithRefereeFirst[random.Next(copiesWithRefereeFirst.Length)].RunNext();

        foreach (var copy in copiesWithRefereeFirst)
        {
            var consequences = 0;
            while (copy.RunNext())
                if (++consequences == MaxConsequences)
                    throw new InvalidOperationException(
                        $"Match {Script.Seed}, turn {TurnCount}: there is no end to {Describe(action)}.");
            if (!copy.solver.TryFinishDelayedActions()) throw CreateDifferenceError("a draw that never came", action);
        }
        CompareCopies(action);
    }

    void CompareCopies(MatchAction? action)
    {
        foreach (var device in devices)
            if (StateComparison.ComputeHash(device.state, _ => true) != Hash)
                throw CreateDifferenceError(
                    StateComparison.DescribeDifference(referee.state, device.state, _ => true), action);
    }

    InvalidOperationException CreateDifferenceError(string difference, MatchAction? action) =>
        new($"Match {Script.Seed}, turn {TurnCount}: the copies differ after {Describe(action)}: {difference}.");

    static string Describe(MatchAction? action) => action?.ToString() ?? "the start of the turn";

    void WatchForLoss(PlayerInfo player)
    {
        foreach (var condition in properties.endGameConditions.OfType<PlayerStatEndGameCondition>())
            player.stats[condition.statId].onValueChanged += (_, _, _) =>
            {
                if (WinnerId == 0 && condition.IsTrue(player))
                    WinnerId = referee.state.GetOppositePlayer(player.photonID)!.photonID;
            };
    }
}
