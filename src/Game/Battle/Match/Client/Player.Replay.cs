using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Repeats the opponent's actions, as reported by the referee, on this device.
public partial class Player
{
    public void OnCardMoved(CardMovedMessage msg) => GameplayService.ActionQueue.QueueRefereeAction(ReplayCard(msg));

    public void OnPlayerAttacked(PlayerAttackedMessage msg) =>
        GameplayService.ActionQueue.QueueRefereeAction(ReplayAttack(msg));

    public void OnCreatureAttacked(CreatureAttackedMessage msg) =>
        GameplayService.ActionQueue.QueueRefereeAction(ReplayAttack(msg));

    public virtual IEnumerator OnActivatePower(ActivateKorvuPowerMessage msg)
    {
        GameplayService.ActionQueue.QueueRefereeAction(ReplayPower(msg));
        yield break;
    }

    /// <summary>The player has drawn cards. Cards that do not fit into the hand are shown and burned.</summary>
    public void OnPlayerDrewCards(PlayerDrewCardsMessage msg)
    {
        var drawer = State.players[msg.playerNetId];
        EventManager.Fire(this, new Au_PlayerDrawCards());
        var cards = Array.ConvertAll(msg.cards, card => AddDrawnCard(drawer, card));
        foreach (var burnt in cards.Where(card => card.markForDeath))
            Screen.AddCardToHand(burnt);
        Screen.RearrangeHand(isBottom: true);
        Screen.UpdateHighlightStates();
        TakeFromDeck(drawer, msg.cards);
        foreach (var card in cards)
            State.effectSolver!.ResolveDraw(drawer, card);
    }

    /// <summary>The opponent has drawn cards. Only their backs are visible.</summary>
    public void OnOpponentDrewCards(OpponentDrewCardsMessage msg)
    {
        var drawer = State.players[msg.playerNetId];
        EventManager.Fire(this, new Au_OpponentDrawCards());
        for (var i = 0; i < msg.numCards; i++)
            Screen.AddCardToOpponentHand();
        Screen.RearrangeHand(isBottom: false);
        TakeFromDeck(drawer, msg.attackingCard);
        State.effectSolver!.ResolveDraw(drawer, AddDrawnCard(drawer, msg.attackingCard));
    }

    static RuntimeCard AddDrawnCard(PlayerInfo drawer, NetCard drawn)
    {
        var card = NetworkingUtils.GetRuntimeCard(drawer, drawn);
        drawer.namedZones[card.markForDeath ? GameZonesEnum.Graveyard : GameZonesEnum.Hand].AddCard(card);
        return card;
    }

    static void TakeFromDeck(PlayerInfo drawer, params NetCard[] drawn)
    {
        var deck = drawer.deck;
        deck.numCards =
            Math.Max(0, deck.numCards - drawn.Count(card => !State.effectSolver!.IsCreatedCard(card.instanceId)));
    }

    IEnumerator ReplayCard(CardMovedMessage msg)
    {
        var mover = State.players[msg.playerNetId];
        var (origin, destination) = (mover.zones[msg.originZoneId], mover.zones[msg.destinationZoneId]);
        var card = origin.Find(msg.card.instanceId) ?? NetworkingUtils.GetRuntimeCard(mover, msg.card);
        var read = Time.Now + Screen.ReadingTimeOf(card);
        var step = GameplayService.steps.Begin(() =>
        {
            mover.PayResourceCosts(card);
            State.effectSolver!.MoveCard(mover.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, msg.targetInfo);
        });
        Screen.AddTurnAction(TurnHistoryManager.ActionType.PlayHandCard, msg.playerNetId, card.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
        var left = origin.numCards - 1;
        card.boardIndex = card.placementIndex = msg.card.boardIndex;
        origin.RemoveCard(card);
        destination.AddCard(card);
        origin.numCards = left;
        foreach (var place in msg.allIndexs)
            if (mover.GetZoneCard(GameZonesEnum.Board, place.instanceID) is { } other)
                other.boardIndex = other.placementIndex = place.boardIndex;
        Screen.RearrangeHand(isBottom: false);
        Screen.SetOpponentHandCardsCountAction?.Invoke(left);

        if (card.cardType is CardTypesEnum.Weapon or CardTypesEnum.Spell)
            mover.currentSpellCard = Screen.SpawnOpponentSpellCard(card, card.cardType);
        else if (card.cardType == CardTypesEnum.Fighter)
        {
            Screen.AddCreatureToOpponentBoard(card);
            yield return Wait.Seconds(Screen.OpponentFighterTime);
            yield return Screen.RearrageBoard(isBottom: false);
            if (card.runtimeAbilities.Any(static ability =>
                ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo))
                read = Math.Max(read, Time.Now + Screen.FirstAbilityTime);
        }
        step.Apply();
        yield return Wait.For(() => Time.Now >= read);
    }

    IEnumerator ReplayAttack(PlayerAttackedMessage msg)
    {
        var attacker = State.players[msg.attackingPlayerNetId];
        var (card, view) = FindAttacker(attacker, msg.attackingCardInstanceId);
        if (card is null)
            yield break;
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.FightPlayer(msg.attackingPlayerNetId, card.instanceId));
        Screen.AddTurnAction(TurnHistoryManager.ActionType.AttackKorvu, attacker.photonID, card.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
        yield return Attack(view, State.GetOppositePlayer(msg.attackingPlayerNetId)!.avatar, () => Land(card, step));
    }

    IEnumerator ReplayAttack(CreatureAttackedMessage msg)
    {
        var attacker = State.players[msg.attackingPlayerNetId];
        var defender = State.GetOppositePlayer(msg.attackingPlayerNetId)!;
        var (card, view) = FindAttacker(attacker, msg.attackingCardInstanceId);
        var attacked = defender.GetZoneCard(GameZonesEnum.Board, msg.attackedCardInstanceId);
        if (card is null || attacked is null)
        {
            Log.Error($"Attacking card: {card is not null}. Attacked card {attacked is not null}");
            yield break;
        }
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.FightCreature(msg.attackingPlayerNetId, card, attacked));
        Screen.AddTurnAction(TurnHistoryManager.ActionType.AttackBoardCreature, attacker.photonID, card.cardId,
            attacked.cardId, korvPowerUsed: false);
        yield return Attack(view, defender.GetBoardCreature(attacked.instanceId), () => Land(card, step));
    }

    protected void Land(RuntimeCard attacker, MatchStep step)
    {
        EventManager.Fire(this,
            new Au_FightPlayer(attacker.namedStats.GetOrNone(CardStatsEnum.Attack)?.effectiveValue ?? 0));
        step.Apply();
    }

    /// <summary>Finds a fighter, or the weapon of the hero.</summary>
    static (RuntimeCard? Card, IBoardCreature? View) FindAttacker(PlayerInfo attacker, int instanceId) =>
        attacker.GetZoneCard(GameZonesEnum.Board, instanceId) is { } fighter
            ? (fighter, attacker.GetBoardCreature(instanceId))
            : (attacker.GetZoneCard(GameZonesEnum.Weapon, instanceId), attacker.avatar);

    /// <summary>Shows an attack. The blow always lands exactly once, even if there is nothing to animate.</summary>
    protected IEnumerator Attack(IBoardCreature? attacker, IBoardCreature? target, Action blow)
    {
        var hasHit = false;
        if (attacker is not null && target is not null)
        {
            yield return Screen.ShowAim(attacker, target);
            EventManager.Fire(this, new Au_AttackWhoosh());
            yield return Screen.Attacking(attacker, target, Hit);
        }
        Hit();

        void Hit()
        {
            if (!hasHit)
                blow();
            hasHit = true;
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
        RecordPower(player);
        mana.Pay(power.korvuPowerCost);
        yield return Screen.ActivatePowerAnimation(player, power, step.Apply, msg.targetInfo);
        step.Apply();
    }

    static void RecordPower(PlayerInfo player) => Screen.AddTurnAction(
        TurnHistoryManager.ActionType.AttackBoardCreature, player.photonID, TurnHistoryManager.NoCard,
        TurnHistoryManager.NoCard, korvPowerUsed: true);
}
