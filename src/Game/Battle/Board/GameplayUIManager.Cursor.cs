using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.FTUE.Events;
using Korvu.Game;
using Korvu.Game.UI.Alerts;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Previews, drags and plays the cards in the player's hand.
public sealed partial class GameplayUIManager
{
    const float CardFaceReturnSeconds = 0.3f, PreviewLiftSeconds = 0.2f, PreviewLiftDistance = 0.8f,
        MaxRaycastDistance = 100, RefusalTextOffsetY = -250;

    /// <summary>0 is a horizontal movement, 1 a vertical one.</summary>
    const float MinUpwardSteepness = 0.25f, MinDownwardSteepness = 0.4f;

    public SceneObject? currentSelectedCard;

    /// <summary>The card whose preview is open.</summary>
    public SceneObject? currentSelectedPreview;
    public Vector3 currectSelectedPreviewOffset;
    public SceneObject? mouseObject;
    public Vector3 mousePosition;

    public CursorState previousCursorState;
    public FieldHighlightState previousFieldState;

    /// <summary>Whether the player's fighters are making space for the dragged card.</summary>
    public bool rearrangeFromUpdateTriggered;

    public enum FieldHighlightState { Off = 0, Soft = 1, Hard = 2 }

    static CardAnimator AnimationSettings => GameplayService.cardAnimationSettings;

    bool IsPointerOverBoard => mouseObject is not null
        && (mouseObject.IsWithin(playerBoard) || mouseObject.IsWithin(opponentBoard));

    // GetMoveDirection points back to the start of the touch.
    float UpwardSteepness => -interactionHandler.GetMoveDirection().Y;

    bool HasMovedUp => UpwardSteepness >= MinUpwardSteepness;

    bool HasMovedDown => UpwardSteepness <= -MinDownwardSteepness;

    protected override void Update()
    {
        if (!State.gameStarted || !inputEnabled)
            return;
        HandlePointer();
        var (phase, cursorState) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        var boardHighlight = FieldHighlightState.Off;
        if (phase == InteractionGeneric.Ended && currentSelectedCard.IsAlive())
        {
            // A card can be dragged out of the hand and released within one frame.
            if (currentSelectedCard.Get<CardView>() is { } releasedCard)
                UpdateStateIfDraggedOut(releasedCard);
            cursorState = interactionHandler.GetCursorState();
            ReleaseCard(currentSelectedCard, cursorState);
        }
        else if (phase == InteractionGeneric.Held && currentSelectedCard.NullIfDestroyed() is { } heldCard
            && heldCard.Get<HandCard>() is not null
            && heldCard.Get<CardView>() is { } view)
        {
            UpdateStateWhileHeld(view);
            boardHighlight = GetBoardHighlight(view);
        }

        if (cursorState != previousCursorState)
        {
            previousCursorState = cursorState;
            if (cursorState == CursorState.Idle)
                CursorIdleState();
            // The player may have released the card before this state could be entered.
            else if (phase != InteractionGeneric.Ended)
                EnterState(cursorState);
        }
        if (boardHighlight != previousFieldState)
        {
            previousFieldState = boardHighlight;
            highlightArenaMesh50.SetActive(boardHighlight != FieldHighlightState.Off);
            highlightArenaMesh100.SetActive(boardHighlight == FieldHighlightState.Hard);
        }
        if (cursorState == CursorState.DraggingCard)
            MoveDraggedCard();
    }

    public void StopDraggingAndPreviews()
    {
        currentTargetArrow.NullIfDestroyed()?.Object.Destroy();
        // The tutorial closes its own previews.
        if (!tutorialShowsCard)
        {
            HidePreviewCard?.Invoke();
            HidePreviewPower?.Invoke();
        }
        interactionHandler.SetCursorState(CursorState.Idle);
        CursorIdleState();
    }

    /// <returns>Whether the player was dragging a card or choosing a target.</returns>
    internal bool CancelAction()
    {
        if (currentTargetArrow.IsAlive() || interactionHandler.GetCursorState() == CursorState.DraggingCard)
        {
            StopDraggingAndPreviews();
            return true;
        }
        // The player is already choosing a target, but there is nothing to cancel before the targeting arrow appears.
        return interactionHandler.GetCursorState() == CursorState.TargetingFighterHand;
    }

    /// <summary>Deselects the card and moves all cards and fighters back to their places.</summary>
    public void CursorIdleState()
    {
        ShowHidePreview(active: false, card: null);
        currentSelectedCard = null;
        foreach (var card in playerHandPivot.Children)
        {
            card.SetLayerWithChildren(Layers.Card);
            if (card.Children is [var face, ..])
                face.MoveLocalTo(Vector3.Zero, CardFaceReturnSeconds);
        }
        CardAnimation.RearrangeHand(isBottom: true);
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: true, _waitForOtherAnimations: false,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: false);
        EventManager.Fire(this, new OnCardCursorIdleEvent());
    }

    /// <summary>
    /// Opens the card's preview if <paramref name="active"/> is true. Otherwise, an open preview closes at the player's
    /// next tap, or at once if <paramref name="card"/> is null.
    /// </summary>
    public void ShowHidePreview(bool active, CardView? card)
    {
        if (active && card is not null)
            ShowPreviewCard?.Invoke(card.card);
        else if (currentSelectedPreview.IsAlive() && card is not null)
            ReturnPreviewedCardAtNextTap();
        else if (currentSelectedPreview.IsAlive())
        {
            HidePreviewCard?.Invoke();
            currentSelectedPreview = null;
        }
    }

    void ReturnPreviewedCardAtNextTap()
    {
        if (HidePreviewCard is null)
            ReturnCard();
        else
            HidePreviewCard(onNextTap: ReturnCard);

        void ReturnCard()
        {
            currentSelectedPreview.NullIfDestroyed()?.Get<HandCard>()?.ReturnCardToInitalPos(scaleOnly: false);
            // The tap that closes the preview must not select another card.
            currentSelectedPreview = currentSelectedCard = null;
            interactionHandler.SetCursorState(CursorState.Idle);
        }
    }

    void HandlePointer()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var ray = camera.ScreenToRay(interactionHandler.GetCurrentPos());
        mouseObject = World.Colliders.Raycast(ray, defaultLayer, MaxRaycastDistance)?.Collider.Object;
        var hoveredCard = World.Colliders.Raycast(ray, cardsLayer, MaxRaycastDistance)?.Collider.Object;
        if (hoveredCard?.Get<HandCard>() is not { } handCard
            || GameplayService.ActionQueue.queuedFighterCards.Contains(handCard.cardView))
            hoveredCard = null;
        SetEnlargedCard(interactionHandler.GetCursorState() == CursorState.Idle
            && !currentTargetArrow.IsAlive() ? hoveredCard : null);
        var (phase, cursorState) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        if (cursorState == CursorState.Idle && phase == InteractionGeneric.Began)
            currentSelectedCard = hoveredCard;
        // While the pointer moves along the hand, one card after the other is previewed.
        else if (cursorState == CursorState.HandPreview && phase == InteractionGeneric.Held
            && !interactionHandler.DragCardFromHand() && !HasMovedUp && currentSelectedCard is not null
            && hoveredCard is not null && hoveredCard != currentSelectedCard)
        {
            currentSelectedCard = hoveredCard;
            EnterState(CursorState.HandPreview);
        }
        mousePosition = ray.IntersectPlane(new(0, AnimationSettings.CardDrag.mousePlane, 0), Vector3.UnitY)
            ?? Vector3.Zero;
    }

    internal static void ExplainRefusal(LocID? refusalTextId)
    {
        if (refusalTextId is { } textId)
            Service.Get<TextAlertService>().ShowTextAlert(textId, _height: RefusalTextOffsetY);
    }

    void ReleaseCard(SceneObject cardObject, CursorState cursorState)
    {
        var view = cardObject.Get<CardView>();
        if (cursorState is CursorState.HandPreview or CursorState.BoardPreview && currentSelectedPreview.IsAlive())
        {
            ShowHidePreview(active: false, view);
            if (interactionHandler.DragCardFromHand())
            {
                HidePreviewCard?.Invoke();
                if (view is { card.ownerPlayer.isActivePlayer: true })
                    ExplainRefusal(view.RefusalTextId);
            }
            return;
        }
        if (cursorState == CursorState.TargetingFighterHand)
            return;
        if (cursorState == CursorState.TargetingSpellHand && !currentTargetArrow.IsAlive())
        {
            StartSpellTargeting(cardObject, view);
            currentTargetArrow?.Release();
        }
        if (cursorState == CursorState.DraggingCard && view is not null)
        {
            if (IsPointerOverBoard)
                MakeSpaceInRow(view);
            if (IsPointerOverBoard && view.RequirePreBoardTargeting())
            {
                interactionHandler.SetCursorState(CursorState.TargetingFighterHand);
                return;
            }
            EventManager.Fire(this, new Au_OnCardDeselected());
            if (IsPointerOverBoard)
                LocalPlayer?.TryPlayCard(view, targetData: null);
            else
                cardObject.Get<HandCard>()?.ReturnCardToInitalPos(scaleOnly: false);
        }
        // currentSelectedCard is not reset here, because a targeting arrow may still need it.
        interactionHandler.SetCursorState(CursorState.Idle);
    }

    void UpdateStateIfDraggedOut(CardView view)
    {
        if (interactionHandler.GetCursorState() is CursorState.Idle or CursorState.HandPreview
            && interactionHandler.DragCardFromHand()
            && view.CardPlayable(checkEndTurnAction: true) && !IsBlockedByTutorial(view))
            interactionHandler.SetCursorState(view.RequireHandTargeting() ? CursorState.TargetingSpellHand
                : CursorState.DraggingCard);
    }

    void UpdateStateWhileHeld(CardView view)
    {
        UpdateStateIfDraggedOut(view);
        if (interactionHandler.GetCursorState() == CursorState.Idle && interactionHandler.TouchOverTimeThreshold()
            && !HasMovedDown && view.Object != currentSelectedPreview)
            interactionHandler.SetCursorState(CursorState.HandPreview);
    }

    FieldHighlightState GetBoardHighlight(CardView heldCard) =>
        !heldCard.CardPlayable(checkEndTurnAction: true) ? FieldHighlightState.Off
            : IsPointerOverBoard ? FieldHighlightState.Hard : FieldHighlightState.Soft;

    bool IsBlockedByTutorial(CardView view) =>
        ftueBlockPlayingHandCards || ftueBlockedHandCardIDs.Contains(view.card.cardId.id);

    void EnterState(CursorState state)
    {
        if (!currentSelectedCard.IsAlive())
        {
            interactionHandler.SetCursorState(CursorState.Idle);
            return;
        }
        var view = currentSelectedCard.Get<CardView>();
        switch (state)
        {
            case CursorState.DraggingCard:
                ShowHidePreview(active: false, card: null);
                EventManager.Fire(this, new Au_OnCardSelected());
                currentSelectedCard.KillTweens();
                currentSelectedCard.SetLayerWithChildren(Layers.OnTop);
                var face = currentSelectedCard.Children[0];
                face.MoveLocalTo(Vector3.Zero, CardFaceReturnSeconds);
                if (view is not null)
                    EventManager.Fire(this, new OnCardDraggingEvent(view));
                break;
            case CursorState.HandPreview:
                PreviewHandCard(currentSelectedCard, view);
                break;
            case CursorState.TargetingSpellHand:
                StartSpellTargeting(currentSelectedCard, view);
                if (view is not null)
                    EventManager.Fire(this, new OnSpellTargeting(view));
                break;
            case CursorState.TargetingFighterHand:
                ShowHidePreview(active: false, card: null);
                if (view is not null)
                    StartRoutine(StartFighterCardTargeting(view));
                break;
            case CursorState.TargetingGeneric:
                ShowHidePreview(active: false, card: null);
                break;
        }
    }

    void PreviewHandCard(SceneObject cardObject, CardView? view)
    {
        if (currentSelectedPreview.IsAlive() && currentSelectedPreview != cardObject)
        {
            if (currentSelectedPreview.Get<HandCard>() is { } previewedCard)
                previewedCard.ReturnCardToInitalPos(scaleOnly: false);
            else
                Log.Error("Korvu Error: handcard in CursorHandPreviewState is null!!");
        }
        currentSelectedPreview = cardObject;
        RaiseCard(cardObject);
        if (view is null)
        {
            Log.Error("Korvu Error: cardView in CursorHandPreviewState is null!!");
            return;
        }
        ShowHidePreview(active: true, view);
        EventManager.Fire(this, new PlayerPreviewedHandCard(view.card));
    }

    void RaiseCard(SceneObject cardObject)
    {
        currectSelectedPreviewOffset = PreviewLiftDistance * cardObject.Forward;
        var face = cardObject.Children[0];
        face.MoveTo(cardObject.Position + currectSelectedPreviewOffset, PreviewLiftSeconds);
    }

    void MoveDraggedCard()
    {
        if (!currentSelectedCard.IsAlive())
        {
            interactionHandler.SetCursorState(CursorState.Idle);
            return;
        }
        if (currentSelectedCard.Get<HandCard>() is not { } heldCard)
            return;
        currentSelectedCard.KillTweens();
        var height = AnimationSettings.CardDrag.heightOffset;
        var (handPosition, pointer) = (heldCard.initialPos with { Y = height }, mousePosition with { Y = height });
        // Once the pointer is this far from the card's place in the hand, the card follows it all the way.
        const float fullFollowDistance = 3;
        var distanceFactor = MathF.Min(Vector3.Distance(pointer, handPosition) / fullFollowDistance, 1);
        var oldPosition = currentSelectedCard.Position;
        var lerpFactor = Math.Clamp(Time.Delta * AnimationSettings.BaseInteraction.cardMoveSpeed, 0, 1);
        var newPosition = Vector3.Lerp(oldPosition, Vector3.Lerp(handPosition, pointer, distanceFactor), lerpFactor);
        currentSelectedCard.Position = newPosition;
        var velocity = Time.Delta > 0 ? (newPosition - oldPosition) / Time.Delta : Vector3.Zero;
        var tilt = Angles.ToRotation(
            new(Math.Clamp(velocity.Z, -18, 18) * 1.1f, 0, Math.Clamp(velocity.X, -18, 18) * -1.4f));
        var baseRotation =
            Quaternion.Slerp(Angles.ToRotation(heldCard.initialRot), Quaternion.Identity, distanceFactor);
        currentSelectedCard.Rotation =
            Quaternion.Slerp(currentSelectedCard.Rotation, tilt * baseRotation, MathF.Min(1, lerpFactor * 0.8f));

        if (!rearrangeFromUpdateTriggered && IsPointerOverBoard && currentSelectedCard.Get<CardView>() is { } view)
            MakeSpaceInRow(view);
    }

    void MakeSpaceInRow(CardView view)
    {
        if (view.card.cardType != CardTypesEnum.Fighter || !view.CardPlayable(checkEndTurnAction: true))
            return;
        rearrangeFromUpdateTriggered = true;
        var pointOnTable = World.Stage.MainCamera!.ScreenToRay(interactionHandler.GetCurrentPos())
            .IntersectPlane(playerBoard.Position, Vector3.UnitY) ?? mousePosition;
        CardAnimation.RearrageBoard(() => rearrangeFromUpdateTriggered = false, _isBottom: true,
            _waitForOtherAnimations: true, _newCard: view, pointOnTable.X, updatePlacementIndexes: true);
    }
}
