using Korvu.Engine.Colliders;
using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>A card in a hand.</summary>
public abstract class CardView : Component, IHandCardView
{
    const string RandomTargetCardName = "Dozivado Zovozidor";

    public CardRender cardRender = null!;
    public SceneObject selectATargetText = null!;
    public Canvas sortingGroup = null!;

    /// <summary>Where this card will land in the row on the board.</summary>
    public Vector3 targetPosition;

    public RuntimeCard card { get; private set; } = null!;

    public int manaCost { get; private set; }

    internal bool GetsRandomTarget => card.definition.name == RandomTargetCardName;

    static GameState State => GameplayService.gameState;

    public virtual void PopulateWithInfo(RuntimeCard newCard)
    {
        card = newCard;
        cardRender.RenderCard(newCard.cardId).Forget();
        manaCost = newCard.definition.manaCost;
    }

    /// <summary>Currently unused.</summary>
    public virtual void PopulateWithLibraryInfo(Card definition)
    {
        cardRender.RenderCard(definition.currentId).Forget();
        manaCost = definition.manaCost;
    }

    public virtual bool HasEnoughMana() => card.ownerPlayer!.mana.effectiveValue >= manaCost;

    public bool CardPlayable(bool checkEndTurnAction) =>
        card.ownerPlayer!.isActivePlayer
        && RefusalTextId is null
        && !(checkEndTurnAction && GameplayActionQueue.endTurnEnumerator is not null)
        && card.ownerPlayer.HandCards.Contains(this);

    /// <summary>Null if mana, room and targets suffice for the card, no matter whose turn it is.</summary>
    internal LocID? RefusalTextId => Rulebook.FindPlayRefusal(State, card)?.ToTextId();

    /// <summary>Whether the player selects a target for this spell before it leaves the hand.</summary>
    public bool RequireHandTargeting() =>
        card is { cardType: CardTypesEnum.Spell, runtimeAbilities: [var ability, ..] }
        && Effect.IsTargetingRequired(ability);

    /// <summary>Whether the player selects a target for this fighter before it lands on the board.</summary>
    public bool RequirePreBoardTargeting()
    {
        if (GetsRandomTarget
            || card is not { cardType: CardTypesEnum.Fighter, runtimeAbilities: [var ability, ..] }
            || !Effect.IsTargetingRequired(ability))
            return false;
        var targets = ability.effect!.AreTargetsAvailable(State, card.ownerPlayer!, card, ability, targetData: null,
            actualTargets: false, nonRandom: false);
        return targets.availablePlayers.Count > 0
            || targets.availableCards.Exists(target => !target.HasKeyword(CardPassivesEnum.Stealth));
    }

    public List<BoardCreature> GetTargets() => card.runtimeAbilities is [var ability, ..]
        ? BoardTargets.GetAbilityTargets(ability, card)
        : BoardTargets.GetAttackTargets(card);

    public void SetHighlightingEnabled(bool enabled) => cardRender.EnableHighlight(enabled);

    public void UpdateManaHighlight() => cardRender.ManaActive(HasEnoughMana());

    public void SetTargetHomePosition(Vector3 position) => targetPosition = position;

    /// <summary>
    /// The scale of the card's face in the hand. Setting this property only resizes the collider.
    /// <see cref="GameplayUIManager"/> scales the face.
    /// </summary>
    internal float ScaleInHand
    {
        get;
        set
        {
            field = value;
            if (Object.Get<BoxCollider>() is { } box)
                box.Size = new Vector3(BattleTemplates.HandCardSize.X, 0.05f, BattleTemplates.HandCardSize.Y) * value;
        }
    } = 1;

    internal float ScaleOnBoard { get; set; } = 1;

    internal void SetSortingOrderInHand(int order) => sortingGroup.SortingOrder = DrawingOrder.Hand + order;

    internal void Dissolve(float secondsUntilRemoval)
    {
        var group = sortingGroup.Object.Get<CanvasGroup>() ?? sortingGroup.Object.Add<CanvasGroup>();
        group.FadeTo(0, secondsUntilRemoval * 0.8f);
        sortingGroup.Object.ScaleTo(sortingGroup.Object.LocalScale * 1.25f, secondsUntilRemoval * 0.8f);
    }

    protected override void OnDestroy() => Object.KillTweens();
}
