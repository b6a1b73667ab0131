using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.FTUE.Events;
using Korvu.Game;
using Korvu.Game.UI.Alerts;
using Quorvell.Events;

namespace Korvu.Gameplay;

// The player's touch on the cards of his hand: held, seen large, dragged onto the table or aimed.
public sealed partial class GameplayUIManager
{
    const float FaceTime = 0.3f, PreviewTime = 0.2f, PreviewLift = 0.8f, FollowsFrom = 3, DownwardFrom = 0.4f, UpwardFrom = -0.25f, Reach = 100, TableEdge = -250;

    /// <summary>The card of the hand under the player's finger.</summary>
    public SceneObject? currentSelectedCard;

    /// <summary>The card of the hand that is shown large.</summary>
    public SceneObject? currentSelectedPreview;
    public Vector3 currectSelectedPreviewOffset;

    /// <summary>The board under the pointer, if any, and the pointer's place above the table.</summary>
    public SceneObject? mouseObject;
    public Vector3 mousePosition;

    public CursorState previousCursorState;
    public FieldHighlightState previousFieldState;

    /// <summary>The row is making room for the dragged fighter.</summary>
    public bool rearrangeFromUpdateTriggered;

    public enum FieldHighlightState { Off = 0, Soft = 1, Hard = 2 }

    static CardAnimator Settings => GameplayService.cardAnimationSettings;

    /// <summary>Over a fighter is over his board.</summary>
    bool IsOverBoard => mouseObject is not null && (mouseObject.IsWithin(playerBoard) || mouseObject.IsWithin(opponentBoard));

    protected override void Update()
    {
        if (!State.gameStarted || !inputEnabled)
            return;
        ReadPointer();
        var (phase, cursor) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        var field = FieldHighlightState.Off;
        if (phase == InteractionGeneric.Ended && currentSelectedCard.IsAlive())
        {
            // In long frames a card can be in the hand, and then let go over the table.
            if (currentSelectedCard.Get<CardView>() is { } thrown)
                cursor = Pull(thrown, cursor);
            LetGo(currentSelectedCard, cursor);
        }
        else if (phase == InteractionGeneric.Held && currentSelectedCard.OrNone() is { } held && held.Get<HandCard>() is not null
            && held.Get<CardView>() is { } view)
        {
            field = Hold(view, cursor);
        }

        // A state begins one frame after it was set: until then the card is still selected for an arrow that ends in this frame.
        if (cursor != previousCursorState)
        {
            previousCursorState = cursor;
            // Who has let go by then neither reads, drags nor aims.
            if (phase != InteractionGeneric.Ended || cursor == CursorState.Idle)
                Enter(cursor);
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

    /// <summary>Puts back whatever the player holds, looks for no target any more, and closes what he reads.</summary>
    public void LetHandGo()
    {
        currentTargetArrow.OrNone()?.Object.Destroy();
        // A lesson closes its card itself.
        if (!ftueShowsCard)
        {
            HidePreviewCard?.Invoke(null);
            HidePreviewPower?.Invoke(null);
        }
        interactionHandler.SetCursorState(CursorState.Idle);
        CursorIdleState();
    }

    /// <summary>Takes back the card or the arrow with which the player is about to act.</summary>
    /// <returns>Whether there was any.</returns>
    internal bool TakeBack()
    {
        var cursor = interactionHandler.GetCursorState();
        if (!currentTargetArrow.IsAlive() && cursor != CursorState.DraggingCard)
            // A fighter that is still on its way to its place will aim from there.
            return cursor == CursorState.TargetingFighterHand;
        LetHandGo();
        return true;
    }

    public void CursorIdleState()
    {
        ShowHidePreview(false, null);
        currentSelectedCard = null;
        foreach (var card in playerHandPivot.Children)
        {
            card.SetLayer(Layers.Card);
            // Only the face is ever lifted. What the lessons point at keeps its place.
            if (card.Children is [var face, ..])
                face.MoveLocalTo(Vector3.Zero, FaceTime);
        }
        CardAnimation.RearrangeHand(true);
        CardAnimation.RearrageBoard(null, true, false, null, 0, false);
        EventManager.Fire(this, new OnCardCursorIdleEvent());
    }

    /// <summary>Opens the large preview of a card, or closes the one that is open: with a card it returns to the hand.</summary>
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
            Return();
        else
            HidePreviewCard(Return);

        void Return()
        {
            currentSelectedPreview.OrNone()?.Get<HandCard>()?.ReturnCardToInitalPos(false);
            // The tap that has closed the preview plays nothing, wherever it was.
            currentSelectedPreview = currentSelectedCard = null;
            interactionHandler.SetCursorState(CursorState.Idle);
        }
    }

    void ReadPointer()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var ray = camera.ScreenToRay(interactionHandler.GetCurrentPos());
        mouseObject = World.Colliders.Cast(ray, defaultLayer, Reach)?.Collider.Object;
        var card = World.Colliders.Cast(ray, cardsLayer, Reach)?.Collider.Object;
        // One that has been played and waits for its turn is out of the player's hands.
        if (card?.Get<HandCard>() is not { } inHand || GameplayService.ActionQueue.queuedFighterCards.Contains(inHand.cardView))
            card = null;
        Read(interactionHandler.GetCursorState() == CursorState.Idle && !currentTargetArrow.IsAlive() ? card : null);
        var (phase, cursor) = (interactionHandler.GetInteractionGeneric(), interactionHandler.GetCursorState());
        // A touch beside the cards lets go of the one that was touched before.
        if (cursor == CursorState.Idle && phase == InteractionGeneric.Began)
            currentSelectedCard = card;
        // Whoever pulls a card out of the hand may cross others on the way.
        else if (cursor == CursorState.HandPreview && phase == InteractionGeneric.Held && !interactionHandler.DragCardFromHand()
            && interactionHandler.GetMoveDirection().Y > UpwardFrom && currentSelectedCard is not null && card is not null && card != currentSelectedCard)
        {
            currentSelectedCard = card;
            Enter(CursorState.HandPreview);
        }
        mousePosition = ray.Meet(new(0, Settings.CardDrag.mousePlane, 0), Vector3.UnitY) ?? Vector3.Zero;
    }

    /// <summary>Tells the player why he cannot do what he has tried, over the edge of the table, where it covers no fighter.</summary>
    internal static void Explain(LocID? reason)
    {
        if (reason is { } told)
            Service.Get<TextAlertService>().ShowTextAlert(told, _height: TableEdge);
    }

    void LetGo(SceneObject selected, CursorState cursor)
    {
        var view = selected.Get<CardView>();
        if (cursor is CursorState.HandPreview or CursorState.BoardPreview && currentSelectedPreview.IsAlive())
        {
            ShowHidePreview(false, view);
            // A player who has pulled the card to the table meant to play it, not to read it.
            if (interactionHandler.DragCardFromHand())
            {
                HidePreviewCard?.Invoke(null);
                if (view is { card.ownerPlayer.isActivePlayer: true })
                    Explain(view.WhyNot);
            }
            return;
        }
        if (cursor == CursorState.TargetingFighterHand)
            return;
        if (cursor == CursorState.TargetingSpellHand && !currentTargetArrow.IsAlive())
        {
            AimSpell(selected, view);
            currentTargetArrow?.Release();
        }
        if (cursor == CursorState.DraggingCard && view is not null)
        {
            if (IsOverBoard)
                MakeRoomFor(view);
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

    /// <summary>Drags or aims a card that has left the hand.</summary>
    /// <returns>What the player does with it now.</returns>
    CursorState Pull(CardView view, CursorState cursor)
    {
        if (cursor is CursorState.Idle or CursorState.HandPreview && interactionHandler.DragCardFromHand() && view.CardPlayable(checkEndTurnAction: true) && !IsBlocked(view))
            interactionHandler.SetCursorState(view.RequireHandTargeting() ? CursorState.TargetingSpellHand : CursorState.DraggingCard);
        return interactionHandler.GetCursorState();
    }

    /// <summary>Tells how the table shines while the player holds the card.</summary>
    FieldHighlightState Hold(CardView view, CursorState cursor)
    {
        if (Pull(view, cursor) == cursor && cursor == CursorState.Idle && interactionHandler.TouchOverTimeThreshold() && interactionHandler.GetMoveDirection().Y < DownwardFrom
            && view.Object != currentSelectedPreview)
            interactionHandler.SetCursorState(CursorState.HandPreview);
        return !view.CardPlayable(checkEndTurnAction: true) ? FieldHighlightState.Off : IsOverBoard ? FieldHighlightState.Hard : FieldHighlightState.Soft;
    }

    bool IsBlocked(CardView view) => ftueBlockPlayingHandCards || ftueBlockedHandCardIDs.Contains(view.card.cardId.id);

    void Enter(CursorState state)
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
                AimSpell(currentSelectedCard, view);
                if (view is not null)
                    EventManager.Fire(this, new OnSpellTargeting(view));
                break;
            case CursorState.TargetingFighterHand:
                ShowHidePreview(false, null);
                if (view is not null)
                    StartRoutine(AimFighter(view));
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

    /// <summary>The card trails the pointer until it is well away from its place, and lies flat by then.</summary>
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
        var (home, pointer) = (hand.initialPos with { Y = height }, mousePosition with { Y = height });
        var part = MathF.Min(Vector3.Distance(pointer, home) / FollowsFrom, 1);
        var before = currentSelectedCard.Position;
        var follow = Math.Clamp(Time.Delta * Settings.BaseInteraction.cardMoveSpeed, 0, 1);
        var now = Vector3.Lerp(before, Vector3.Lerp(home, pointer, part), follow);
        currentSelectedCard.Position = now;
        // It leans into its way like a sheet of board in the wind.
        var speed = Time.Delta > 0 ? (now - before) / Time.Delta : Vector3.Zero;
        var lean = Angles.ToRotation(new(Math.Clamp(speed.Z, -18, 18) * 1.1f, 0, Math.Clamp(speed.X, -18, 18) * -1.4f));
        var flat = Quaternion.Slerp(Angles.ToRotation(hand.initialRot), Quaternion.Identity, part);
        currentSelectedCard.Rotation = Quaternion.Slerp(currentSelectedCard.Rotation, lean * flat, MathF.Min(1, follow * 0.8f));

        if (!rearrangeFromUpdateTriggered && IsOverBoard && currentSelectedCard.Get<CardView>() is { } view)
            MakeRoomFor(view);
    }

    /// <summary>Lets the row open where the pointer is. Whoever lets the card go there means that place, even if the row has not followed yet.</summary>
    void MakeRoomFor(CardView view)
    {
        if (view.card.cardType != CardTypesEnum.Fighter || !view.CardPlayable(checkEndTurnAction: true))
            return;
        rearrangeFromUpdateTriggered = true;
        // What hangs below the pointer is seen beside what lies on the table below it.
        var below = World.Stage.MainCamera!.ScreenToRay(interactionHandler.GetCurrentPos()).Meet(playerBoard.Position, Vector3.UnitY) ?? mousePosition;
        CardAnimation.RearrageBoard(() => rearrangeFromUpdateTriggered = false, true, true, view, below.X, true);
    }
}
