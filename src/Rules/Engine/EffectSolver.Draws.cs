using System.Diagnostics.CodeAnalysis;
using Korvu.Rules.Match;

namespace Varnkit;

/// <remarks>
/// The devices do not know the decks. So only the referee's copy draws cards, and it reports each draw to the devices.
/// When the rules on a device reach a draw, the device counts it in <see cref="MatchClock.AwaitedDrawCount"/> and waits
/// for the report. A report that arrives early waits until the rules reach the draw. All copies add the cards to the
/// hands at the end of an action, in <see cref="EndOutermostOperation"/>.
/// </remarks>
public partial class EffectSolver
{
    /// <summary>Draws that the referee has reported before the rules of this device have reached them.</summary>
    readonly Queue<Action> reportedDraws = new();

    /// <summary>The ids of the cards that abilities have created in a hand.</summary>
    readonly HashSet<int> createdCardIds = [];

    /// <summary>How often abilities have created cards in a hand during the current operation.</summary>
    int cardCreationsInOperation;

    /// <summary>The number of draws that the referee has reported to this device since the match began.</summary>
    public int ReportedDrawCount { get; private set; }

    /// <summary>Draws cards from the top of the deck. Each draw from an empty deck costs Life.</summary>
    /// <param name="targetInfo">Not used.</param>
    public void DrawCards(int playerNetId, int numCards, List<int>? targetInfo)
    {
        if (environment.blocksDrawing) return;
        // Everything that the last turn has triggered must happen before the first draw of the next turn.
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

    /// <summary>Gives a player new cards that do not come from his deck.</summary>
    public void DrawSpecificCards(PlayerInfo player, List<RuntimeCard> cards)
    {
        // Without this limit, cards that create further cards when they are drawn would never stop.
        if (cardCreationsInOperation++ >= environment.tables.handLimit) return;
        if (gameState.isMasterGameState) DrawAfterOperation(() => cards.ForEach(card => AddDrawnCard(player, card)));
        else
        {
            gameState.clock.AwaitedDrawCount += cards.Count;
            createdCardIds.UnionWith(cards.Select(card => card.instanceId));
        }
    }

    /// <summary>Whether an ability has created this card in a hand. Such a card has never been in a deck.</summary>
    public bool IsCreatedCard(int cardInstanceId) => createdCardIds.Contains(cardInstanceId);

    /// <summary>
    /// Stores a draw that the referee has reported. It is carried out as soon as the rules of this device reach it.
    /// </summary>
    public void AddReportedDraw(Action draw)
    {
        reportedDraws.Enqueue(draw);
        ReportedDrawCount++;
        if (operationDepth == 0) BeginOperation().Dispose();
    }

    /// <summary>
    /// Carries out all reported draws up to the one with this number, even if the rules of this device have not
    /// reached them yet.
    /// </summary>
    public void CarryOutDrawsUpTo(int number)
    {
        while (TryFinishDelayedActions() && ReportedDrawCount - reportedDraws.Count < number)
        {
            using var operation = BeginOperation();
            gameState.clock.AwaitedDrawCount++;
        }
    }

    /// <summary>
    /// Fires the abilities that react to a draw. Called on a device when it carries out a reported draw.
    /// </summary>
    public void FireReportedDrawTriggers(PlayerInfo player, RuntimeCard card) =>
        FireDrawTriggers(player, card, PickDrawTarget(player, card));

    /// <summary>Damages a player who draws from an empty deck. Armour is lost before Life.</summary>
    /// <param name="fatigueCount">How often he has drawn from an empty deck. This is also the damage.</param>
    public void ApplyFatigue(PlayerInfo player, int fatigueCount)
    {
        player.fatigueCount = fatigueCount;
        var armor = player.armor;
        var absorbed = Math.Clamp(armor.effectiveValue, 0, fatigueCount);
        if (absorbed > 0) armor.baseValue -= absorbed;
        if (absorbed < fatigueCount) player.life.baseValue -= fatigueCount - absorbed;
    }

    /// <summary>Takes the next reported draw, if the rules of this device have reached it.</summary>
    bool TryTakeReportedDraw([MaybeNullWhen(false)] out Action draw)
    {
        draw = null;
        if (gameState.clock.AwaitedDrawCount == 0 || !reportedDraws.TryDequeue(out draw)) return false;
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
        var drawn = deck.cards[0];
        deck.RemoveCards(1);
        AddDrawnCard(player, drawn);
    }

    /// <summary>
    /// Puts a drawn card into the hand, or discards it if the hand is full. The devices are informed before the card's
    /// abilities fire.
    /// </summary>
    void AddDrawnCard(PlayerInfo player, RuntimeCard card)
    {
        var hand = player.hand;
        card.markForDeath = hand.cards.Count >= environment.tables.handLimit;
        var zone = card.markForDeath ? player.graveyard : hand;
        zone.cards.Add(card);
        zone.numCards = zone.cards.Count;

        var target = PickDrawTarget(player, card);
        if (player.player.isHuman) environment.OnPlayerDrewCards(player, player, [card]);
        environment.OnOpponentDrewCards(
            recipient: player.player.isHuman ? gameState.GetOppositePlayer(player.photonID)! : player,
            player, card.markForDeath ? 0 : 1, target?.cardId.id ?? 0, card);

        FireDrawTriggers(player, card, target);
    }

    /// <summary>Picks a random enemy fighter for a card that attacks when it is drawn.</summary>
    RuntimeCard? PickDrawTarget(PlayerInfo player, RuntimeCard card)
    {
        if (card.markForDeath || !card.triggers.Contains(TriggerTypes.OnDraw)) return null;
        var fighters = gameState.GetOppositePlayer(player.photonID)!.board.cards
            .FindAll(static other => other.cardType == CardTypesEnum.Fighter);
        return fighters.Count == 0 ? null : fighters[GetRandomNumber(fighters.Count, false)];
    }

    void FireDrawTriggers(PlayerInfo player, RuntimeCard drawn, RuntimeCard? target)
    {
        using var operation = BeginOperation();
        // On the devices, each draw is a separate operation. So it gets its own number on the referee's copy as well.
        operationNumber++;
        foreach (var card in FindAll(player.board, EnumSet<TriggerTypes>.Of(TriggerTypes.OnDraw)))
            if (!card.namedStats.TryGetValue(CardStatsEnum.Life, out var life))
                environment.LogError(
                    $"Named State {CardStatsEnum.Life} does not exist in card {card.cardId.id}! "
                    + "Cannot resolve OnDrawCard Effect!");
            else if (life.effectiveValue >= 1)
                TriggerEffect<OnDrawCard>(player, card, trigger => trigger.IsTrue(), null);

        TriggerEffect<OnThisCardDrawn>(TriggerTypes.OnCardDrawn, player, drawn, trigger => trigger.IsTrue(), null);
        // OnDraw abilities of the drawn card itself fire too, unless the hand was full.
        if (!drawn.markForDeath)
            TriggerEffect<OnDrawCard>(
                TriggerTypes.OnDraw, player, drawn, trigger => trigger.IsTrue(),
                target is null ? null : TargetData.Card(target));
    }
}
