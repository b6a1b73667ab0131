using System.Diagnostics.CodeAnalysis;
using Korvu.Rules.Match;

namespace Varnkit;

/// <remarks>
/// The devices do not know the decks. A device carries out a draw when the referee has reported it and the device's own
/// rules have reached it.
/// </remarks>
public partial class EffectSolver
{
    /// <summary>The referee draws these cards when the outermost operation ends.</summary>
    readonly Queue<Action> delayedDraws = new();

    readonly Queue<Action> waitingReportedDraws = new();
    readonly HashSet<int> createdCardInstanceIds = [];
    int specificDrawCallCount;

    /// <summary>Includes draws that have already been carried out.</summary>
    public int ReportedDrawCount { get; private set; }

    /// <param name="targetInfo">Currently unused.</param>
    public void DrawCards(int playerNetId, int numCards, List<int>? targetInfo)
    {
        if (environment.tutorialDealsCards) return;
        // Delayed abilities of the last turn must fire before the first draw of the next turn.
        if (operationDepth == 0) TryFinishDelayedActions();
        using var operation = BeginOperation();
        if (!gameState.isMasterGameState)
        {
            gameState.clock.AwaitedDrawCount += numCards;
            return;
        }
        var player = gameState.players[playerNetId];
        delayedDraws.Enqueue(() =>
        {
            for (var i = 0; i < numCards; i++) DrawCard(player);
        });
    }

    /// <summary>Gives a player new cards that do not come from the deck.</summary>
    public void DrawSpecificCards(PlayerInfo player, List<RuntimeCard> cards)
    {
        // Without a limit on these calls, cards that create further cards when they are drawn would never stop.
        if (specificDrawCallCount++ >= environment.tables.maxHandSize) return;
        using var operation = BeginOperation();
        if (gameState.isMasterGameState) delayedDraws.Enqueue(() => cards.ForEach(card => AddDrawnCard(player, card)));
        else
        {
            gameState.clock.AwaitedDrawCount += cards.Count;
            createdCardInstanceIds.UnionWith(cards.Select(card => card.instanceId));
        }
    }

    /// <summary>
    /// Whether an ability has created this card in a hand. Always false on the copies of the referee and the server.
    /// </summary>
    public bool IsCreatedCard(int cardInstanceId) => createdCardInstanceIds.Contains(cardInstanceId);

    public void AddReportedDraw(Action draw)
    {
        // The end of the operation carries out the draw if this device already awaits it.
        using var operation = BeginOperation();
        waitingReportedDraws.Enqueue(draw);
        ReportedDrawCount++;
    }

    /// <summary>Carries out reported draws even if the rules of this device have not reached them.</summary>
    /// <param name="number">Stops when this many draws have been carried out since the start of the match.</param>
    public void CarryOutDrawsUpTo(int number)
    {
        while (TryFinishDelayedActions() && ReportedDrawCount - waitingReportedDraws.Count < number)
        {
            using var operation = BeginOperation();
            // The end of the operation carries out the awaited draw.
            gameState.clock.AwaitedDrawCount++;
        }
    }

    public void FireDrawTriggers(PlayerInfo player, RuntimeCard card) =>
        FireDrawTriggers(player, card, PickTargetForOnDraw(player, card));

    public void ApplyFatigue(PlayerInfo player, int fatigueCount)
    {
        player.fatigueCount = fatigueCount;
        var armor = player.armor;
        var absorbedDamage = Math.Clamp(armor.effectiveValue, 0, fatigueCount);
        if (absorbedDamage > 0) armor.baseValue -= absorbedDamage;
        if (absorbedDamage < fatigueCount) player.life.baseValue -= fatigueCount - absorbedDamage;
    }

    void CarryOutDraws()
    {
        while (delayedDraws.TryDequeue(out var draw) || TryTakeReportedDraw(out draw))
            try
            {
                draw();
            }
            catch (Exception failure)
            {
                environment.ReportFailure(failure);
            }

        // Awaited cards can create further cards, so specificDrawCallCount is only reset when no draw is awaited.
        if (gameState.clock.AwaitedDrawCount == 0) specificDrawCallCount = 0;
    }

    bool TryTakeReportedDraw([MaybeNullWhen(false)] out Action draw)
    {
        draw = null;
        if (gameState.clock.AwaitedDrawCount == 0 || !waitingReportedDraws.TryDequeue(out draw)) return false;
        gameState.clock.AwaitedDrawCount--;
        return true;
    }

    void DrawCard(PlayerInfo player)
    {
        var deck = player.deck;
        if (deck.cards.Count == 0)
        {
            ApplyFatigue(player, player.fatigueCount + 1);
            environment.OnFailedToDrawCard(player, player.fatigueCount);
            return;
        }
        var drawnCard = deck.cards[0];
        deck.RemoveCards(1);
        AddDrawnCard(player, drawnCard);
    }

    void AddDrawnCard(PlayerInfo player, RuntimeCard card)
    {
        var hand = player.hand;
        card.markForDeath = hand.cards.Count >= environment.tables.maxHandSize;
        var zone = card.markForDeath ? player.graveyard : hand;
        zone.cards.Add(card);
        zone.numCards = zone.cards.Count;

        var target = PickTargetForOnDraw(player, card);
        // The devices must know the drawn card before its abilities fire.
        environment.OnCardDrawn(player, gameState.GetOppositePlayer(player.photonID)!, card, target);
        FireDrawTriggers(player, card, target);
    }

    RuntimeCard? PickTargetForOnDraw(PlayerInfo player, RuntimeCard card)
    {
        if (card.markForDeath || !card.triggers.Contains(TriggerTypes.OnDraw)) return null;
        var opposingFighters = gameState.GetOppositePlayer(player.photonID)!.board.cards
            .FindAll(static candidate => candidate.cardType == CardTypesEnum.Fighter);
        return opposingFighters.Count == 0
            ? null
            : opposingFighters[GetRandomNumber(opposingFighters.Count, nonRandom: false)];
    }

    void FireDrawTriggers(PlayerInfo player, RuntimeCard drawnCard, RuntimeCard? target)
    {
        using var operation = BeginOperation();
        // Some copies of the match draw several cards in one operation, others one by one. Abilities must reach
        // MaxFiringsPerOperation at the same time on all copies, so the count starts anew for each card.
        firingCounts.Clear();
        foreach (var card in FindCardsWithTriggers(player.board, EnumSet<TriggerTypes>.Of(TriggerTypes.OnDraw)))
            if (!card.namedStats.TryGetValue(CardStatsEnum.Life, out var life))
                environment.LogError(
                    $"Named State {CardStatsEnum.Life} does not exist in card {card.cardId.id}! "
                    + "Cannot resolve OnDrawCard Effect!");
            else if (life.effectiveValue >= 1)
                TriggerEffect<OnDrawCard>(player, card, trigger => trigger.IsTrue(), targetInfo: null);

        // An OnCardDrawn ability fires only when the card with this ability is drawn.
        TriggerEffect<OnThisCardDrawn>(
            TriggerTypes.OnCardDrawn, player, drawnCard, trigger => trigger.IsTrue(), targetInfo: null);
        // The OnDraw abilities of the drawn card fire too, not only those of the cards on the board.
        if (!drawnCard.markForDeath)
            TriggerEffect<OnDrawCard>(
                TriggerTypes.OnDraw, player, drawnCard, trigger => trigger.IsTrue(),
                target is null ? null : TargetData.Card(target));
    }
}
