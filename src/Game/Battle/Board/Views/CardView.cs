using Korvu.Engine.Colliders;
using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>A card in a hand, and what the player may do with it.</summary>
public abstract class CardView : Component, IHandCardView
{
    /// <summary>Its target is always a fighter of one's own, and chosen by chance.</summary>
    const string ChoosesByItself = "Dozivado Zovozidor";

    public CardRender cardRender = null!;
    public SceneObject selectATargetText = null!;

    /// <summary>What the card is drawn on, which decides who covers whom in the hand.</summary>
    public Canvas sortingGroup = null!;

    /// <summary>Its place on the board while it waits to be played.</summary>
    public Vector3 targetPosition;

    public RuntimeCard card { get; private set; } = null!;

    public int manaCost { get; private set; }

    internal bool PicksOwnTarget => card.definition.name == ChoosesByItself;

    static GameState State => GameplayService.gameState;

    public virtual void PopulateWithInfo(RuntimeCard newCard)
    {
        card = newCard;
        cardRender.RenderCard(newCard.cardId).Forget();
        manaCost = newCard.definition.manaCost;
    }

    /// <summary>Shows a card of the catalogue that is in no match.</summary>
    public virtual void PopulateWithLibraryInfo(Card definition)
    {
        cardRender.RenderCard(definition.currentId).Forget();
        manaCost = definition.manaCost;
    }

    public virtual bool HasEnoughMana() => card.ownerPlayer!.mana.effectiveValue >= manaCost;

    public bool CardPlayable(bool checkEndTurnAction) =>
        card.ownerPlayer!.isActivePlayer
        && WhyNot is null
        && !(checkEndTurnAction && GameplayActionQueue.endTurnEnumerator is not null)
        && card.ownerPlayer.HandCards.Contains(this);

    /// <summary>What keeps the player from playing it even in his own turn.</summary>
    internal LocID? WhyNot => Rulebook.WhyNotPlay(State, card)?.Tell();

    /// <summary>Whether it is aimed from the hand.</summary>
    public bool RequireHandTargeting() =>
        card is { cardType: CardTypesEnum.Spell, runtimeAbilities: [var ability, ..] } && Effect.IsTargetingRequired(ability);

    /// <summary>Whether it is aimed before it lands on the board.</summary>
    public bool RequirePreBoardTargeting()
    {
        if (card is not { cardType: CardTypesEnum.Fighter, runtimeAbilities: [var ability, ..] } || !Effect.IsTargetingRequired(ability))
            return false;
        var given = PicksOwnTarget ? TargetData.Card(card) : null;
        var found = ability.effect!.AreTargetsAvailable(State, card.ownerPlayer!, card, ability, given, actualTargets: false, nonRandom: false);
        return found.availablePlayers.Count > 0 || found.availableCards.Exists(target => !target.HasKeyword(CardPassivesEnum.Stealth));
    }

    public List<BoardCreature> GetTargets() => card.runtimeAbilities is [var ability, ..]
        ? BoardTargets.Of(ability, card)
        : BoardTargets.OfAttack(card);

    public void SetHighlightingEnabled(bool enabled) => cardRender.EnableHighlight(enabled);

    public void UpdateManaHighlight() => cardRender.ManaActive(HasEnoughMana());

    public void SetTargetHomePosition(Vector3 position) => targetPosition = position;

    /// <summary>How large it is in the hand. Its neighbours begin where it ends.</summary>
    internal float RestingSize
    {
        get;
        set
        {
            field = value;
            if (Object.Get<BoxCollider>() is { } box)
                box.Size = new Vector3(BattleTemplates.HandCardSize.X, 0.05f, BattleTemplates.HandCardSize.Y) * value;
        }
    } = 1;

    /// <summary>How large the fighters are among whom it waits to be played.</summary>
    internal float RowSize { get; set; } = 1;

    internal void SetOrder(int order) => sortingGroup.SortingOrder = Orders.Hand + order;

    /// <summary>Turns into light while its effect shows.</summary>
    internal void Dissolve(float seconds)
    {
        var group = sortingGroup.Object.Get<CanvasGroup>() ?? sortingGroup.Object.Add<CanvasGroup>();
        group.FadeTo(0, seconds * 0.8f);
        sortingGroup.Object.ScaleTo(sortingGroup.Object.LocalScale * 1.25f, seconds * 0.8f);
    }

    protected override void OnDestroy() => Object.KillTweens();
}
