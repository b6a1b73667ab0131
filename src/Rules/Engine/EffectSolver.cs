using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The rules engine of one copy of a match. It carries out actions without checking them. The <see cref="Rulebook"/>
/// decides whether an action is allowed.
/// </summary>
public partial class EffectSolver
{
    public readonly GameState gameState;

    /// <summary>The random numbers of the match. All copies draw the same ones.</summary>
    public readonly MatchRandom rng;

    static readonly List<RuntimeCard> NoCards = [];
    static readonly EnumSet<TriggerTypes> StartOfTurnTriggers = EnumSet<TriggerTypes>.Of(UnnamedTrigger);
    static readonly EnumSet<TriggerTypes> EndOfTurnTriggers =
        EnumSet<TriggerTypes>.Of(UnnamedTrigger, TriggerTypes.InHandEndOfTurn);

    readonly int rngSeed;
    readonly Queue<Action> afterOperation = new();

    /// <summary>The number of nested operations in progress. See <see cref="BeginOperation"/>.</summary>
    int operationDepth;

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
    /// Runs everything that earlier actions have delayed. Every copy must do this before it checks and carries out the
    /// next action. Then all copies do the same in the same order, however long their animations take.
    /// </summary>
    /// <returns>False if the copy is still waiting for a draw. Its player cannot act yet.</returns>
    public bool FinishPending()
    {
        while (gameState.clock.RunNext()) { }
        return gameState.clock.IsIdle && gameState.clock.DrawsAwaited == 0;
    }

    /// <summary>Returns a random number from 0 to <paramref name="max"/> - 1.</summary>
    /// <param name="nonRandom">True to return 0 without using up a random number.</param>
    public int GetRandomNumber(int max, bool nonRandom) => GetRandomNumber(0, max, nonRandom);

    /// <summary>Returns a random number from <paramref name="min"/> to <paramref name="max"/> - 1.</summary>
    public int GetRandomNumber(int min, int max, bool nonRandom) => nonRandom ? min : min + rng.Next(max - min);

    /// <summary>
    /// Starts a turn with a new random seed. So a copy that has drawn wrong random numbers is correct again from here
    /// on.
    /// </summary>
    public void OnTurnStarted(int playerID)
    {
        // The referee has reported all draws of the last turn by now. If this copy still waits for a draw, the referee
        // has not made it.
        while (!FinishPending()) gameState.clock.DrawsAwaited = 0;
        rng.Reseed(rngSeed, gameState.turn);
        triggeredMoves = 0;

        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        // Cards that the player got during the opponent's turn do not count.
        player.cardsPlayedThisTurn = 0;
        (player.attackCount, player.hasUsedPower) = (0, false);
        foreach (var fighter in player.board.cards) fighter.attackCount = 0;
        if (!player.addedTriggers.Overlaps(StartOfTurnTriggers)) return;
        foreach (var zone in player.inPlayZones)
            foreach (var card in FindAll(zone, StartOfTurnTriggers))
                TriggerEffect<OnPlayerTurnStartedTrigger>(player, card, static _ => true, null);
    }

    public void OnTurnEnded(int playerID)
    {
        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        foreach (var zone in player.changingZones)
        {
            // Only abilities that were added during the match, and those of cards in a hand, react to the end of a
            // turn.
            if (zone.zoneType != GameZonesEnum.Hand && !player.addedTriggers.Overlaps(EndOfTurnTriggers)) continue;
            foreach (var card in FindAll(zone, EndOfTurnTriggers))
            {
                TriggerEffect<OnPlayerTurnEndedTrigger>(player, card, static _ => true, null);
                if (zone.zoneType == GameZonesEnum.Hand)
                    TriggerEffect<InHandEndOfTurn>(player, card, static trigger => trigger.IsTrue(), null);
            }
        }
        player.cardsPlayedThisTurn = 0;
    }

    /// <summary>
    /// Returns the cards of a zone that have an ability with one of these triggers. Usually there are none, and no list
    /// is allocated.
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
    /// Begins an operation: an action with all its immediate consequences. It ends when the result is disposed. Players
    /// only draw cards when the outermost operation ends.
    /// </summary>
    internal Operation BeginOperation()
    {
        if (operationDepth++ == 0) operationNumber++;
        return new Operation(this);
    }

    /// <summary>Runs an action when the outermost operation ends, or immediately if there is none.</summary>
    void AfterOperation(Action action)
    {
        afterOperation.Enqueue(action);
        if (operationDepth == 0) BeginOperation().Dispose();
    }

    /// <summary>Carries out a draw. If it throws an exception, the draws after it still happen.</summary>
    void RunDraw(Action draw)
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
    /// Carries out the draws that were waiting for the end of the outermost operation. They still belong to it.
    /// </summary>
    void EndOutermostOperation()
    {
        try
        {
            while (afterOperation.TryDequeue(out var next) || TryGetReportedDraw(out next)) RunDraw(next);
        }
        finally
        {
            operationDepth = 0;
            if (gameState.clock.DrawsAwaited == 0) createdInOperation = 0;
        }
    }

    internal readonly struct Operation(EffectSolver solver) : IDisposable
    {
        public void Dispose()
        {
            if (solver.operationDepth == 1) solver.EndOutermostOperation();
            else solver.operationDepth--;
        }
    }
}
