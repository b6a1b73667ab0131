namespace Korvu.Gameplay;

// The screen shows the local player's actions without waiting for the referee.
public partial class Player
{
    const float RearrangeDelaySeconds = 0.2f;

    public void TryPlayCard(IHandCardView card, TargetData? targetData)
    {
        if (!card.CardPlayable(checkEndTurnAction: true))
        {
            ReturnToHand(card);
            return;
        }
        GameplayService.ActionQueue.AddQueuedFighter(card);
        Screen.TargetingCardPlayedQueue();
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(PlayCard(card, targetData ?? new TargetData()),
            failedCallback: () => ReturnToHand(card)));
    }

    public void TryPlayCard_UpdateQuests(IHandCardView view)
    {
        var (card, cost) = (view.card, view.manaCost);
        CountForQuests(QuestTrackedStat.CardsPlayed);
        CountForQuests(cost % 2 == 0 ? QuestTrackedStat.PlayEvenCostCards : QuestTrackedStat.PlayOddCostCards);
        CountForQuests(QuestTrackedStat.BarksSpent, cost);
        if (cost <= 3)
            CountForQuests(QuestTrackedStat.PlayCardsThatCost3OrLess);
        else if (cost >= 7)
            CountForQuests(QuestTrackedStat.PlayCardsThatCosts7ormore);
        if (card.HasKeyword(CardPassivesEnum.Eager))
            CountForQuests(QuestTrackedStat.PlayFightersWithEager);
        if (card.HasKeyword(CardPassivesEnum.Beta))
            CountForQuests(QuestTrackedStat.PlayFightersWithBeta);

        QuestTrackedStat? rarityStatistic = CardService.instance.GetCardRarity(card.cardId.id)?.rarityType switch
        {
            CardRarityEnum.Common => QuestTrackedStat.PlayCommonCards,
            CardRarityEnum.Rare => QuestTrackedStat.PlayRareCards,
            CardRarityEnum.Epic => QuestTrackedStat.PlayEpicCards,
            CardRarityEnum.Legendary => QuestTrackedStat.PlayLegendaryCards,
            _ => null,
        };
        if (rarityStatistic is { } statistic)
            CountForQuests(statistic);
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
            allIndexs = card.cardType == CardTypesEnum.Fighter
                ? [.. owner.board.cards.Select(fighter =>
                    new AllBoardIndexs { instanceID = fighter.instanceId, boardIndex = fighter.boardIndex })]
                : [],
        });
        Screen.AddTurnAction(TurnHistoryManager.ActionType.PlayHandCard, owner.photonID, card.cardId,
            TurnHistoryManager.NoCard, korvPowerUsed: false);
    }

    public MatchStep SendFightPlayerMessage(RuntimeCard attackingCard, TargetData target)
    {
        var ownerId = attackingCard.ownerPlayer!.photonID;
        var isLocalPlayersAttack = target.targetPhotonID != NetworkingUtils.GetLocalPlayer()?.viewID;
        if (isLocalPlayersAttack)
        {
            CountForQuests(QuestTrackedStat.DamageToEnemyHeroes, attackingCard.attack.effectiveValue);
            if (attackingCard.cardType == CardTypesEnum.Fighter)
                CountForQuests(QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes);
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

    public IEnumerator ActivatePower(PlayerInfo activatingPlayer, TargetData targetInfo)
    {
        var power = activatingPlayer.korvPower!;
        if (Rulebook.FindPowerRefusal(State, activatingPlayer, targetInfo) is null)
        {
            var step = GameplayService.steps.Begin(() =>
            {
                Send(NetworkProtocol.SendKorvuPower, new ActivateKorvuPowerMessage
                {
                    playerNetId = activatingPlayer.photonID, targetInfo = targetInfo,
                });
                State.effectSolver!.ActivateAbility(activatingPlayer, power, targetInfo);
            });
            AddPowerToHistory(activatingPlayer);
            activatingPlayer.mana.Pay(power.korvuPowerCost);
            yield return Screen.ActivatePowerAnimation(activatingPlayer, power, onHit: step.Apply, targetInfo);
            if (!step.IsApplied)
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
            ReturnToHand(view);
            yield break;
        }
        if (!GameNetworkClient.HasLocalPlayerLeft)
        {
            TryPlayCard_UpdateQuests(view);
            CountForQuests(view.card.cardType switch
            {
                CardTypesEnum.Fighter => QuestTrackedStat.FightersPlayed,
                CardTypesEnum.Weapon => QuestTrackedStat.WeaponsPlayed,
                _ => QuestTrackedStat.SpellsPlayed,
            });
        }
        view.card.LoadAudioCardData();
        if (view.card.cardType == CardTypesEnum.Fighter)
            yield return PlayFighter(view, target);
        else if (view.card.cardType is CardTypesEnum.Weapon or CardTypesEnum.Spell)
            yield return PlaySpellOrWeapon(view, target);
        GameplayService.ActionQueue.RemoveQueuedFighter(view);
    }

    IEnumerator PlayFighter(IHandCardView view, TargetData target)
    {
        var (card, owner) = (view.card, view.card.ownerPlayer!);
        var step = GameplayService.steps.Begin(() =>
            State.effectSolver!.MoveCard(owner.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target));
        PayResourceCosts(card);
        owner.HandCards.Remove(view);
        var board = owner.board;
        // The fighter is on the board at once, but the fighter's abilities only start with step.Apply().
        owner.hand.RemoveCard(card);
        board.AddCard(card);
        // When the player dropped the card, the screen stored the new order of the row in placementIndex.
        foreach (var fighter in board.cards)
            fighter.boardIndex = fighter.placementIndex;
        board.SortBoardIndicies();
        SendMoveCardMessage(card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
        yield return Screen.Played(view);
        Screen.AddCreatureToPlayerBoard(card, view);
        Screen.UpdateHighlightStates();
        yield return Wait.Seconds(RearrangeDelaySeconds);
        yield return Screen.RearrageBoard(isBottom: true);
        step.Apply();
        Screen.RearrangeHand(isBottom: true);
        Screen.Remove(view);
    }

    IEnumerator PlaySpellOrWeapon(IHandCardView view, TargetData target)
    {
        var (card, owner) = (view.card, view.card.ownerPlayer!);
        var step = GameplayService.steps.Begin(() =>
        {
            owner.currentSpellCard = view;
            owner.lastSpellCardPosition = Screen.GetPosition(view);
            State.effectSolver!.MoveCard(owner.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
            SendMoveCardMessage(card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
            GameplayService.Instance!.gameplayController!.FinishPlayingOwnSpellOrWeapon(card);
        });
        PayResourceCosts(card);
        owner.HandCards.Remove(view);
        if (card.cardType == CardTypesEnum.Weapon)
            owner.WeaponCards.Add(view);
        yield return Screen.Played(view);
        step.Apply();
        Screen.UpdateHighlightStates();
        Screen.RearrangeHand(isBottom: true);
    }

    static void ReturnToHand(IHandCardView view)
    {
        GameplayService.ActionQueue.RemoveQueuedFighter(view);
        Screen.ReturnToHand(view);
    }

    static void CountForQuests(QuestTrackedStat statistic, int amount = 1) =>
        GameplayService.PlayerData.UpdateQuestData(statistic, amount);
}
