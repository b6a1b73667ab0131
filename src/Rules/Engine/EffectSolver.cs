using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The rules engine of one copy of a match. It does whatever it is told. The <see cref="Rulebook"/> says before whether
/// that is allowed.
/// </summary>
public partial class EffectSolver
{
    public readonly GameState gameState;

    /// <summary>The random numbers of the match. All copies draw the same ones.</summary>
    public readonly MatchRandom rng;

    static readonly List<RuntimeCard> NoCards = [];
    static readonly EnumSet<TriggerTypes> StartOfTurn = EnumSet<TriggerTypes>.Of(Unnamed);
    static readonly EnumSet<TriggerTypes> EndOfTurn = EnumSet<TriggerTypes>.Of(Unnamed, TriggerTypes.InHandEndOfTurn);

    readonly int rngSeed;
    readonly Queue<Action> afterOperation = new();

    /// <summary>How many operations are in progress, one inside the other. See <see cref="BeginOperation"/>.</summary>
    int operations;

    /// <summary>The number of the outermost operation.</summary>
    int operationNumber;

    public EffectSolver(GameState gameState, int rngSeed)
    {
        this.gameState = gameState;
        this.rngSeed = rngSeed;
        rng = new MatchRandom(rngSeed);
        gameState.effectSolver = this;
    }

    IMatchEnvironment environment => gameState.environment;

    /// <summary>
    /// Runs everything that earlier actions have delayed. Every copy does so before the next action, and checks only
    /// then whether that is still possible. So all copies do the same things in the same order, however long each of
    /// them shows them.
    /// </summary>
    /// <returns>False if the copy still waits for a draw. Its player cannot act yet.</returns>
    public bool FinishPending()
    {
        while (gameState.clock.RunNext()) { }
        return gameState.clock.IsIdle && gameState.clock.DrawsAwaited == 0;
    }

    /// <summary>A number from 0 up to, not including, <paramref name="max"/>.</summary>
    /// <param name="nonRandom">Gives 0 and leaves the random numbers alone.</param>
    public int GetRandomNumber(int max, bool nonRandom) => GetRandomNumber(0, max, nonRandom);

    /// <summary>A number from <paramref name="min"/> up to, not including, <paramref name="max"/>.</summary>
    public int GetRandomNumber(int min, int max, bool nonRandom) => nonRandom ? min : min + rng.Next(max - min);

    /// <summary>
    /// Starts a turn, with new random numbers. So a copy that has drawn wrong ones is in step again from here on.
    /// </summary>
    public void OnTurnStarted(int playerID)
    {
        // The referee has told all draws by now. If the copy waits for another one, the referee has not made it.
        while (!FinishPending()) gameState.clock.DrawsAwaited = 0;
        rng.Reseed(rngSeed, gameState.turn);
        triggeredMoves = 0;

        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        // Cards that have joined his side in the opponent's turn do not count.
        player.cardsPlayedThisTurn = 0;
        (player.attackCount, player.hasUsedPower) = (0, false);
        foreach (var fighter in player.board.cards) fighter.attackCount = 0;
        if (!player.addedTriggers.Overlaps(StartOfTurn)) return;
        foreach (var zone in player.inPlayZones)
            foreach (var card in FindAll(zone, StartOfTurn))
                TriggerEffect<OnPlayerTurnStartedTrigger>(player, card, static _ => true, null);
    }

    public void OnTurnEnded(int playerID)
    {
        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        foreach (var zone in player.changingZones)
        {
            // Only abilities that a card has got in the match, and those in a hand, wait for the end of a turn.
            if (zone.zoneType != GameZonesEnum.Hand && !player.addedTriggers.Overlaps(EndOfTurn)) continue;
            foreach (var card in FindAll(zone, EndOfTurn))
            {
                TriggerEffect<OnPlayerTurnEndedTrigger>(player, card, static _ => true, null);
                if (zone.zoneType == GameZonesEnum.Hand)
                    TriggerEffect<InHandEndOfTurn>(player, card, static trigger => trigger.IsTrue(), null);
            }
        }
        player.cardsPlayedThisTurn = 0;
    }

    /// <summary>
    /// The cards of a zone that have an ability with one of these triggers. Mostly there are none, and no list is made.
    /// </summary>
    static List<RuntimeCard> FindAll(RuntimeZone zone, EnumSet<TriggerTypes> triggers)
    {
        var found = NoCards;
        foreach (var card in zone.cards)
        {
            if (!card.triggers.Overlaps(triggers)) continue;
            if (found == NoCards) found = [];
            found.Add(card);
        }
        return found;
    }

    /// <summary>
    /// Begins an operation, which lasts until the result is disposed: an action with everything that it sets off at
    /// once. Players draw the cards that it gives them when the outermost operation is over.
    /// </summary>
    internal Operation BeginOperation()
    {
        if (operations++ == 0) operationNumber++;
        return new Operation(this);
    }

    /// <summary>Runs an action when the present operation is over, or now if there is none.</summary>
    void AfterOperation(Action action)
    {
        afterOperation.Enqueue(action);
        if (operations == 0) BeginOperation().Dispose();
    }

    /// <summary>Makes a draw, in such a way that an exception does not stop the draws after it.</summary>
    void RunSafely(Action draw)
    {
        operationNumber++;
        try
        {
            draw();
        }
        catch (Exception failure)
        {
            environment.ReportFailure(failure);
        }
    }

    /// <summary>
    /// Makes the draws that have waited for the end of the outermost operation. They still belong to it.
    /// </summary>
    void EndOutermostOperation()
    {
        try
        {
            while (afterOperation.TryDequeue(out var next) || TryGetReportedDraw(out next)) RunSafely(next);
        }
        finally
        {
            operations = 0;
            if (gameState.clock.DrawsAwaited == 0) createdInOperation = 0;
        }
    }

    internal readonly struct Operation(EffectSolver solver) : IDisposable
    {
        public void Dispose()
        {
            if (solver.operations == 1) solver.EndOutermostOperation();
            else solver.operations--;
        }
    }
}
