using Korvu.Audio;
using Korvu.Engine.Inputs;
using Quorvell.Events;

namespace Korvu.Gameplay;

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

    public virtual void StartTargeting(bool _tapTargeting, List<BoardCreature> _targets)
    {
        if (ownerPlayer != State.currentPlayer || ownerPlayer is null)
            return;
        if (!CardPlayable(checkEndTurnAction: true))
        {
            // Explain the refusal only for a drag. Every press counts as a tap at first and may still become a long
            // press, which shows the card.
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
        arrow.SetTapTargeting(_tapTargeting, selectATargetText, _forceTapTargeting: false);
        arrow.targetingCard = this;
        Screen.boardTargeting = targetingStarted = arrow.alwaysVisible = true;
        arrow.onTargetSelected += targetInfo =>
        {
            GameplayService.ActionQueue.QueueAction(new ActionQueueItem(ResolveCombat(targetInfo)));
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

    protected void ExplainRefusal()
    {
        ClosePreviewIfOpen();
        GameplayUIManager.ExplainRefusal(RefusalTextId);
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
        if (!mouseOver)
            ClosePreviewIfOpen();
        // If the player releases the fighter itself, the preview stays open until the next tap.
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
        var interactionType = Screen.interactionHandler.GetInteractionType();
        if (interactionType == previousInteractionType)
            return;
        if (interactionType == InteractionType.Hold && mouseOver && !previewOpened)
            ShowPreview();
        else if (interactionType is InteractionType.Drag or InteractionType.Tap && !Screen.boardTargeting)
        {
            if (FTUEBlockTargeting())
                return;
            StartTargeting(_tapTargeting: interactionType == InteractionType.Tap, GetTargets());
        }
        if (interactionType == InteractionType.Drag && targetingStarted)
            ClosePreviewIfOpen();
        previousInteractionType = interactionType;
    }
}
