using System.Diagnostics.CodeAnalysis;
using Korvu.Rules.Match;

namespace Varnkit;

/// <remarks>
/// The devices do not know the decks. A device carries out a draw when the referee has reported it and the device's own
/// rules have reached it.
/// </remarks>
public partial class EffectSolver
{
    readonly Queue<Action> waitingReportedDraws = new();
    readonly HashSet<int> createdCardInstanceIds = [];

    /// <summary>How often abilities have created cards since the current chain of abilities began.</summary>
    int cardCreationsInChain;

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
        DrawAfterOperation(() =>
        {
            for (var i = 0; i < numCards; i++) DrawCard(player);
        });
    }

    /// <summary>Gives a player new cards that do not come from the deck.</summary>
    public void DrawSpecificCards(PlayerInfo player, List<RuntimeCard> cards)
    {
        // Without a limit, cards that create further cards when they are drawn would never stop.
        if (cardCreationsInChain++ >= environment.tables.maxHandSize) return;
        if (gameState.isMasterGameState) DrawAfterOperation(() => cards.ForEach(card => AddDrawnCard(player, card)));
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
        waitingReportedDraws.Enqueue(draw);
        ReportedDrawCount++;
        // The end of an operation carries out the reported draws that this device already awaits.
        if (operationDepth == 0) BeginOperation().Dispose();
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
        if (player.player.isHuman) environment.OnPlayerDrewCards(player, player, [card]);
        // The opponent's device is notified. The computer has no device of its own: it plays on its opponent's.
        var playerOnNotifiedDevice = player.player.isHuman ? gameState.GetOppositePlayer(player.photonID)! : player;
        environment.OnOpponentDrewCards(playerOnNotifiedDevice, player,
            numCards: card.markForDeath ? 0 : 1, attackedCardId: target?.cardId.id ?? 0, card);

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
        // Each card counts as a new operation, as on the players' devices. Otherwise, abilities would reach
        // MaxFiringsPerOperation sooner on the referee.
        operationNumber++;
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
