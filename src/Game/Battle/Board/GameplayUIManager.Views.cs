namespace Korvu.Gameplay;

// Creates and removes the objects that show cards and fighters on the table.
public sealed partial class GameplayUIManager
{
    /// <summary>
    /// Fighters whose death animation is still running. Until it ends, they keep their positions in the row.
    /// </summary>
    internal readonly List<BoardCreature> dyingFighters = [];

    /// <summary>Fighters of the opponent that are still moving from the hand to the board.</summary>
    readonly List<RuntimeCard> arrivingFighters = [];

    internal bool IsArriving(RuntimeCard fighter) => arrivingFighters.Contains(fighter);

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
        var handCard = cardObject.Add<HandCard>(handCard => (handCard.ownerPlayer, handCard.boardZone) =
            (card.ownerPlayer!, playerBoard));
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
        AddCreature(card, State.currentPlayer!, playerBoard, start, "PlayerOwned");

    public void CreateCreatureFromEffect(RuntimeCard card)
    {
        card.LoadAudioCardData();
        AddCreatureToPlayerBoard(card, playerSpellPivot);
        CardAnimation.RearrageBoard(null, true, true, null, 0, true);
    }

    public void AddCreatureToOpponentBoard(RuntimeCard card)
    {
        card.LoadAudioCardData();
        CardAnimation.RearrageBoard(null, false, true, null, 0, true);
        arrivingFighters.Add(card);
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            // The card is shown for a moment before the fighter jumps out of it.
            yield return Wait.Seconds(FighterArrivalTime);
            arrivingFighters.Remove(card);
            // The fighter may have died in the meantime.
            if (State.currentOpponent is not { } opponent || !opponent.board.cards.Contains(card))
                yield break;
            AddCreature(card, opponent, opponentBoard, opponentSpellPivot, "OpponentOwned");
            CardAnimation.RearrageBoard(null, false, true, null, 0, true);
        }
    }

    public SpellCardView SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type)
    {
        card.LoadAudioCardData();
        var view = spellCardViewPrefab.Instantiate<SpellCardView>(opponentHandPivot);
        view.PopulateWithInfo(card);
        view.SetHighlightingEnabled(false);
        Log.Info("Spell Played By Opponent");
        CardAnimation.Played(view, null);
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
        var death = RecordAndShowDeath(creature.Object, creature.card, isPlayer);
        StartRoutine(CloseGap());

        IEnumerator CloseGap()
        {
            yield return death;
            dyingFighters.Remove(creature);
            CardAnimation.RearrageBoard(null, isPlayer, true, null, 0, false);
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

    BoardCreature AddCreature(RuntimeCard card, PlayerInfo owner, SceneObject board, SceneObject startPoint,
        string nameSuffix)
    {
        var creature = boardCreaturePrefab.Instantiate<BoardCreature>(board);
        var fighterObject = creature.Object;
        (fighterObject.Name, fighterObject.Position, fighterObject.Rotation, fighterObject.LocalScale) =
            ($"{card.definition.name} ({nameSuffix})", startPoint.Position, Quaternion.Identity, Vector3.One);
        creature.ownerPlayer = owner;
        creature.MoveToRowLayer();
        // The opponent's row is close to the edge of the board, so its shadows are shorter.
        creature.shadow.LocalScale = new(1, 1, owner == State.currentPlayer ? 1 : 0.4f);
        creature.PopulateWithInfo(card);
        owner.BoardCards.Add(creature);
        if (LegendaryEntrance.IsLegendary(card))
            StartRoutine(LegendaryEntrance.Play(creature));
        return creature;
    }

    Routine RecordAndShowDeath(SceneObject cardObject, RuntimeCard? card, bool isPlayer)
    {
        cardObject.SetParent(isPlayer ? playerGraveyard : opponentGraveyard);
        if (card is not null)
            AddTurnAction(TurnHistoryManager.ActionType.MoveToGraveyard, isPlayer, card.cardId);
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
