using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The rules engine of one copy of a match. It carries out actions without checking them. The <see cref="Rulebook"/>
/// decides whether an action is allowed.
/// </summary>
public partial class EffectSolver
{
    public readonly GameState gameState;

    /// <summary>The random numbers of the match, which are the same on all copies.</summary>
    public readonly MatchRandom rng;

    static readonly List<RuntimeCard> NoCards = [];
    static readonly EnumSet<TriggerTypes> StartOfTurnTriggers = EnumSet<TriggerTypes>.Of(UnnamedTrigger);
    static readonly EnumSet<TriggerTypes> EndOfTurnTriggers =
        EnumSet<TriggerTypes>.Of(UnnamedTrigger, TriggerTypes.InHandEndOfTurn);

    readonly int rngSeed;
    readonly Queue<Action> delayedDraws = new();

    /// <summary>The number of nested operations in progress. See <see cref="BeginOperation"/>.</summary>
    int operationDepth;

    /// <summary>
    /// The number of the current operation or draw. In each of them, an ability may fire only
    /// <see cref="MaxFiringsPerOperation"/> times.
    /// </summary>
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
    /// <returns>False if the referee still has to report a draw. Until then, the player cannot act.</returns>
    public bool TryFinishDelayedActions()
    {
        while (gameState.clock.RunNext()) { }
        return gameState.clock.IsIdle && gameState.clock.AwaitedDrawCount == 0;
    }

    /// <summary>Returns a random number from 0 to <paramref name="max"/> - 1.</summary>
    /// <param name="nonRandom">True to return 0 without using up a random number.</param>
    public int GetRandomNumber(int max, bool nonRandom) => GetRandomNumber(0, max, nonRandom);

    /// <summary>Returns a random number from <paramref name="min"/> to <paramref name="max"/> - 1.</summary>
    public int GetRandomNumber(int min, int max, bool nonRandom) => nonRandom ? min : min + rng.Next(max - min);

    /// <summary>
    /// Starts a turn with a new random seed. So all copies use the same random numbers again, even if they differed
    /// before.
    /// </summary>
    public void OnTurnStarted(int playerID)
    {
        // By now, the referee has reported all draws of the last turn. If this copy still waits for a draw, that draw
        // has not happened on the referee's copy.
        while (!TryFinishDelayedActions()) gameState.clock.AwaitedDrawCount = 0;
        rng.Reseed(rngSeed, gameState.turn);
        triggeredMoveCount = 0;

        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        // Cards that joined the player's board during the opponent's turn do not count.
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
            // Outside the hand, only abilities that were added during the match can react to the end of a turn.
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
    /// Returns the cards in a zone whose abilities have one of these triggers. Usually there are none, so no list is
    /// allocated.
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
    /// Begins an operation: an action with all its immediate consequences. It ends when the result is disposed. Cards
    /// are only drawn when the outermost operation ends.
    /// </summary>
    internal Operation BeginOperation()
    {
        if (operationDepth++ == 0) operationNumber++;
        return new Operation(this);
    }

    /// <summary>Carries out a draw when the outermost operation ends, or immediately if there is none.</summary>
    void DrawAfterOperation(Action draw)
    {
        delayedDraws.Enqueue(draw);
        if (operationDepth == 0) BeginOperation().Dispose();
    }

    /// <summary>Carries out a draw. If it throws an exception, later draws still happen.</summary>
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

    /// <summary>Carries out the delayed draws, and then ends the outermost operation.</summary>
    void EndOutermostOperation()
    {
        try
        {
            while (delayedDraws.TryDequeue(out var draw) || TryTakeReportedDraw(out draw)) RunDraw(draw);
        }
        finally
        {
            operationDepth = 0;
            if (gameState.clock.AwaitedDrawCount == 0) cardCreationsInOperation = 0;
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
