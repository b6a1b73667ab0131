using System.Diagnostics.CodeAnalysis;
using Korvu.Rules.Match;

namespace Varnkit;

/// <remarks>
/// Only the referee's copy draws, and the devices hear of it when the operation that asked for the cards is over. So it is
/// over on every copy before a draw does anything; otherwise the same operation would find different hands and numbers.
/// A device that has asked for cards goes on only when it has heard of them, and what it hears of early waits until it asks.
/// </remarks>
public partial class EffectSolver
{
    /// <summary>Draws that the referee has told this device of, and that its copy has yet to come to.</summary>
    readonly Queue<Action> toldDraws = new();

    /// <summary>Cards that a device has seen made for a hand, by instance. Every copy numbers them alike.</summary>
    readonly HashSet<int> gifts = [];

    int giftsInOperation;

    /// <summary>Draws that the referee has told this device of since the match began.</summary>
    public int DrawsHeard { get; private set; }

    /// <summary>Draws from the top of the deck, one card at a time. An empty deck costs Life.</summary>
    public void DrawCards(int playerNetId, int numCards, List<int>? targetInfo)
    {
        if (environment.blocksDrawing) return;
        // The draw of a new turn comes after all that the last one has set off.
        if (operations == 0) FinishPending();
        using var operation = BeginOperation();
        if (!gameState.isMasterGameState)
        {
            gameState.clock.DrawsAwaited += numCards;
            return;
        }
        var player = gameState.players[playerNetId];
        AfterOperation(() =>
        {
            for (var i = 0; i < numCards; i++) DrawCard(player);
        });
    }

    /// <summary>Puts cards into the hand that do not come from the deck.</summary>
    public void DrawSpecificCards(PlayerInfo player, List<RuntimeCard> cards)
    {
        // Cards that give cards for being drawn would go on for ever; enough to fill a hand is enough.
        if (giftsInOperation++ >= environment.tables.handLimit) return;
        if (gameState.isMasterGameState) AfterOperation(() => cards.ForEach(card => Receive(player, card)));
        else
        {
            gameState.clock.DrawsAwaited += cards.Count;
            gifts.UnionWith(cards.Select(card => card.instanceId));
        }
    }

    /// <summary>Whether a card that somebody has drawn was made for him, and never lay in his deck.</summary>
    public bool IsGift(int cardInstanceId) => gifts.Contains(cardInstanceId);

    /// <summary>Does on a device what the referee tells of a draw, at the point of the match where it happened there.</summary>
    public void HearDraw(Action draw)
    {
        toldDraws.Enqueue(draw);
        DrawsHeard++;
        if (operations == 0) BeginOperation().Dispose();
    }

    /// <summary>Makes all draws up to this number that a device has heard of, also those that its copy did not ask for.</summary>
    public void DrawUpTo(int number)
    {
        while (FinishPending() && DrawsHeard - toldDraws.Count < number)
        {
            using var operation = BeginOperation();
            gameState.clock.DrawsAwaited++;
        }
    }

    /// <summary>Fires what a draw fires, on a device when the referee tells of it.</summary>
    public void ResolveDraw(PlayerInfo player, RuntimeCard card) => FireDrawTriggers(player, card, PickDrawTarget(player, card));

    /// <summary>The next draw from an empty deck costs one Life more. Armour takes what it can.</summary>
    public void FailToDraw(PlayerInfo player, int fatigueCount)
    {
        player.fatigueCount = fatigueCount;
        var armor = player.armor;
        var absorbed = Math.Clamp(armor.effectiveValue, 0, fatigueCount);
        if (absorbed > 0) armor.baseValue -= absorbed;
        if (absorbed < fatigueCount) player.life.baseValue -= fatigueCount - absorbed;
    }

    /// <summary>The next draw that this device has both asked for and heard of.</summary>
    bool TryTakeToldDraw([MaybeNullWhen(false)] out Action draw)
    {
        draw = null;
        if (gameState.clock.DrawsAwaited == 0 || !toldDraws.TryDequeue(out draw)) return false;
        gameState.clock.DrawsAwaited--;
        return true;
    }

    void DrawCard(PlayerInfo player)
    {
        var deck = player.deck;
        if (deck.cards.Count == 0)
        {
            FailToDraw(player, player.fatigueCount + 1);
            environment.OnFailedToDrawCard(player, player.fatigueCount);
            return;
        }
        var drawn = deck.cards[0];
        deck.RemoveCards(1);
        Receive(player, drawn);
    }

    /// <summary>Gives the card to the hand, or burns it when that is full, and tells the devices before anything changes by it.</summary>
    void Receive(PlayerInfo player, RuntimeCard card)
    {
        var hand = player.hand;
        card.markForDeath = hand.cards.Count >= environment.tables.handLimit;
        var zone = card.markForDeath ? player.graveyard : hand;
        zone.cards.Add(card);
        zone.numCards = zone.cards.Count;

        var target = PickDrawTarget(player, card);
        if (player.player.isHuman) environment.OnPlayerDrewCards(player, player, [card]);
        var opponent = player.player.isHuman ? gameState.GetOppositePlayer(player.photonID)! : player;
        environment.OnOpponentDrewCards(opponent, player, card.markForDeath ? 0 : 1, target?.cardId.id ?? 0, card);

        FireDrawTriggers(player, card, target);
    }

    /// <summary>A card that strikes when it is drawn picks its victim among the opponent's fighters.</summary>
    RuntimeCard? PickDrawTarget(PlayerInfo player, RuntimeCard card)
    {
        if (card.markForDeath || !card.triggers.Contains(TriggerTypes.OnDraw)) return null;
        var fighters = gameState.GetOppositePlayer(player.photonID)!.board.cards.FindAll(static other => other.cardType == CardTypesEnum.Fighter);
        return fighters.Count == 0 ? null : fighters[GetRandomNumber(fighters.Count, false)];
    }

    void FireDrawTriggers(PlayerInfo player, RuntimeCard drawn, RuntimeCard? target)
    {
        using var operation = BeginOperation();
        // Where it is part of a longer one too, since on a device each draw stands alone.
        operationNumber++;
        foreach (var card in FindAll(player.board, EnumSet<TriggerTypes>.Of(TriggerTypes.OnDraw)))
            if (!card.namedStats.TryGetValue(CardStatsEnum.Life, out var life))
                environment.LogError($"Named State {CardStatsEnum.Life} does not exist in card {card.cardId.id}! Cannot resolve OnDrawCard Effect!");
            else if (life.effectiveValue >= 1)
                TriggerEffect<OnDrawCard>(player, card, trigger => trigger.IsTrue(), null);

        TriggerEffect<OnThisCardDrawn>(TriggerTypes.OnCardDrawn, player, drawn, trigger => trigger.IsTrue(), null);
        // It counts its own draw, whether or not there is anybody to aim at. One that burns does not come that far.
        if (!drawn.markForDeath)
            TriggerEffect<OnDrawCard>(TriggerTypes.OnDraw, player, drawn, trigger => trigger.IsTrue(), target is null ? null : TargetData.Card(target));
    }
}
