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
    const float FaceReturnTime = 0.3f, PreviewLiftTime = 0.2f, PreviewLift = 0.8f, FullFollowDistance = 3,
        RaycastDistance = 100, ExplanationY = -250;

    /// <summary>How steep a movement must be to count as upward or downward. 1 means vertical.</summary>
    const float UpwardSteepness = 0.25f, DownwardSteepness = 0.4f;

    /// <summary>The card that the player is holding, or null.</summary>
    public SceneObject? currentSelectedCard;

    /// <summary>The card that is shown in a large preview.</summary>
    public SceneObject? currentSelectedPreview;
    public Vector3 currectSelectedPreviewOffset;

    /// <summary>The board, fighter or other object on the table that is under the pointer, or null.</summary>
    public SceneObject? mouseObject;

    /// <summary>The position of the pointer in the world, at the height of a dragged card.</summary>
    public Vector3 mousePosition;

    public CursorState previousCursorState;
    public FieldHighlightState previousFieldState;

    /// <summary>Whether the player's fighters are making space for the dragged card.</summary>
    public bool rearrangeFromUpdateTriggered;

    public enum FieldHighlightState { Off = 0, Soft = 1, Hard = 2 }

    static CardAnimator AnimationSettings => GameplayService.cardAnimationSettings;

    /// <summary>Fighters are children of their board, so a pointer above a fighter is also above the board.</summary>
    bool IsPointerOverBoard => mouseObject is not null
        && (mouseObject.IsWithin(playerBoard) || mouseObject.IsWithin(opponentBoard));

    // GetMoveDirection points from the pointer back to the start of the touch.
    bool HasMovedUp => interactionHandler.GetMoveDirection().Y <= -UpwardSteepness;

    bool HasMovedDown => interactionHandler.GetMoveDirection().Y >= DownwardSteepness;

    protected override void Update()
    {
        if (!State.gameStarted || !inputEnabled)
            return;
        TrackPointer();
        var (phase, cursor) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        var boardHighlight = FieldHighlightState.Off;
        if (phase == InteractionGeneric.Ended && currentSelectedCard.IsAlive())
        {
            // The player may have dragged the card to the table and released it there within a single frame.
            if (currentSelectedCard.Get<CardView>() is { } releasedCard)
                cursor = StartPlaying(releasedCard, cursor);
            ReleaseCard(currentSelectedCard, cursor);
        }
        else if (phase == InteractionGeneric.Held && currentSelectedCard.NullIfDestroyed() is { } heldCard
            && heldCard.Get<HandCard>() is not null
            && heldCard.Get<CardView>() is { } view)
        {
            boardHighlight = UpdateHeldCard(view, cursor);
        }

        // The state that ReleaseCard sets is entered in the next frame, because a targeting arrow may still need the
        // selected card in this one.
        if (cursor != previousCursorState)
        {
            previousCursorState = cursor;
            // After the pointer has been released, only the idle state can begin.
            if (phase != InteractionGeneric.Ended || cursor == CursorState.Idle)
                EnterState(cursor);
        }
        if (boardHighlight != previousFieldState)
        {
            previousFieldState = boardHighlight;
            highlightArenaMesh50.SetActive(boardHighlight != FieldHighlightState.Off);
            highlightArenaMesh100.SetActive(boardHighlight == FieldHighlightState.Hard);
        }
        if (cursor == CursorState.DraggingCard)
            Drag();
    }

    /// <summary>
    /// Returns the selected card to the hand, cancels the selection of a target and closes the preview.
    /// </summary>
    public void ResetHand()
    {
        currentTargetArrow.NullIfDestroyed()?.Object.Destroy();
        // The tutorial closes its own previews.
        if (!ftueShowsCard)
        {
            HidePreviewCard?.Invoke(null);
            HidePreviewPower?.Invoke(null);
        }
        interactionHandler.SetCursorState(CursorState.Idle);
        CursorIdleState();
    }

    /// <summary>Cancels the action that the player has started, and returns whether there was one.</summary>
    internal bool CancelAction()
    {
        var cursor = interactionHandler.GetCursorState();
        if (!currentTargetArrow.IsAlive() && cursor != CursorState.DraggingCard)
            // A fighter that needs a target first moves to its position. The action cannot be cancelled before it
            // arrives there.
            return cursor == CursorState.TargetingFighterHand;
        ResetHand();
        return true;
    }

    /// <summary>
    /// Ends the preview or selection of a card, and moves all cards and fighters back to their places.
    /// </summary>
    public void CursorIdleState()
    {
        ShowHidePreview(false, null);
        currentSelectedCard = null;
        foreach (var card in playerHandPivot.Children)
        {
            card.SetLayer(Layers.Card);
            // The first child is the visible card. The others are markers of the tutorial, which do not move.
            if (card.Children is [var face, ..])
                face.MoveLocalTo(Vector3.Zero, FaceReturnTime);
        }
        CardAnimation.RearrangeHand(true);
        CardAnimation.RearrageBoard(null, true, false, null, 0, false);
        EventManager.Fire(this, new OnCardCursorIdleEvent());
    }

    /// <summary>
    /// Opens the preview of a card, or closes the current one. If a card is given for closing, the preview stays open
    /// until the player's next tap, and the previewed card then returns to the hand.
    /// </summary>
    public void ShowHidePreview(bool active, CardView? card)
    {
        if (active && card is not null)
        {
            ShowPreviewCard?.Invoke(card.card);
            return;
        }
        if (!currentSelectedPreview.IsAlive())
            return;
        if (card is null)
        {
            HidePreviewCard?.Invoke(null);
            currentSelectedPreview = null;
            return;
        }
        if (HidePreviewCard is null)
            ReturnCard();
        else
            HidePreviewCard(ReturnCard);

        void ReturnCard()
        {
            currentSelectedPreview.NullIfDestroyed()?.Get<HandCard>()?.ReturnCardToInitalPos(false);
            // The tap that closes the preview must not select another card.
            currentSelectedPreview = currentSelectedCard = null;
            interactionHandler.SetCursorState(CursorState.Idle);
        }
    }

    /// <summary>Finds what is under the pointer, and enlarges or selects a card there.</summary>
    void TrackPointer()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var ray = camera.ScreenToRay(interactionHandler.GetCurrentPos());
        mouseObject = World.Colliders.Raycast(ray, defaultLayer, RaycastDistance)?.Collider.Object;
        var card = World.Colliders.Raycast(ray, cardsLayer, RaycastDistance)?.Collider.Object;
        // A played card that still waits in the queue of actions cannot be selected.
        if (card?.Get<HandCard>() is not { } handCard
            || GameplayService.ActionQueue.queuedFighterCards.Contains(handCard.cardView))
            card = null;
        SetEnlargedCard(interactionHandler.GetCursorState() == CursorState.Idle
            && !currentTargetArrow.IsAlive() ? card : null);
        var (phase, cursor) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        // A new touch selects the card under the pointer. If there is none, it deselects the current card.
        if (cursor == CursorState.Idle && phase == InteractionGeneric.Began)
            currentSelectedCard = card;
        // A finger that moves along the hand previews one card after the other.
        else if (cursor == CursorState.HandPreview && phase == InteractionGeneric.Held
            && !interactionHandler.DragCardFromHand() && !HasMovedUp && currentSelectedCard is not null
            && card is not null && card != currentSelectedCard)
        {
            currentSelectedCard = card;
            EnterState(CursorState.HandPreview);
        }
        mousePosition = ray.Intersect(new(0, AnimationSettings.CardDrag.mousePlane, 0), Vector3.UnitY) ?? Vector3.Zero;
    }

    /// <summary>
    /// Explains why an action is not possible. The text appears at the edge of the table, where it covers no fighters.
    /// </summary>
    internal static void ExplainRefusal(LocID? reason)
    {
        if (reason is { } text)
            Service.Get<TextAlertService>().ShowTextAlert(text, _height: ExplanationY);
    }

    void ReleaseCard(SceneObject cardObject, CursorState cursor)
    {
        var view = cardObject.Get<CardView>();
        if (cursor is CursorState.HandPreview or CursorState.BoardPreview && currentSelectedPreview.IsAlive())
        {
            ShowHidePreview(false, view);
            // The player has dragged the card to the table, but it cannot be played.
            if (interactionHandler.DragCardFromHand())
            {
                HidePreviewCard?.Invoke(null);
                if (view is { card.ownerPlayer.isActivePlayer: true })
                    ExplainRefusal(view.RefusalText);
            }
            return;
        }
        if (cursor == CursorState.TargetingFighterHand)
            return;
        if (cursor == CursorState.TargetingSpellHand && !currentTargetArrow.IsAlive())
        {
            SelectSpellTarget(cardObject, view);
            currentTargetArrow?.Release();
        }
        if (cursor == CursorState.DraggingCard && view is not null)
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
                LocalPlayer?.TryPlayCard(view, null);
            else
                cardObject.Get<HandCard>()?.ReturnCardToInitalPos(false);
        }
        interactionHandler.SetCursorState(CursorState.Idle);
    }

    /// <summary>Starts to drag a card, or to select its target, as soon as the card has left the hand.</summary>
    /// <returns>The new state.</returns>
    CursorState StartPlaying(CardView view, CursorState cursor)
    {
        if (cursor is CursorState.Idle or CursorState.HandPreview && interactionHandler.DragCardFromHand()
            && view.CardPlayable(checkEndTurnAction: true) && !IsBlockedByTutorial(view))
            interactionHandler.SetCursorState(view.RequireHandTargeting() ? CursorState.TargetingSpellHand
                : CursorState.DraggingCard);
        return interactionHandler.GetCursorState();
    }

    /// <summary>
    /// Starts to play or to preview the card that the player is holding. Returns how strongly the board is highlighted
    /// for it.
    /// </summary>
    FieldHighlightState UpdateHeldCard(CardView view, CursorState cursor)
    {
        if (StartPlaying(view, cursor) == cursor && cursor == CursorState.Idle
            && interactionHandler.TouchOverTimeThreshold() && !HasMovedDown
            && view.Object != currentSelectedPreview)
            interactionHandler.SetCursorState(CursorState.HandPreview);
        return !view.CardPlayable(checkEndTurnAction: true) ? FieldHighlightState.Off
            : IsPointerOverBoard ? FieldHighlightState.Hard : FieldHighlightState.Soft;
    }

    bool IsBlockedByTutorial(CardView view) =>
        ftueBlockPlayingHandCards || ftueBlockedHandCardIDs.Contains(view.card.cardId.id);

    void EnterState(CursorState state)
    {
        if (state == CursorState.Idle)
        {
            CursorIdleState();
            return;
        }
        if (!currentSelectedCard.IsAlive())
        {
            interactionHandler.SetCursorState(CursorState.Idle);
            return;
        }
        var view = currentSelectedCard.Get<CardView>();
        switch (state)
        {
            case CursorState.DraggingCard:
                ShowHidePreview(false, null);
                EventManager.Fire(this, new Au_OnCardSelected());
                currentSelectedCard.KillTweens();
                currentSelectedCard.SetLayer(Layers.OnTop);
                currentSelectedCard.Children[0].MoveLocalTo(Vector3.Zero, FaceReturnTime);
                if (view is not null)
                    EventManager.Fire(this, new OnCardDraggingEvent(view));
                break;
            case CursorState.HandPreview:
                PreviewHandCard(currentSelectedCard, view);
                break;
            case CursorState.TargetingSpellHand:
                SelectSpellTarget(currentSelectedCard, view);
                if (view is not null)
                    EventManager.Fire(this, new OnSpellTargeting(view));
                break;
            case CursorState.TargetingFighterHand:
                ShowHidePreview(false, null);
                if (view is not null)
                    StartRoutine(SelectFighterTarget(view));
                break;
            case CursorState.TargetingGeneric:
                ShowHidePreview(false, null);
                break;
        }
    }

    void PreviewHandCard(SceneObject cardObject, CardView? view)
    {
        if (currentSelectedPreview.IsAlive() && currentSelectedPreview != cardObject)
        {
            if (currentSelectedPreview.Get<HandCard>() is { } previewedCard)
                previewedCard.ReturnCardToInitalPos(false);
            else
                Log.Error("Korvu Error: handcard in CursorHandPreviewState is null!!");
        }
        currentSelectedPreview = cardObject;
        LiftFace(cardObject);
        if (view is null)
        {
            Log.Error("Korvu Error: cardView in CursorHandPreviewState is null!!");
            return;
        }
        ShowHidePreview(true, view);
        EventManager.Fire(this, new PlayerPreviewedHandCard(view.card));
    }

    void LiftFace(SceneObject cardObject)
    {
        currectSelectedPreviewOffset = PreviewLift * cardObject.Forward;
        cardObject.Children[0].MoveTo(cardObject.Position + currectSelectedPreviewOffset, PreviewLiftTime);
    }

    /// <summary>Moves the card to the pointer with a slight delay and lays it flat.</summary>
    void Drag()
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
        var distanceFactor = MathF.Min(Vector3.Distance(pointer, handPosition) / FullFollowDistance, 1);
        var oldPosition = currentSelectedCard.Position;
        var smoothing = Math.Clamp(Time.Delta * AnimationSettings.BaseInteraction.cardMoveSpeed, 0, 1);
        var newPosition = Vector3.Lerp(oldPosition, Vector3.Lerp(handPosition, pointer, distanceFactor), smoothing);
        currentSelectedCard.Position = newPosition;
        // The card tilts in the direction of its movement.
        var velocity = Time.Delta > 0 ? (newPosition - oldPosition) / Time.Delta : Vector3.Zero;
        var tilt = Angles.ToRotation(
            new(Math.Clamp(velocity.Z, -18, 18) * 1.1f, 0, Math.Clamp(velocity.X, -18, 18) * -1.4f));
        var baseRotation =
            Quaternion.Slerp(Angles.ToRotation(heldCard.initialRot), Quaternion.Identity, distanceFactor);
        currentSelectedCard.Rotation =
            Quaternion.Slerp(currentSelectedCard.Rotation, tilt * baseRotation, MathF.Min(1, smoothing * 0.8f));

        if (!rearrangeFromUpdateTriggered && IsPointerOverBoard && currentSelectedCard.Get<CardView>() is { } view)
            MakeSpaceInRow(view);
    }

    /// <summary>Moves the player's fighters apart, to make space for a new fighter under the pointer.</summary>
    void MakeSpaceInRow(CardView view)
    {
        if (view.card.cardType != CardTypesEnum.Fighter || !view.CardPlayable(checkEndTurnAction: true))
            return;
        rearrangeFromUpdateTriggered = true;
        var pointOnTable = World.Stage.MainCamera!.ScreenToRay(interactionHandler.GetCurrentPos())
            .Intersect(playerBoard.Position, Vector3.UnitY) ?? mousePosition;
        CardAnimation.RearrageBoard(() => rearrangeFromUpdateTriggered = false, true, true,
            view, pointOnTable.X, true);
    }
}
