using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

// Actions that start on this device. They are shown, applied to this device's copy of the match, and sent to the
// referee.
public partial class Player
{
    const float BoardSettleTime = 0.2f;

    static IMatchAccount Account => GameplayService.Account;

    /// <summary>Plays a card from the local player's hand, or returns it to the hand if that is not possible.</summary>
    public void TryPlayCard(IHandCardView card, TargetData? targetData)
    {
        if (!card.CardPlayable(checkEndTurnAction: true))
        {
            ReturnCard(card);
            return;
        }
        GameplayService.ActionQueue.AddQueuedFighter(card);
        Screen.TargetingCardPlayedQueue();
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(PlayCard(card, targetData ?? new TargetData()),
            () => ReturnCard(card)));
    }

    public void TryPlayCard_UpdateQuests(IHandCardView view)
    {
        void Count(QuestTrackedStat statistic, int amount = 1) => Account.UpdateQuestData(statistic, amount);

        var (card, cost) = (view.card, view.manaCost);
        Count(QuestTrackedStat.CardsPlayed);
        Count(cost % 2 == 0 ? QuestTrackedStat.PlayEvenCostCards : QuestTrackedStat.PlayOddCostCards);
        Count(QuestTrackedStat.BarksSpent, cost);
        if (cost <= 3)
            Count(QuestTrackedStat.PlayCardsThatCost3OrLess);
        else if (cost >= 7)
            Count(QuestTrackedStat.PlayCardsThatCosts7ormore);
        if (card.HasKeyword(CardPassivesEnum.Eager))
            Count(QuestTrackedStat.PlayFightersWithEager);
        if (card.HasKeyword(CardPassivesEnum.Beta))
            Count(QuestTrackedStat.PlayFightersWithBeta);

        QuestTrackedStat? rarityStatistic = CardService.instance.GetCardRarity(card.cardId.id)?.rarityType switch
        {
            CardRarityEnum.Common => QuestTrackedStat.PlayCommonCards,
            CardRarityEnum.Rare => QuestTrackedStat.PlayRareCards,
            CardRarityEnum.Epic => QuestTrackedStat.PlayEpicCards,
            CardRarityEnum.Legendary => QuestTrackedStat.PlayLegendaryCards,
            _ => null,
        };
        if (rarityStatistic is not null)
            Count(rarityStatistic.Value);
    }

    public void PayResourceCosts(RuntimeCard card)
    {
        card.ownerPlayer!.PayResourceCosts(card);
        Screen.UpdateHighlightStates();
    }

    public void SendMoveCardMessage(RuntimeCard card, GameZonesEnum from, GameZonesEnum to, TargetData? targetInfo)
    {
        var owner = card.ownerPlayer!;
        Send(NetworkProtocol.MoveCard, new MoveCardMessage
        {
            playerNetId = owner.photonID,
            cardInstanceId = card.instanceId,
            originZoneId = owner.namedZones[from].zoneId,
            destinationZoneId = owner.namedZones[to].zoneId,
            boardIndex = card.boardIndex,
            targetInfo = targetInfo ?? new TargetData(),
            allIndexs = card.cardType != CardTypesEnum.Fighter
                ? []
                : [.. owner.board.cards.Select(fighter =>
                    new AllBoardIndexs { instanceID = fighter.instanceId, boardIndex = fighter.boardIndex })],
        });
        Screen.AddTurnAction(TurnHistoryManager.ActionType.PlayHandCard, owner.photonID, card.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
    }

    /// <summary>Sends an attack on a hero.</summary>
    /// <returns>The change to this device's copy of the match. The caller applies it when the attack hits.</returns>
    public MatchStep SendFightPlayerMessage(RuntimeCard attackingCard, TargetData target)
    {
        var ownerId = attackingCard.ownerPlayer!.photonID;
        if (target.targetPhotonID != NetworkingUtils.GetLocalPlayer()?.viewID)
        {
            Account.UpdateQuestData(QuestTrackedStat.DamageToEnemyHeroes, attackingCard.attack.effectiveValue);
            if (attackingCard.cardType == CardTypesEnum.Fighter)
                Account.UpdateQuestData(QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes, 1);
        }
        var step =
            GameplayService.steps.Begin(() => State.effectSolver!.FightPlayer(ownerId, attackingCard.instanceId));
        Screen.AddTurnAction(TurnHistoryManager.ActionType.AttackKorvu, ownerId, attackingCard.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
        Send(NetworkProtocol.FightPlayer, new FightPlayerMessage
        {
            attackingPlayerNetId = ownerId, cardInstanceId = attackingCard.instanceId, target = target,
        });
        return step;
    }

    /// <summary>Sends an attack on a fighter.</summary>
    /// <returns>The change to this device's copy of the match. The caller applies it when the attack hits.</returns>
    public MatchStep SendFightCreatureMessage(RuntimeCard attackingCard, RuntimeCard attackedCard)
    {
        var ownerId = attackingCard.ownerPlayer!.photonID;
        var step =
            GameplayService.steps.Begin(() => State.effectSolver!.FightCreature(ownerId, attackingCard, attackedCard));
        Screen.AddTurnAction(TurnHistoryManager.ActionType.AttackBoardCreature, ownerId, attackingCard.cardId,
            attackedCard.cardId, korvPowerUsed: false);
        Send(NetworkProtocol.FightCreature, new FightCreatureMessage
        {
            attackingPlayerNetId = ownerId,
            attackingCardInstanceId = attackingCard.instanceId,
            attackedCardInstanceId = attackedCard.instanceId,
        });
        return step;
    }

    /// <summary>Uses the power of a player's hero.</summary>
    public IEnumerator ActivatePower(PlayerInfo activatingPlayer, TargetData targetInfo)
    {
        var power = activatingPlayer.korvPower!;
        var mana = activatingPlayer.mana;
        if (Rulebook.FindPowerRefusal(State, activatingPlayer, targetInfo) is null)
        {
            var step = GameplayService.steps.Begin(() =>
            {
                Send(NetworkProtocol.SendKorvuPower,
                    new ActivateKorvuPowerMessage { playerNetId = activatingPlayer.photonID, targetInfo = targetInfo });
                State.effectSolver!.ActivateAbility(activatingPlayer, power, targetInfo);
            });
            AddPowerToHistory(activatingPlayer);
            mana.Pay(power.korvuPowerCost);
            yield return Screen.ActivatePowerAnimation(activatingPlayer, power, step.Apply, targetInfo);
            step.Apply();
            OnPowerUsed?.Invoke();
        }
        Screen.UpdateHighlightStates();
    }

    IEnumerator PlayCard(IHandCardView view, TargetData target)
    {
        if (!view.CardPlayable(checkEndTurnAction: false)
            || Rulebook.FindPlayRefusal(State, view.card, target) is not null)
        {
            ReturnCard(view);
            yield break;
        }
        if (isMine)
            TryPlayCard_UpdateQuests(view);
        view.card.LoadAudioCardData();
        if (view.card.cardType == CardTypesEnum.Fighter)
            yield return PlayFighter(view, target);
        else if (view.card.cardType is CardTypesEnum.Weapon or CardTypesEnum.Spell)
            yield return PlaySpellOrWeapon(view, target);
        GameplayService.ActionQueue.RemoveQueuedFighter(view);
    }

    IEnumerator PlayFighter(IHandCardView view, TargetData target)
    {
        var (card, owner) = (view.card, State.currentPlayer!);
        if (isMine)
            Account.UpdateQuestData(QuestTrackedStat.FightersPlayed, 1);
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.MoveCard(owner.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target));
        PayResourceCosts(card);
        owner.HandCards.Remove(view);
        var board = owner.board;
        owner.hand.RemoveCard(card);
        board.AddCard(card);
        foreach (var fighter in board.cards)
            fighter.boardIndex = fighter.placementIndex;
        board.SortBoardIndicies();
        SendMoveCardMessage(card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
        yield return Screen.Played(view);
        Screen.AddCreatureToPlayerBoard(card, view);
        Screen.UpdateHighlightStates();
        yield return Wait.Seconds(BoardSettleTime);
        yield return Screen.RearrageBoard(isBottom: true);
        step.Apply();
        Screen.RearrangeHand(isBottom: true);
        Screen.Remove(view);
    }

    IEnumerator PlaySpellOrWeapon(IHandCardView view, TargetData target)
    {
        var (card, owner) = (view.card, State.currentPlayer!);
        var isWeapon = card.cardType == CardTypesEnum.Weapon;
        if (isMine)
            Account.UpdateQuestData(isWeapon ? QuestTrackedStat.WeaponsPlayed : QuestTrackedStat.SpellsPlayed, 1);
        var step = GameplayService.steps.Begin(() =>
        {
            owner.currentSpellCard = view;
            owner.lastSpellCardPosition = Screen.GetPosition(view);
            State.effectSolver!.MoveCard(owner.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
            SendMoveCardMessage(card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
            // Spells and weapons pass through the board. Their view is put away when they leave it, but if the board
            // is full, they never enter it.
            GameplayService.Instance!.gameplayController!.PutAwayOwnSpellOrWeapon(card);
        });
        PayResourceCosts(card);
        owner.HandCards.Remove(view);
        if (isWeapon)
            owner.WeaponCards.Add(view);
        yield return Screen.Played(view);
        step.Apply();
        Screen.UpdateHighlightStates();
        Screen.RearrangeHand(isBottom: true);
    }

    static void ReturnCard(IHandCardView view)
    {
        GameplayService.ActionQueue.RemoveQueuedFighter(view);
        Screen.ReturnToHand(view);
    }
}
