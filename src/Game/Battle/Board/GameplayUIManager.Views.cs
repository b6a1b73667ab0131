namespace Korvu.Gameplay;

// Creates and removes the objects that show cards and fighters on the table.
public sealed partial class GameplayUIManager
{
    internal readonly List<BoardCreature> dyingFighters = [];

    readonly List<RuntimeCard> arrivingOpponentFighters = [];

    internal bool IsArrivingOnBoard(RuntimeCard fighter) => arrivingOpponentFighters.Contains(fighter);

    public HandCard? AddCardToHand(RuntimeCard card)
    {
        var type = GameplayService.cardTypes_GSImported.allCardTypes.Find(row =>
            row.currentId == card.definition.cardType?.currentId)?.cardTypeEnum;
        var template = type switch
        {
            CardTypesEnum.Fighter => creatureCardViewPrefab,
            CardTypesEnum.Weapon or CardTypesEnum.Spell => spellCardViewPrefab,
            _ => null,
        };
        if (template is null)
        {
            Log.Error($"Card {card.cardId.id} has no view in a hand.");
            return null;
        }
        var view = template.Instantiate<CardView>(playerHandPivot);
        var cardObject = view.Object;
        (cardObject.Position, cardObject.Rotation, cardObject.LocalScale) =
            (playerDeck.Position, playerDeck.Rotation, playerDeck.LocalScale);
        view.PopulateWithInfo(card);
        var handCard = cardObject.Add<HandCard>(newHandCard =>
            (newHandCard.ownerPlayer, newHandCard.boardZone) = (card.ownerPlayer!, playerBoard));
        view.cardRender.ShowCardBackWithMaterial(playerCardBackMaterialInstanced);
        if (card.markForDeath)
            deckDeathDrawPool.Add(view);
        else
        {
            card.ownerPlayer!.AddCardToHard(view);
            deckDrawPool.Add(card.instanceId);
        }
        UpdateHighlightStates();
        return handCard;
    }

    public void AddCardToOpponentHand()
    {
        var view = opponentCardPrefab.Instantiate<CardView>(opponentHandPivot);
        (view.Object.Position, view.Object.Rotation, view.Object.LocalScale) =
            (opponentDeck.Position, opponentDeck.Rotation, opponentDeck.LocalScale);
        view.cardRender.ShowCardBackWithMaterial(opponentCardBackMaterialInstanced);
        State.currentOpponent!.HandCards.Add(view);
    }

    public BoardCreature AddCreatureToPlayerBoard(RuntimeCard card, SceneObject start) =>
        AddFighter(card, State.currentPlayer!, playerBoard, start, "PlayerOwned");

    public void CreateCreatureFromEffect(RuntimeCard card)
    {
        card.LoadAudioCardData();
        AddCreatureToPlayerBoard(card, playerSpellPivot);
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: true, _waitForOtherAnimations: true,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
    }

    public void AddCreatureToOpponentBoard(RuntimeCard card)
    {
        card.LoadAudioCardData();
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: false, _waitForOtherAnimations: true,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
        arrivingOpponentFighters.Add(card);
        StartRoutine(AddFighterAfterDelay());

        IEnumerator AddFighterAfterDelay()
        {
            yield return Wait.Seconds(OpponentFighterArrivalSeconds);
            arrivingOpponentFighters.Remove(card);
            if (State.currentOpponent is not { } opponent || !opponent.board.cards.Contains(card))
                yield break;
            AddFighter(card, opponent, opponentBoard, opponentSpellPivot, "OpponentOwned");
            CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: false, _waitForOtherAnimations: true,
                _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
        }
    }

    public SpellCardView SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type)
    {
        card.LoadAudioCardData();
        var view = spellCardViewPrefab.Instantiate<SpellCardView>(opponentHandPivot);
        view.PopulateWithInfo(card);
        view.SetHighlightingEnabled(false);
        Log.Info("Spell Played By Opponent");
        CardAnimation.Played(view, _onCompleteCallback: null);
        return view;
    }

    public void MoveToGraveyard(BoardCreature creature, bool isPlayer)
    {
        creature.DeActivateAllParticles();
        creature.StopSleepingParticles();
        creature.cardRender.EnableHighlight(false);
        creature.fightTargetingArrow.NullIfDestroyed()?.Object.Destroy();
        creature.card?.RemoveAudioCardReference();
        dyingFighters.Add(creature);
        var deathAnimation = RecordAndShowDeath(creature.Object, creature.card, isPlayer);
        StartRoutine(CloseGap());

        IEnumerator CloseGap()
        {
            yield return deathAnimation;
            dyingFighters.Remove(creature);
            CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: isPlayer, _waitForOtherAnimations: true,
                _newCard: null, _mouseX: 0, updatePlacementIndexes: false);
        }
    }

    public void MoveToGraveyard(CardView card, bool isPlayer) => RecordAndShowDeath(card.Object, card.card, isPlayer);

    public void HideCardBackOnCard(CardView card)
    {
        if (card.card is not null)
            card.cardRender.SetBackVisibility(false);
    }

    public void SetPlayerCardBacks(int id) =>
        SetCardBacks(id, playerDeck, out playerDeckRenderers, ref playerCardBackMaterialInstanced);

    public void SetOpponentCardBacks(int id) =>
        SetCardBacks(id, opponentDeck, out opponentDeckRenderers, ref opponentCardBackMaterialInstanced);

    BoardCreature AddFighter(RuntimeCard card, PlayerInfo owner, SceneObject board, SceneObject startPoint,
        string nameSuffix)
    {
        var fighter = boardCreaturePrefab.Instantiate<BoardCreature>(board);
        var fighterObject = fighter.Object;
        (fighterObject.Name, fighterObject.Position, fighterObject.Rotation, fighterObject.LocalScale) =
            ($"{card.definition.name} ({nameSuffix})", startPoint.Position, Quaternion.Identity, Vector3.One);
        fighter.ownerPlayer = owner;
        fighter.ResetDrawingOrder();
        // The opponent's row is close to the edge of the board, so fighters there have shorter shadows.
        fighter.shadow.LocalScale = new(1, 1, owner == State.currentPlayer ? 1 : 0.4f);
        fighter.PopulateWithInfo(card);
        owner.BoardCards.Add(fighter);
        if (LegendaryEntrance.IsLegendary(card))
            StartRoutine(LegendaryEntrance.Play(fighter));
        return fighter;
    }

    Routine RecordAndShowDeath(SceneObject cardObject, RuntimeCard? card, bool isPlayersCard)
    {
        cardObject.SetParent(isPlayersCard ? playerGraveyard : opponentGraveyard);
        if (card is not null)
            AddTurnAction(TurnHistoryManager.ActionType.MoveToGraveyard, isPlayersCard, card.cardId);
        return CardAnimation.Death(cardObject, waitForOtherAnimations: true, destroyAfter: false);
    }

    static void SetCardBacks(int id, SceneObject deck, out List<MeshRenderer> renderers, ref Material material)
    {
        renderers = [.. deck.GetAllInChildren<MeshRenderer>(includeInactive: true)];
        if (!CardBacks.Exists(id))
        {
            Log.Error($"There is no card back {id}.");
            return;
        }
        material = CardBacks.Material(id);
        foreach (var renderer in renderers)
            renderer.Material = material;
    }
}
