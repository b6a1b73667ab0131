namespace Varnkit;

/// <remarks>
/// Only the referee's copy draws, and the devices hear of it when the operation that asked for the cards is over. So it is
/// over on every copy before a draw does anything; otherwise the same operation would find different hands and numbers.
/// A device that has asked for cards goes on only when it has heard of them.
/// </remarks>
public partial class EffectSolver
{
    int giftsInOperation;

    /// <summary>Draws from the top of the deck, one card at a time. An empty deck costs Life.</summary>
    public void DrawCards(int playerNetId, int numCards, List<int>? targetInfo)
    {
        if (environment.blocksDrawing) return;
        if (!gameState.isMasterGameState)
        {
            gameState.clock.DrawsAwaited += numCards;
            return;
        }
        // The draw of a new turn. Devices do not know of it beforehand, and have finished by then.
        if (operations == 0) FinishPending();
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
        // The opponent can be shown one card at a time.
        var parts = cards.Exists(ReactsToBeingDrawn) ? cards.ConvertAll(card => new List<RuntimeCard> { card }) : [cards];
        if (gameState.isMasterGameState) AfterOperation(() => parts.ForEach(part => Receive(player, part)));
        else gameState.clock.DrawsAwaited += parts.Count;
    }

    /// <summary>Does on a device what the referee tells of a draw, at the point of the match where it happened there.</summary>
    public void ApplyDraw(Action draw)
    {
        var clock = gameState.clock;
        while (clock.DrawsAwaited == 0 && clock.RunNext()) { }
        if (clock.DrawsAwaited > 0) clock.DrawsAwaited--;
        using var operation = BeginOperation();
        draw();
    }

    /// <summary>Fires what a draw fires, on a device when the referee tells of it.</summary>
    /// <param name="cards">The drawn cards that this copy may know.</param>
    public void ResolveDraw(PlayerInfo player, List<RuntimeCard> cards) => FireDrawTriggers(player, cards, PickDrawTarget(player, cards));

    /// <summary>The next draw from an empty deck costs one Life more. Armour takes what it can.</summary>
    public void FailToDraw(PlayerInfo player, int fatigueCount)
    {
        player.fatigueCount = fatigueCount;
        var armor = player.namedStats[PlayerStatsEnum.Armor];
        var absorbed = Math.Clamp(armor.effectiveValue, 0, fatigueCount);
        if (absorbed > 0) armor.baseValue -= absorbed;
        if (absorbed < fatigueCount) player.namedStats[PlayerStatsEnum.Life].baseValue -= fatigueCount - absorbed;
    }

    void DrawCard(PlayerInfo player)
    {
        var deck = player.namedZones[GameZonesEnum.Deck];
        if (deck.cards.Count == 0)
        {
            FailToDraw(player, player.fatigueCount + 1);
            environment.OnFailedToDrawCard(player, player.fatigueCount);
            return;
        }
        var drawn = deck.cards[0];
        deck.RemoveCards(1);
        Receive(player, [drawn]);
    }

    /// <summary>Fills the hand, burns the rest, and tells the devices before any card changes by it.</summary>
    void Receive(PlayerInfo player, List<RuntimeCard> cards)
    {
        var hand = player.namedZones[GameZonesEnum.Hand];
        var graveyard = player.namedZones[GameZonesEnum.Graveyard];
        var accepted = 0;
        foreach (var card in cards)
        {
            card.markForDeath = hand.cards.Count >= environment.tables.handLimit;
            if (card.markForDeath) graveyard.cards.Add(card);
            else hand.cards.Add(card);
            if (!card.markForDeath) accepted++;
        }
        hand.numCards = hand.cards.Count;
        graveyard.numCards = graveyard.cards.Count;

        var target = PickDrawTarget(player, cards);
        if (player.player.isHuman) environment.OnPlayerDrewCards(player, player, cards);
        var opponent = player.player.isHuman ? gameState.GetOppositePlayer(player.photonID)! : player;
        environment.OnOpponentDrewCards(opponent, player, accepted, target?.cardId.id ?? 0, cards.Find(ReactsToBeingDrawn));

        FireDrawTriggers(player, cards, target);
    }

    /// <summary>A card that strikes when it is drawn picks its victim among the opponent's fighters.</summary>
    RuntimeCard? PickDrawTarget(PlayerInfo player, List<RuntimeCard> cards)
    {
        if (!cards.Exists(card => !card.markForDeath && card.Has(TriggerTypes.OnDraw))) return null;
        var fighters = gameState.GetOppositePlayer(player.photonID)!.board.cards.FindAll(card => card.cardType == CardTypesEnum.Fighter);
        return fighters.Count == 0 ? null : fighters[GetRandomNumber(fighters.Count, false)];
    }

    void FireDrawTriggers(PlayerInfo player, List<RuntimeCard> cards, RuntimeCard? target)
    {
        using var operation = BeginOperation();
        // Where it is part of a longer one too, since on a device each draw stands alone.
        operationNumber++;
        foreach (var card in FindAll(player.board, static ability => ability.trigger is OnDrawCard))
            if (LifeOf(card) >= 1)
                TriggerEffect<OnDrawCard>(player, card, trigger => trigger.IsTrue(), null);

        foreach (var card in cards)
            TriggerEffect<OnThisCardDrawn>(player, card, trigger => trigger.IsTrue(), null);

        if (target == null) return;
        foreach (var card in cards)
            if (!card.markForDeath)
                TriggerEffect<OnDrawCard>(player, card, trigger => trigger.IsTrue(), TargetData.Card(target));
    }

    static bool ReactsToBeingDrawn(RuntimeCard card) => card.Has(TriggerTypes.OnCardDrawn) || card.Has(TriggerTypes.OnDraw);
}
