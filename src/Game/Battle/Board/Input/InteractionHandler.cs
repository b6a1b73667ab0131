using Korvu.Engine.Inputs;

namespace Korvu.Gameplay;

/// <summary>Distinguishes taps, holds and drags of a finger or the mouse.</summary>
public sealed class InteractionHandler : Component
{
    /// <summary>A fraction of the screen size.</summary>
    const float MinDragDistance = 0.05f;

    public CursorState cursorState = CursorState.Idle;

    /// <summary>mouseStartPos is a fraction of the screen size, startPos is in pixels.</summary>
    public Vector2 mouseStartPos, startPos;
    public bool touchActive;
    public float touchTime;
    public TouchPhase touchPhase = TouchPhase.Ended;

    public Action? CursorStateIdle;

    static CardAnimator.BaseInteractionAnimation Settings => GameplayService.cardAnimationSettings.BaseInteraction;

    public InteractionGeneric GetInteractionGeneric() => touchPhase switch
    {
        TouchPhase.Began => InteractionGeneric.Began,
        TouchPhase.Moved or TouchPhase.Stationary => InteractionGeneric.Held,
        TouchPhase.Ended => InteractionGeneric.Ended,
        _ => InteractionGeneric.Invalid,
    };

    public InteractionType GetInteractionType() => touchPhase switch
    {
        TouchPhase.Began => InteractionType.Tap,
        TouchPhase.Moved => InteractionType.Drag,
        TouchPhase.Stationary => TouchOverTimeThreshold() ? InteractionType.Hold : InteractionType.Tap,
        TouchPhase.Ended => InteractionType.Ended,
        _ => InteractionType.Invalid,
    };

    public bool TouchOverTimeThreshold() => touchTime >= Settings.previewThreshold;

    /// <summary>Points from the pointer back to the start of the touch.</summary>
    public Vector2 GetMoveDirection() =>
        startPos - GetCurrentPos() is var direction && direction != Vector2.Zero
        ? Vector2.Normalize(direction) : Vector2.Zero;

    /// <summary>Whether the pointer has left the area of the hand.</summary>
    public bool DragCardFromHand() => GetRelativeMousePosition().Y > Settings.dragOutCardDistance;

    public Vector2 GetCurrentPos() => World.Input.PointerPosition;

    public Vector2 GetRelativeMousePosition() => GetCurrentPos() / World.Screen.Size;

    public CursorState GetCursorState() => cursorState;

    public void SetCursorState(CursorState newState)
    {
        if (newState == CursorState.Idle && cursorState != CursorState.Idle)
            CursorStateIdle?.Invoke();
        cursorState = newState;
    }

    protected override void Update()
    {
        touchPhase = World.Input.TouchCount == 0 ? TouchPhase.Canceled : World.Input.GetTouch(0).Phase switch
        {
            TouchPhase.Began => TouchPhase.Began,
            TouchPhase.Ended => TouchPhase.Ended,
            _ => Vector2.Distance(GetRelativeMousePosition(), mouseStartPos) > MinDragDistance ? TouchPhase.Moved
                : TouchPhase.Stationary,
        };
        if (touchPhase == TouchPhase.Began)
            (touchActive, touchTime, startPos, mouseStartPos) = (true, 0, GetCurrentPos(), GetRelativeMousePosition());
        else if (touchPhase == TouchPhase.Ended)
            touchActive = false;
        else if (touchActive)
            touchTime += Time.Delta;
    }
}
