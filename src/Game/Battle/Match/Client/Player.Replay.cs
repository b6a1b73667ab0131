using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Handles the referee's reports about the opponent's actions and about drawn cards.
public partial class Player
{
    // The turn history has no type for powers. It uses this one, with korvPowerUsed set to true.
    const TurnHistoryManager.ActionType PowerUse = TurnHistoryManager.ActionType.AttackBoardCreature;

    public void OnCardMoved(CardMovedMessage msg) =>
        GameplayService.ActionQueue.QueueRefereeAction(ReplayPlayedCard(msg));

    public void OnPlayerAttacked(PlayerAttackedMessage msg) =>
        GameplayService.ActionQueue.QueueRefereeAction(ReplayAttack(msg));

    public void OnCreatureAttacked(CreatureAttackedMessage msg) =>
        GameplayService.ActionQueue.QueueRefereeAction(ReplayAttack(msg));

    public virtual IEnumerator OnActivatePower(ActivateKorvuPowerMessage msg)
    {
        GameplayService.ActionQueue.QueueRefereeAction(ReplayPower(msg));
        yield break;
    }

    public void OnPlayerDrewCards(PlayerDrewCardsMessage msg)
    {
        var player = State.players[msg.playerNetId];
        EventManager.Fire(this, new Au_PlayerDrawCards());
        var cards = Array.ConvertAll(msg.cards, card => AddToHandOrDiscard(player, card));
        foreach (var overdrawnCard in cards.Where(card => card.markForDeath))
            Screen.ShowOverdrawnCard(overdrawnCard);
        Screen.RearrangeHand(isBottom: true);
        Screen.UpdateHighlightStates();
        ReduceDeckCount(player, msg.cards);
        foreach (var card in cards)
            State.effectSolver!.FireDrawTriggers(player, card);
    }

    public void OnOpponentDrewCards(OpponentDrewCardsMessage msg)
    {
        var player = State.players[msg.playerNetId];
        EventManager.Fire(this, new Au_OpponentDrawCards());
        for (var i = 0; i < msg.numCards; i++)
            Screen.AddCardToOpponentHand();
        Screen.RearrangeHand(isBottom: false);
        var drawnCard = msg.attackingCard;
        ReduceDeckCount(player, drawnCard);
        State.effectSolver!.FireDrawTriggers(player, AddToHandOrDiscard(player, drawnCard));
    }

    static RuntimeCard AddToHandOrDiscard(PlayerInfo player, NetCard drawnCard)
    {
        var card = NetworkingUtils.GetRuntimeCard(player, drawnCard);
        player.namedZones[card.markForDeath ? GameZonesEnum.Graveyard : GameZonesEnum.Hand].AddCard(card);
        return card;
    }

    static void ReduceDeckCount(PlayerInfo player, params NetCard[] drawnCards)
    {
        var deck = player.deck;
        deck.numCards =
            Math.Max(0, deck.numCards - drawnCards.Count(card => !State.effectSolver!.IsCreatedCard(card.instanceId)));
    }

    IEnumerator ReplayPlayedCard(CardMovedMessage msg)
    {
        var player = State.players[msg.playerNetId];
        var (origin, destination) = (player.zones[msg.originZoneId], player.zones[msg.destinationZoneId]);
        var card = origin.Find(msg.card.instanceId) ?? NetworkingUtils.GetRuntimeCard(player, msg.card);
        var earliestEndTime = Time.Now + Screen.GetSecondsToShowCard(card);
        var step = GameplayService.steps.Begin(() =>
        {
            player.PayResourceCosts(card);
            State.effectSolver!.MoveCard(player.photonID, card, GameZonesEnum.Hand,
                GameZonesEnum.Board, msg.targetInfo);
        });
        Screen.AddTurnAction(TurnHistoryManager.ActionType.PlayHandCard, msg.playerNetId, card.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
        var remainingCardCount = origin.numCards - 1;
        card.boardIndex = card.placementIndex = msg.card.boardIndex;
        origin.RemoveCard(card);
        destination.AddCard(card);
        // RemoveCard does not change the count if the card was hidden until now.
        origin.numCards = remainingCardCount;
        foreach (var entry in msg.allIndexs)
            if (player.GetZoneCard(GameZonesEnum.Board, entry.instanceID) is { } fighter)
                fighter.boardIndex = fighter.placementIndex = entry.boardIndex;
        Screen.RearrangeHand(isBottom: false);
        Screen.SetOpponentHandCardsCountAction?.Invoke(remainingCardCount);

        if (card.cardType is CardTypesEnum.Weapon or CardTypesEnum.Spell)
            player.currentSpellCard = Screen.SpawnOpponentSpellCard(card, card.cardType);
        else if (card.cardType == CardTypesEnum.Fighter)
        {
            Screen.AddCreatureToOpponentBoard(card);
            yield return Wait.Seconds(Screen.OpponentFighterArrivalSeconds);
            yield return Screen.RearrageBoard(isBottom: false);
            if (card.runtimeAbilities.Any(static ability =>
                ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo))
                earliestEndTime = Math.Max(earliestEndTime, Time.Now + Screen.PauseSecondsAfterFighterAbility);
        }
        step.Apply();
        yield return Wait.Until(() => Time.Now >= earliestEndTime);
    }

    IEnumerator ReplayAttack(PlayerAttackedMessage msg)
    {
        var attackingPlayer = State.players[msg.attackingPlayerNetId];
        var (card, view) = FindAttacker(attackingPlayer, msg.attackingCardInstanceId);
        if (card is null)
            yield break;
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.FightPlayer(msg.attackingPlayerNetId, card.instanceId));
        Screen.AddTurnAction(TurnHistoryManager.ActionType.AttackKorvu, attackingPlayer.photonID, card.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
        yield return Attack(view, State.GetOppositePlayer(msg.attackingPlayerNetId)!.avatar,
            () => ApplyAttack(card, step));
    }

    IEnumerator ReplayAttack(CreatureAttackedMessage msg)
    {
        var attackingPlayer = State.players[msg.attackingPlayerNetId];
        var attackedPlayer = State.GetOppositePlayer(msg.attackingPlayerNetId)!;
        var (card, view) = FindAttacker(attackingPlayer, msg.attackingCardInstanceId);
        var attackedCard = attackedPlayer.GetZoneCard(GameZonesEnum.Board, msg.attackedCardInstanceId);
        if (card is null || attackedCard is null)
        {
            Log.Error($"Attacking card: {card is not null}. Attacked card {attackedCard is not null}");
            yield break;
        }
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.FightCreature(msg.attackingPlayerNetId, card, attackedCard));
        Screen.AddTurnAction(TurnHistoryManager.ActionType.AttackBoardCreature, attackingPlayer.photonID,
            card.cardId, attackedCard.cardId, korvPowerUsed: false);
        yield return Attack(view, attackedPlayer.GetBoardCreature(attackedCard.instanceId),
            () => ApplyAttack(card, step));
    }

    protected void ApplyAttack(RuntimeCard attacker, MatchStep step)
    {
        EventManager.Fire(this,
            new Au_FightPlayer(attacker.namedStats.GetOrNull(CardStatsEnum.Attack)?.effectiveValue ?? 0));
        step.Apply();
    }

    static (RuntimeCard? Card, IBoardCreature? View) FindAttacker(PlayerInfo player, int instanceId) =>
        player.GetZoneCard(GameZonesEnum.Board, instanceId) is { } fighter
            ? (fighter, player.GetBoardCreature(instanceId))
            : (player.GetZoneCard(GameZonesEnum.Weapon, instanceId), player.avatar);

    /// <summary>Calls <paramref name="applyAttack"/> exactly once, even if there is nothing to animate.</summary>
    protected IEnumerator Attack(IBoardCreature? attacker, IBoardCreature? target, Action applyAttack)
    {
        var isApplied = false;
        if (attacker is not null && target is not null)
        {
            yield return Screen.ShowAttackTarget(attacker, target);
            EventManager.Fire(this, new Au_AttackWhoosh());
            yield return Screen.Attacking(attacker, target, ApplyOnce);
        }
        ApplyOnce();

        void ApplyOnce()
        {
            if (!isApplied)
                applyAttack();
            isApplied = true;
        }
    }

    static IEnumerator ReplayPower(ActivateKorvuPowerMessage msg)
    {
        var player = State.players[msg.playerNetId];
        var power = player.korvPower!;
        var mana = player.mana;
        if (mana.effectiveValue < power.korvuPowerCost)
            yield break;
        var step =
            GameplayService.steps.Begin(() => State.effectSolver!.ActivateAbility(player, power, msg.targetInfo));
        AddPowerToHistory(player);
        mana.Pay(power.korvuPowerCost);
        yield return Screen.ActivatePowerAnimation(player, power, onHit: step.Apply, msg.targetInfo);
        step.Apply();
    }

    static void AddPowerToHistory(PlayerInfo player) => Screen.AddTurnAction(
        PowerUse, player.photonID, TurnHistoryManager.NoCard, TurnHistoryManager.NoCard, korvPowerUsed: true);
}
