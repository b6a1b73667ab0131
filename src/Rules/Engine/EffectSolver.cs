using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// The rules engine of one copy of a match. It resolves whatever it is given: whether a play or an attack is allowed is
/// decided before, by the <see cref="Rulebook"/>.
/// </summary>
public partial class EffectSolver
{
    public readonly GameState gameState;

    /// <summary>Every random pick of the rules comes from here, and every copy makes the same ones.</summary>
    public readonly MatchRandom rng;

    static readonly List<RuntimeCard> NoCards = [];
    static readonly EnumSet<TriggerTypes> StartOfTurn = EnumSet<TriggerTypes>.Of(Unnamed);
    static readonly EnumSet<TriggerTypes> EndOfTurn = EnumSet<TriggerTypes>.Of(Unnamed, TriggerTypes.InHandEndOfTurn);

    readonly int rngSeed;
    readonly Queue<Action> afterOperation = new();

    /// <summary>How many operations are in progress, one inside the other.</summary>
    int operations;

    /// <summary>Tells the outermost operations apart.</summary>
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
    /// Finishes what earlier actions have set off. Every copy does so before a play, an attack or a power, and only then looks
    /// whether it is still possible: no two copies pause alike, and they must not act in different orders.
    /// </summary>
    /// <returns>False on a device that has to hear of a draw first; its player cannot act yet.</returns>
    public bool FinishPending()
    {
        while (gameState.clock.RunNext()) { }
        return gameState.clock.IsIdle && gameState.clock.DrawsAwaited == 0;
    }

    /// <summary>With <paramref name="nonRandom"/> it is 0, and nothing is drawn.</summary>
    public int GetRandomNumber(int max, bool nonRandom) => GetRandomNumber(0, max, nonRandom);

    /// <summary>From <paramref name="min"/> up to, not including, <paramref name="max"/>.</summary>
    public int GetRandomNumber(int min, int max, bool nonRandom) => nonRandom ? min : min + rng.Next(max - min);

    /// <summary>The generator starts over with each turn, so that copies that drew apart, or were built anew, meet again.</summary>
    public void OnTurnStarted(int playerID)
    {
        // Whatever the referee has not told of by now was no draw of his.
        while (!FinishPending()) gameState.clock.DrawsAwaited = 0;
        rng.Reseed(rngSeed, gameState.turn);
        movesSetOff = 0;

        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        // Whatever came to his side in the opponent's turn was no play of this one.
        player.cardsPlayedThisTurn = 0;
        (player.blows, player.hasUsedPower) = (0, false);
        foreach (var fighter in player.board.cards) fighter.blows = 0;
        if (!player.addedTriggers.Overlaps(StartOfTurn)) return;
        foreach (var zone in player.openZones)
            foreach (var card in FindAll(zone, StartOfTurn))
                TriggerEffect<OnPlayerTurnStartedTrigger>(player, card, static _ => true, null);
    }

    public void OnTurnEnded(int playerID)
    {
        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        foreach (var zone in player.livingZones)
        {
            // What is printed on a card waits for the end of a turn in the hand alone.
            if (zone.zoneType != GameZonesEnum.Hand && !player.addedTriggers.Overlaps(EndOfTurn)) continue;
            foreach (var card in FindAll(zone, EndOfTurn))
            {
                TriggerEffect<OnPlayerTurnEndedTrigger>(player, card, static _ => true, null);
                if (zone.zoneType == GameZonesEnum.Hand) TriggerEffect<InHandEndOfTurn>(player, card, static trigger => trigger.IsTrue(), null);
            }
        }
        player.cardsPlayedThisTurn = 0;
    }

    /// <summary>The cards of a zone with such an ability, as it is now. Mostly there are none, and nothing is made for them.</summary>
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

    /// <summary>Marks everything up to its disposal as one operation, at whose end the draws that it asked for take place.</summary>
    internal Operation BeginOperation()
    {
        if (operations++ == 0) operationNumber++;
        return new Operation(this);
    }

    /// <summary>Does it now, or when the operation in progress has ended.</summary>
    void AfterOperation(Action action)
    {
        afterOperation.Enqueue(action);
        if (operations == 0) BeginOperation().Dispose();
    }

    /// <summary>One draw that fails takes no other with it.</summary>
    void RunAlone(Action draw)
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

    /// <summary>Makes the draws that the outermost operation has asked for, while it still counts as in progress.</summary>
    void EndOutermostOperation()
    {
        try
        {
            while (afterOperation.TryDequeue(out var next) || TryTakeToldDraw(out next)) RunAlone(next);
        }
        finally
        {
            operations = 0;
            if (gameState.clock.DrawsAwaited == 0) giftsInOperation = 0;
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
