using Korvu.Audio;
using Korvu.Engine.Inputs;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Lets the player attack with the fighter, select it as a target or read its card.
public partial class BoardCreature : IPointerTarget
{
    bool mouseOver, mouseDown;
    InteractionType previousInteractionType = InteractionType.Invalid;

    public virtual bool FTUEBlockTargeting() => Screen.ftueBlockAttackingWithBoardCreatures;

    public virtual void SelectTarget(TargetingArrow arrow)
    {
        arrow.OnCardSelected(this);
        EventManager.Fire(this, new Au_TargetingArrowSelected());
    }

    public virtual void UnSelectTarget(TargetingArrow arrow)
    {
        arrow.OnCardUnselected(this);
        EventManager.Fire(this, new Au_TargetingArrowDeselected());
    }

    public virtual void CancelTargetingArrows()
    {
        targetWithParticle?.SetActive(false);
        var arrow = fightTargetingArrow;
        fightTargetingArrow = null;
        arrow.NullIfDestroyed()?.Object.Destroy();
        targetingStarted = false;
        if (card is not null)
            EventManager.Fire(this, new FighterTargetingEndEvent(card));
    }

    /// <summary>Lets the player select the target of an attack.</summary>
    public virtual void StartTargeting(bool _tapTargeting, List<BoardCreature> _targets)
    {
        if (ownerPlayer != State.currentPlayer || ownerPlayer is null)
            return;
        if (!CardPlayable(checkEndTurnAction: true))
        {
            // Every touch starts as a tap. Only a drag is certainly an attempt to attack.
            if (!_tapTargeting && ownerPlayer.isActivePlayer)
                ExplainRefusal();
            return;
        }
        Screen.selectedBoardCreature = Object;
        if (targetingStarted || !ownerPlayer.isActivePlayer)
            return;
        targetWithParticle?.SetActive(true);
        var arrow = Screen.fightTargetingArrowPrefab.Instantiate<FightTargetingArrow>(Object.Parent);
        Screen.currentTargetArrow = fightTargetingArrow = arrow;
        arrow.targetType = EffectTarget.Any_Enemy;
        arrow.SetTapTargeting(_tapTargeting, selectATargetText, false);
        arrow.targetingCard = this;
        Screen.boardTargeting = targetingStarted = arrow.alwaysVisible = true;
        arrow.onTargetSelected += info =>
        {
            GameplayService.ActionQueue.QueueAction(new ActionQueueItem(ResolveCombat(info)));
            CancelTargetingArrows();
            Screen.boardTargeting = false;
        };
        arrow.onTargetNull += () =>
        {
            CancelTargetingArrows();
            if (Screen.IsAlive())
                Screen.boardTargeting = false;
        };
        arrow.Begin(Object.Position, _targets);
        if (card is not null)
            EventManager.Fire(this, new FighterTargetingEvent(card));
    }

    /// <summary>Tells the player why the fighter or power cannot be used.</summary>
    protected void ExplainRefusal()
    {
        ClosePreviewImmediately();
        GameplayUIManager.ExplainRefusal(RefusalText);
    }

    void IPointerTarget.OnPointerEnter(in PointerEvent pointer)
    {
        mouseOver = true;
        if (Screen.currentTargetArrow.IsAlive())
            SelectTarget(Screen.currentTargetArrow);
    }

    void IPointerTarget.OnPointerLeave(in PointerEvent pointer)
    {
        mouseOver = false;
        if (Screen.currentTargetArrow.IsAlive())
            UnSelectTarget(Screen.currentTargetArrow);
    }

    void IPointerTarget.OnPointerPress(in PointerEvent pointer)
    {
        if (Screen.boardTargeting && Screen.currentTargetArrow.IsAlive())
            SelectTarget(Screen.currentTargetArrow);
        mouseOver = mouseDown = true;
        EventManager.Fire(this, new Au_In());
    }

    void IPointerTarget.OnPointerRelease(in PointerEvent pointer)
    {
        // If the pointer has left the fighter, the player wanted to attack, not to read the card.
        if (!mouseOver)
            ClosePreviewImmediately();
        else if (previewOpened)
            HidePreview();
        mouseOver = mouseDown = false;
        previousInteractionType = InteractionType.Invalid;
        EventManager.Fire(this, new Au_Out());
    }

    protected override void Update()
    {
        if (!mouseDown && !previewOpened || !Screen.inputEnabled)
            return;
        var type = Screen.interactionHandler.GetInteractionType();
        if (type == previousInteractionType)
            return;
        if (type == InteractionType.Hold && mouseOver && !previewOpened)
            ShowPreview();
        else if (type is InteractionType.Drag or InteractionType.Tap && !Screen.boardTargeting)
        {
            if (FTUEBlockTargeting())
                return;
            StartTargeting(_tapTargeting: type == InteractionType.Tap, GetTargets());
        }
        // The preview would cover the possible targets.
        if (type == InteractionType.Drag && targetingStarted)
            ClosePreviewImmediately();
        previousInteractionType = type;
    }
}
