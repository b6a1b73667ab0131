using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Whether a simulated match has only the referee's copy, or also one for each player's device.</summary>
public enum Copies
{
    RefereeOnly,
    All,
}

/// <summary>
/// Plays a match with random actions, or replays a recorded one, and compares all copies after each action.
/// </summary>
public class SimulatedMatch
{
    const int FirstPlayerId = 11;
    const int SecondPlayerId = 12;

    const int MaxTurns = 300;

    /// <summary>How many messages and delayed actions a copy may handle after one action.</summary>
    const int MaxFollowUps = 5000;

    readonly MatchRandom random;
    readonly MatchCopy referee;
    readonly MatchCopy[] devices;
    readonly MatchCopy[] copiesWithRefereeFirst;
    readonly MatchCopy[] copiesWithRefereeLast;
    readonly bool isReplay;
    readonly (int playerId, int powerId)[] sides;
    readonly GameProperties gameProperties = new();
    readonly List<GameAction> turnStartActions;

    public SimulatedMatch(CardList cardList, int seed, Copies simulatedCopies)
        : this(
            cardList, seed, simulatedCopies,
            [CreateSide(cardList, seed, FirstPlayerId), CreateSide(cardList, seed, SecondPlayerId)]) =>
        DealRandomCards(cardList);

    public SimulatedMatch(CardList cardList, MatchRecording recording, Copies simulatedCopies)
        : this(
            cardList, recording.Seed, simulatedCopies,
            [.. recording.Sides.Select(side => (side.Player, side.Power))])
    {
        (isReplay, Recording) = (true, recording);
        foreach (var side in recording.Sides) side.DealTo(referee.state.players[side.Player]);
    }

    SimulatedMatch(CardList cardList, int seed, Copies simulatedCopies, (int playerId, int powerId)[] sides)
    {
        this.sides = sides;
        Recording = new MatchRecording { Seed = seed };
        random = new MatchRandom(~seed);
        referee = new MatchCopy(cardList, localPlayerId: null, seed, sides);
        devices = simulatedCopies == Copies.RefereeOnly
            ? []
            : [.. sides.Select(side => new MatchCopy(cardList, side.playerId, seed, sides))];
        referee.Devices.AddRange(devices);
        (copiesWithRefereeFirst, copiesWithRefereeLast) = ([referee, .. devices], [.. devices, referee]);
        turnStartActions = gameProperties.turnStartActions;
        foreach (var player in referee.state.players.Values) WatchForDefeat(player);
    }

    public MatchRecording Recording { get; }

    public int ActionCount { get; private set; }

    public int CompletedTurnCount { get; private set; }

    /// <summary>0 while nobody has won.</summary>
    public int WinnerId { get; private set; }

    public GameState State => referee.state;

    public ulong Hash => StateComparison.ComputeHash(referee.state, includesHandAndGraveyard: _ => true);

    /// <summary>Throws if copies differ, or if the match does not end.</summary>
    public SimulatedMatch Play()
    {
        foreach (var _ in PlayActionByAction()) { }
        return this;
    }

    /// <summary>Returns each action after it has been carried out, and null after the start of each turn.</summary>
    public IEnumerable<PlayerAction?> PlayActionByAction()
    {
        PrepareCopies();
        int[] playerIds = [.. referee.state.players.Keys];
        RandomPlayer[] players = [.. playerIds.Select(id => new RandomPlayer(id, random))];
        while (WinnerId == 0)
        {
            if (CompletedTurnCount == MaxTurns)
                throw new InvalidOperationException($"Match {Recording.Seed} does not end.");
            var player = players[CompletedTurnCount % 2];
            StartTurn(playerIds[CompletedTurnCount % 2]);
            yield return null;

            var copySeenByPlayer = devices.Length == 0 ? referee : devices[CompletedTurnCount % 2];
            PlayerAction? action = null;
            while (WinnerId == 0 && action is not PlayerAction.EndTurn)
            {
                // A recorded match has no winner if a player gave up or lost his connection.
                if (isReplay && ActionCount == Recording.Actions.Count) yield break;
                if (isReplay) CompareHashWithRecording();
                else Recording.Actions.Add(player.ChooseAction(copySeenByPlayer.state));
                action = Recording.Actions[ActionCount++];
                // The player's copy allowed the action, so a refusal means that the referee's copy differs.
                if (action.FindRefusal(referee.state) is { } reason)
                    throw CreateDifferenceError($"the referee's, which forbids it ({reason})", action);
                // As in a real match, the player's device carries out the action before the referee does.
                ExecuteOnAllCopies(action, copiesWithRefereeLast);
                yield return action;
            }
            CompletedTurnCount++;
        }
    }

    static (int playerId, int powerId) CreateSide(CardList cardList, int seed, int playerId) =>
        (playerId, cardList.powers[(seed + playerId & int.MaxValue) % cardList.powers.Length].korvuPowerID);

    void CompareHashWithRecording()
    {
        if (Recording.Hashes.Count > 0 && Recording.Hashes[ActionCount] != Hash)
            throw new InvalidOperationException(
                $"Turn {CompletedTurnCount + 1}: the match has taken another course before {Recording.Actions[ActionCount]}.");
    }

    void DealRandomCards(CardList cardList)
    {
        var state = referee.state;
        foreach (var player in state.players.Values)
            foreach (var card in cardList.CreateRandomDeck(random)) player.CreateCardAndAddToDeck(card);
        state.players[SecondPlayerId].CreateCardAndAddToDeck(new CardID(cardList.manaCoinId, _isGold: false));
        foreach (var action in gameProperties.gameStartActions) action.Execute(state);
        foreach (var player in state.players.Values)
        {
            var handSize = player.photonID == FirstPlayerId ? 3 : 4;
            var drawAction = new MoveCardsAction(
                _originZoneId: 0, _destinationZoneId: 1, GameActionTarget.CurrentPlayer, handSize);
            drawAction.Resolve(state, player, card: null, intialCard: null, abilityID: 0);
            Recording.Sides.Add(MatchRecording.Side.Of(player));
        }
    }

    void PrepareCopies()
    {
        foreach (var copy in copiesWithRefereeFirst)
        {
            var solver = new EffectSolver(copy.state, Recording.Seed);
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
            copiedPlayer.hand.AddCard(SentCard.Of(card).ToRuntimeCard(device, copiedPlayer));
    }

    void StartTurn(int playerId)
    {
        var state = referee.state;
        (state.currentPlayer, state.currentOpponent) = (state.players[playerId], state.GetOppositePlayer(playerId));
        foreach (var device in devices) device.state.SetActivePlayer(playerId);
        // The referee must be first, because he draws the cards for the devices.
        ExecuteOnAllCopies(action: null, copiesWithRefereeFirst);
    }

    void StartTurnOnCopy(MatchCopy copy)
    {
        var player = copy.state.players[sides[CompletedTurnCount % 2].playerId];
        copy.state.turn = CompletedTurnCount + 1;
        player.numTurn++;
        foreach (var action in turnStartActions)
            action.Resolve(copy.state, player, card: null, intialCard: null, abilityID: 0);
        copy.solver.OnTurnStarted(player.photonID);
    }

    void ExecuteOnAllCopies(PlayerAction? action, MatchCopy[] orderedCopies)
    {
        foreach (var copy in orderedCopies)
        {
            copy.HandleAllMessages();
            if (action is null) StartTurnOnCopy(copy);
            else action.Execute(copy.state);
        }
        // Like real devices, the copies handle their messages and delayed actions at different speeds.
        for (var runsLeft = devices.Length == 0 ? 0 : random.Next(12); runsLeft > 0; runsLeft--)
            copiesWithRefereeFirst[random.Next(copiesWithRefereeFirst.Length)].RunNext();

        foreach (var copy in copiesWithRefereeFirst)
        {
            var followUpCount = 0;
            while (copy.RunNext())
                if (++followUpCount == MaxFollowUps)
                    throw new InvalidOperationException(
                        $"Match {Recording.Seed}, turn {CompletedTurnCount}: there is no end to {Describe(action)}.");
            // Nothing is left to run, so this call only checks whether the copy still waits for a draw.
            var isDrawMissing = !copy.solver.TryFinishDelayedActions();
            if (isDrawMissing) throw CreateDifferenceError("a draw that never came", action);
        }
        CompareCopies(action);
    }

    void CompareCopies(PlayerAction? action)
    {
        foreach (var device in devices)
            if (StateComparison.ComputeHash(device.state, includesHandAndGraveyard: _ => true) != Hash)
                throw CreateDifferenceError(
                    StateComparison.DescribeDifference(referee.state, device.state,
                        includesHandAndGraveyard: _ => true), action);
    }

    InvalidOperationException CreateDifferenceError(string difference, PlayerAction? action) =>
        new($"Match {Recording.Seed}, turn {CompletedTurnCount}: the copies differ after {Describe(action)}: {difference}.");

    static string Describe(PlayerAction? action) => action?.ToString() ?? "the start of the turn";

    void WatchForDefeat(PlayerInfo player)
    {
        foreach (var condition in gameProperties.endGameConditions.OfType<PlayerStatEndGameCondition>())
            player.stats[condition.statId].onValueChanged += (_, _, _) =>
            {
                if (WinnerId == 0 && condition.IsTrue(player))
                    WinnerId = referee.state.GetOppositePlayer(player.photonID)!.photonID;
            };
    }
}
