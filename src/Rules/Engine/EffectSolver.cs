using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// Carries out the actions of a match and their effects, without checking whether <see cref="Rulebook"/> allows them.
/// </summary>
public partial class EffectSolver
{
    public readonly GameState gameState;
    public readonly MatchRandom rng;

    static readonly List<RuntimeCard> NoCards = [];

    // OnPlayerTurnStartedTrigger and OnPlayerTurnEndedTrigger have no value of their own in TriggerTypes, so they use
    // OtherTriggerType.
    static readonly EnumSet<TriggerTypes> StartOfTurnTriggers = EnumSet<TriggerTypes>.Of(OtherTriggerType);
    static readonly EnumSet<TriggerTypes> EndOfTurnTriggers =
        EnumSet<TriggerTypes>.Of(OtherTriggerType, TriggerTypes.InHandEndOfTurn);

    readonly int rngSeed;
    int operationDepth;

    public EffectSolver(GameState gameState, int rngSeed)
    {
        this.gameState = gameState;
        this.rngSeed = rngSeed;
        rng = new MatchRandom(rngSeed);
        gameState.effectSolver = this;
    }

    IMatchEnvironment environment => gameState.environment;

    /// <summary>
    /// Every copy of the match must call this before it checks an action. Otherwise, delayed actions could run in a
    /// different order on each copy.
    /// </summary>
    /// <returns>False if the referee still has to report a draw.</returns>
    public bool TryFinishDelayedActions()
    {
        while (gameState.clock.RunNext()) { }
        return gameState.clock.IsIdle && gameState.clock.AwaitedDrawCount == 0;
    }

    public int GetRandomNumber(int max, bool nonRandom) => GetRandomNumber(min: 0, max, nonRandom);

    public int GetRandomNumber(int min, int max, bool nonRandom) => nonRandom ? min : min + rng.Next(max - min);

    public void OnTurnStarted(int playerID)
    {
        // The referee has already reported all draws of the last turn, so a draw that is still awaited never comes.
        while (!TryFinishDelayedActions()) gameState.clock.AwaitedDrawCount = 0;
        // If the random numbers of two copies have differed, they are the same again from here on.
        rng.Reseed(rngSeed, gameState.turn);
        zoneChangesByEffectsThisTurn = 0;

        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        // OnTurnEnded has already reset this number, but abilities may have put cards onto the board since then.
        player.cardsPlayedThisTurn = 0;
        player.attackCountThisTurn = 0;
        player.hasUsedPowerThisTurn = false;
        foreach (var fighter in player.board.cards) fighter.attackCountThisTurn = 0;
        // Only abilities that cards gained during the match can react to the start of a turn.
        if (!player.triggersOfGainedAbilities.Overlaps(StartOfTurnTriggers)) return;
        foreach (var zone in player.inPlayZones)
            foreach (var card in FindCardsWithTriggers(zone, StartOfTurnTriggers))
                TriggerEffect<OnPlayerTurnStartedTrigger>(player, card, static _ => true, targetInfo: null);
    }

    public void OnTurnEnded(int playerID)
    {
        using var operation = BeginOperation();
        var player = gameState.players[playerID];
        foreach (var zone in player.zonesAffectedByTurnEnd)
        {
            // Outside the hand, only abilities that cards gained during the match can react to the end of a turn.
            if (zone.zoneType != GameZonesEnum.Hand && !player.triggersOfGainedAbilities.Overlaps(EndOfTurnTriggers))
                continue;
            foreach (var card in FindCardsWithTriggers(zone, EndOfTurnTriggers))
            {
                TriggerEffect<OnPlayerTurnEndedTrigger>(player, card, static _ => true, targetInfo: null);
                if (zone.zoneType == GameZonesEnum.Hand)
                    TriggerEffect<InHandEndOfTurn>(player, card, static trigger => trigger.IsTrue(), targetInfo: null);
            }
        }
        player.cardsPlayedThisTurn = 0;
    }

    static List<RuntimeCard> FindCardsWithTriggers(RuntimeZone zone, EnumSet<TriggerTypes> triggers)
    {
        var foundCards = NoCards;
        foreach (var card in zone.cards)
        {
            if (!card.triggers.Overlaps(triggers)) continue;
            if (foundCards == NoCards) foundCards = [];
            foundCards.Add(card);
        }
        return foundCards;
    }

    /// <summary>
    /// Begins an operation: an action with all its immediate consequences. The operation ends when the returned object
    /// is disposed. Cards are drawn when the outermost operation ends.
    /// </summary>
    internal Operation BeginOperation()
    {
        operationDepth++;
        return new Operation(this);
    }

    void EndOutermostOperation()
    {
        try
        {
            CarryOutDraws();
        }
        finally
        {
            operationDepth = 0;
            firingCounts.Clear();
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
