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
    const float FaceTime = 0.3f, PreviewTime = 0.2f, PreviewLift = 0.8f, FullFollowDistance = 3,
        DownwardThreshold = 0.4f,
        UpwardThreshold = -0.25f, RaycastDistance = 100, ExplanationHeight = -250;

    /// <summary>The card under the pointer.</summary>
    public SceneObject? currentSelectedCard;

    /// <summary>The card that is shown in a large preview.</summary>
    public SceneObject? currentSelectedPreview;
    public Vector3 currectSelectedPreviewOffset;

    /// <summary>The board under the pointer, or null.</summary>
    public SceneObject? mouseObject;
    public Vector3 mousePosition;

    public CursorState previousCursorState;
    public FieldHighlightState previousFieldState;

    /// <summary>Whether the row is making space for the dragged fighter.</summary>
    public bool rearrangeFromUpdateTriggered;

    public enum FieldHighlightState { Off = 0, Soft = 1, Hard = 2 }

    static CardAnimator Settings => GameplayService.cardAnimationSettings;

    /// <summary>Fighters are children of their board, so a pointer above a fighter is also above the board.</summary>
    bool IsOverBoard => mouseObject is not null
        && (mouseObject.IsWithin(playerBoard) || mouseObject.IsWithin(opponentBoard));

    protected override void Update()
    {
        if (!State.gameStarted || !inputEnabled)
            return;
        FindObjectsUnderPointer();
        var (phase, cursor) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        var field = FieldHighlightState.Off;
        if (phase == InteractionGeneric.Ended && currentSelectedCard.IsAlive())
        {
            // In a long frame, the player can pick up a card and release it over the table.
            if (currentSelectedCard.Get<CardView>() is { } releasedCard)
                cursor = StartPlaying(releasedCard, cursor);
            ReleaseCard(currentSelectedCard, cursor);
        }
        else if (phase == InteractionGeneric.Held && currentSelectedCard.OrNull() is { } heldCard
            && heldCard.Get<HandCard>() is not null
            && heldCard.Get<CardView>() is { } view)
        {
            field = UpdateHeldCard(view, cursor);
        }

        // A new state takes effect in the next frame, because an arrow that ends in this frame still needs the selected
        // card.
        if (cursor != previousCursorState)
        {
            previousCursorState = cursor;
            // If the pointer has been released in the meantime, the new state must not start.
            if (phase != InteractionGeneric.Ended || cursor == CursorState.Idle)
                EnterState(cursor);
        }
        if (field != previousFieldState)
        {
            previousFieldState = field;
            highlightArenaMesh50.SetActive(field != FieldHighlightState.Off);
            highlightArenaMesh100.SetActive(field == FieldHighlightState.Hard);
        }
        if (cursor == CursorState.DraggingCard)
            Drag();
    }

    /// <summary>
    /// Returns the selected card to the hand, cancels the selection of a target and closes the preview.
    /// </summary>
    public void ResetHand()
    {
        currentTargetArrow.OrNull()?.Object.Destroy();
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

    public void CursorIdleState()
    {
        ShowHidePreview(false, null);
        currentSelectedCard = null;
        foreach (var card in playerHandPivot.Children)
        {
            card.SetLayer(Layers.Card);
            // Only the visible part of a card moves. The markers of the tutorial stay where they are.
            if (card.Children is [var face, ..])
                face.MoveLocalTo(Vector3.Zero, FaceTime);
        }
        CardAnimation.RearrangeHand(true);
        CardAnimation.RearrageBoard(null, true, false, null, 0, false);
        EventManager.Fire(this, new OnCardCursorIdleEvent());
    }

    /// <summary>
    /// Opens the preview of a card, or closes the current preview. If a card is given when the preview closes, the
    /// previewed card returns to the hand.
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
            currentSelectedPreview.OrNull()?.Get<HandCard>()?.ReturnCardToInitalPos(false);
            // The tap that closes the preview must not have another effect.
            currentSelectedPreview = currentSelectedCard = null;
            interactionHandler.SetCursorState(CursorState.Idle);
        }
    }

    void FindObjectsUnderPointer()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var ray = camera.ScreenToRay(interactionHandler.GetCurrentPos());
        mouseObject = World.Colliders.Raycast(ray, defaultLayer, RaycastDistance)?.Collider.Object;
        var card = World.Colliders.Raycast(ray, cardsLayer, RaycastDistance)?.Collider.Object;
        // A card that has been played, and waits in the queue, cannot be selected.
        if (card?.Get<HandCard>() is not { } inHand
            || GameplayService.ActionQueue.queuedFighterCards.Contains(inHand.cardView))
            card = null;
        EnlargeCard(interactionHandler.GetCursorState() == CursorState.Idle
            && !currentTargetArrow.IsAlive() ? card : null);
        var (phase, cursor) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        // A touch beside the cards deselects the current card.
        if (cursor == CursorState.Idle && phase == InteractionGeneric.Began)
            currentSelectedCard = card;
        // The preview follows a finger that moves along the hand, but not while a card is being dragged out of the
        // hand.
        else if (cursor == CursorState.HandPreview && phase == InteractionGeneric.Held
            && !interactionHandler.DragCardFromHand()
            && interactionHandler.GetMoveDirection().Y > UpwardThreshold && currentSelectedCard is not null
            && card is not null && card != currentSelectedCard)
        {
            currentSelectedCard = card;
            EnterState(CursorState.HandPreview);
        }
        mousePosition = ray.Intersect(new(0, Settings.CardDrag.mousePlane, 0), Vector3.UnitY) ?? Vector3.Zero;
    }

    /// <summary>
    /// Explains why an action is not possible. The text appears at the edge of the table, where it covers no fighters.
    /// </summary>
    internal static void Explain(LocID? reason)
    {
        if (reason is { } text)
            Service.Get<TextAlertService>().ShowTextAlert(text, _height: ExplanationHeight);
    }

    void ReleaseCard(SceneObject selected, CursorState cursor)
    {
        var view = selected.Get<CardView>();
        if (cursor is CursorState.HandPreview or CursorState.BoardPreview && currentSelectedPreview.IsAlive())
        {
            ShowHidePreview(false, view);
            // If the card was dragged to the table, the player wants to play it, not to read it.
            if (interactionHandler.DragCardFromHand())
            {
                HidePreviewCard?.Invoke(null);
                if (view is { card.ownerPlayer.isActivePlayer: true })
                    Explain(view.RefusalText);
            }
            return;
        }
        if (cursor == CursorState.TargetingFighterHand)
            return;
        if (cursor == CursorState.TargetingSpellHand && !currentTargetArrow.IsAlive())
        {
            SelectSpellTarget(selected, view);
            currentTargetArrow?.Release();
        }
        if (cursor == CursorState.DraggingCard && view is not null)
        {
            if (IsOverBoard)
                MakeSpaceInRow(view);
            if (IsOverBoard && view.RequirePreBoardTargeting())
            {
                interactionHandler.SetCursorState(CursorState.TargetingFighterHand);
                return;
            }
            EventManager.Fire(this, new Au_OnCardDeselected());
            if (IsOverBoard)
                LocalPlayer?.TryPlayCard(view, null);
            else
                selected.Get<HandCard>()?.ReturnCardToInitalPos(false);
        }
        interactionHandler.SetCursorState(CursorState.Idle);
    }

    /// <summary>Drags a card, or selects its target, after it has left the hand.</summary>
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
            && interactionHandler.TouchOverTimeThreshold()
            && interactionHandler.GetMoveDirection().Y < DownwardThreshold
            && view.Object != currentSelectedPreview)
            interactionHandler.SetCursorState(CursorState.HandPreview);
        return !view.CardPlayable(checkEndTurnAction: true) ? FieldHighlightState.Off
            : IsOverBoard ? FieldHighlightState.Hard : FieldHighlightState.Soft;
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
                currentSelectedCard.Children[0].MoveLocalTo(Vector3.Zero, FaceTime);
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

    void PreviewHandCard(SceneObject selected, CardView? view)
    {
        if (currentSelectedPreview.IsAlive() && currentSelectedPreview != selected)
        {
            if (currentSelectedPreview.Get<HandCard>() is { } hand)
                hand.ReturnCardToInitalPos(false);
            else
                Log.Error("Korvu Error: handcard in CursorHandPreviewState is null!!");
        }
        currentSelectedPreview = selected;
        LiftFace(selected);
        if (view is null)
        {
            Log.Error("Korvu Error: cardView in CursorHandPreviewState is null!!");
            return;
        }
        ShowHidePreview(true, view);
        EventManager.Fire(this, new PlayerPreviewedHandCard(view.card));
    }

    void LiftFace(SceneObject selected)
    {
        currectSelectedPreviewOffset = PreviewLift * selected.Forward;
        selected.Children[0].MoveTo(selected.Position + currectSelectedPreviewOffset, PreviewTime);
    }

    /// <summary>Moves the card to the pointer with a slight delay and lays it flat.</summary>
    void Drag()
    {
        if (!currentSelectedCard.IsAlive())
        {
            interactionHandler.SetCursorState(CursorState.Idle);
            return;
        }
        if (currentSelectedCard.Get<HandCard>() is not { } hand)
            return;
        currentSelectedCard.KillTweens();
        var height = Settings.CardDrag.heightOffset;
        var (handPosition, pointer) = (hand.initialPos with { Y = height }, mousePosition with { Y = height });
        var distanceFactor = MathF.Min(Vector3.Distance(pointer, handPosition) / FullFollowDistance, 1);
        var oldPosition = currentSelectedCard.Position;
        var smoothing = Math.Clamp(Time.Delta * Settings.BaseInteraction.cardMoveSpeed, 0, 1);
        var newPosition = Vector3.Lerp(oldPosition, Vector3.Lerp(handPosition, pointer, distanceFactor), smoothing);
        currentSelectedCard.Position = newPosition;
        // The card tilts in the direction of its movement.
        var speed = Time.Delta > 0 ? (newPosition - oldPosition) / Time.Delta : Vector3.Zero;
        var tilt = Angles.ToRotation(new(Math.Clamp(speed.Z, -18, 18) * 1.1f, 0, Math.Clamp(speed.X, -18, 18) * -1.4f));
        var flat = Quaternion.Slerp(Angles.ToRotation(hand.initialRot), Quaternion.Identity, distanceFactor);
        currentSelectedCard.Rotation =
            Quaternion.Slerp(currentSelectedCard.Rotation, tilt * flat, MathF.Min(1, smoothing * 0.8f));

        if (!rearrangeFromUpdateTriggered && IsOverBoard && currentSelectedCard.Get<CardView>() is { } view)
            MakeSpaceInRow(view);
    }

    /// <summary>
    /// Makes space in the row at the position of the pointer. This position also counts if the player releases the card
    /// before the row has moved.
    /// </summary>
    void MakeSpaceInRow(CardView view)
    {
        if (view.card.cardType != CardTypesEnum.Fighter || !view.CardPlayable(checkEndTurnAction: true))
            return;
        rearrangeFromUpdateTriggered = true;
        // Corrects the perspective, because the card is above the table.
        var tablePosition = World.Stage.MainCamera!.ScreenToRay(interactionHandler.GetCurrentPos())
            .Intersect(playerBoard.Position, Vector3.UnitY) ?? mousePosition;
        CardAnimation.RearrageBoard(() => rearrangeFromUpdateTriggered = false, true, true,
            view, tablePosition.X, true);
    }
}
