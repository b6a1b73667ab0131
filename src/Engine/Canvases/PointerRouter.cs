using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Timing;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Sends pointer events to the topmost graphic, or to a collider if there is no graphic. If the object does not handle
/// an event, its parents receive it.
/// </summary>
public sealed class PointerRouter(Input input, Screen screen, CanvasSet canvases,
    ColliderSet colliders, GameClock clock)
{
    /// <summary>
    /// How far the pointer can move during a click, as a fraction of the screen height. A longer movement is a drag.
    /// </summary>
    const float DragThreshold = 0.012f;

    /// <summary>The longest time between the two clicks of a double click.</summary>
    const float DoubleClickSeconds = 0.4f;

    /// <summary>
    /// How much a single frame can add to the time since the last click. Otherwise a slow frame could turn a double
    /// click into two separate clicks.
    /// </summary>
    const float MaxFrameSeconds = 0.1f;

    Component? hovered, previouslyHovered, pressed, dragTarget, focused, lastClicked;
    Vector2 pressPosition, clickPosition;
    float secondsSinceClick = DoubleClickSeconds;
    bool isDragging;

    delegate void PointerAction(Component target, in PointerEvent pointer);

    /// <summary>Raised when a widget has reacted to a click or a key.</summary>
    public event Action<Selectable>? WidgetActivated;

    /// <summary>The object under the pointer, or null.</summary>
    public SceneObject? ObjectUnderPointer { get; private set; }

    /// <summary>Whether the latest press is the second press of a double click.</summary>
    public bool IsDoubleClick { get; private set; }

    /// <summary>
    /// Whether the latest press is ignored. The second press of a double click must not reach a widget that has only
    /// appeared after the first press.
    /// </summary>
    public bool IsPressIgnored { get; private set; }

    /// <summary>The active focus scopes. Only the last one receives keyboard input.</summary>
    internal List<FocusScope> FocusScopes { get; } = [];

    /// <summary>The component that receives text input.</summary>
    public IFocusTarget? Focused => focused.NullIfDestroyed() as IFocusTarget;

    public void Focus(IFocusTarget? target)
    {
        if (Focused == target)
            return;
        var previous = focused;
        focused = target as Component;
        Send(previous, static (Component component, in PointerEvent _) =>
            ((IFocusTarget)component).OnFocusLost(), default);
        Send(focused, static (Component component, in PointerEvent _) =>
            ((IFocusTarget)component).OnFocusGained(), default);
    }

    /// <summary>The topmost object at a point on the screen.</summary>
    public SceneObject? Find(Vector2 position)
    {
        for (var i = canvases.All.Count - 1; i >= 0; i--)
            if (canvases.All[i] is { ReceivesPointer: true } canvas
                && Find(canvas.Object, canvas.ScreenToRay(position)) is { } hit)
                return hit;
        return colliders.Find(position)?.Collider.Object;
    }

    internal void RaiseWidgetActivated(Selectable widget) => WidgetActivated?.Invoke(widget);

    internal void Update()
    {
        secondsSinceClick += MathF.Min(clock.RealDelta, MaxFrameSeconds);
        canvases.Arrange();
        ObjectUnderPointer = Find(input.PointerPosition);
        var pointer = new PointerEvent(input.PointerPosition, default, pressPosition);
        previouslyHovered = hovered;
        Hover(FindTarget<IPointerTarget>(), pointer);
        if (input.Wheel != 0)
            Send(FindTarget<IWheelTarget>(), static (Component component, in PointerEvent _) =>
                ((IWheelTarget)component).OnWheel(component.World.Input.Wheel), pointer);
        if (input.TouchCount == 1)
            HandleTouch(input.GetTouch(0));
        if (focused is { IsActiveAndEnabled: false })
            Focus(null);
    }

    static SceneObject? Find(SceneObject node, in Ray ray)
    {
        if (node.Get<CanvasGroup>() is { Enabled: true, BlocksRaycasts: false })
            return null;
        if (node.Get<ClipRect>() is { Enabled: true } && !IsHitBy(node, ray))
            return null;
        for (var i = node.Children.Count - 1; i >= 0; i--)
            if (node.Children[i] is { IsActive: true } child && child.Get<Canvas>() is not { Enabled: true }
                && Find(child, ray) is { } hit)
                return hit;
        var isHit = node.Get<Graphic>() is { IsRaycastTarget: true, IsActiveAndEnabled: true } && IsHitBy(node, ray);
        return isHit ? node : null;
    }

    static bool IsHitBy(SceneObject target, in Ray ray) =>
        target.Get<RectTransform>() is { } rectTransform && rectTransform.Intersect(ray) is { } point
        && rectTransform.Rect.Contains(point);

    Component? FindTarget<T>() where T : class => ObjectUnderPointer?.GetInParents<T>() as Component;

    void Hover(Component? target, in PointerEvent pointer)
    {
        if (hovered == target)
            return;
        var previous = hovered;
        hovered = target;
        Send(previous, static (Component component, in PointerEvent e) =>
            ((IPointerTarget)component).OnPointerLeave(e), pointer);
        Send(target, static (Component component, in PointerEvent e) =>
            ((IPointerTarget)component).OnPointerEnter(e), pointer);
    }

    void HandleTouch(in Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            Press(touch.Position);
        var pointer = new PointerEvent(touch.Position, touch.Delta, pressPosition);
        if (dragTarget.IsAlive())
            Drag(dragTarget, pointer);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            Release(pointer, touch.Phase == TouchPhase.Ended);
    }

    void Press(Vector2 position)
    {
        (pressPosition, isDragging) = (position, false);
        (pressed, dragTarget) = (FindTarget<IPointerTarget>(), FindTarget<IDragTarget>());
        IsDoubleClick = secondsSinceClick < DoubleClickSeconds && !ExceedsDragThreshold(position, clickPosition);
        IsPressIgnored = IsDoubleClick && pressed != lastClicked;
        if (IsPressIgnored)
            pressed = dragTarget = null;
        if (pressed != focused)
            Focus(null);
        Send(pressed, static (Component component, in PointerEvent e) => ((IPointerTarget)component).OnPointerPress(e),
            new PointerEvent(position, default, position));
    }

    void Drag(Component target, in PointerEvent pointer)
    {
        if (isDragging)
        {
            if (pointer.Delta != Vector2.Zero)
                Send(target, static (Component component, in PointerEvent e) =>
                    ((IDragTarget)component).OnDrag(e), pointer);
            return;
        }
        if (!ExceedsDragThreshold(pointer.Position, pressPosition))
            return;
        isDragging = true;
        // Dragging a list releases the button under the pointer. A slider stays pressed while it is dragged.
        if (pressed != target)
            EndPress(pointer);
        Send(target, static (Component component, in PointerEvent e) =>
            ((IDragTarget)component).OnDragBegin(e), pointer);
    }

    void Release(in PointerEvent pointer, bool canClick)
    {
        // In a slow frame, the pointer may already have left the widget on which it was released.
        var isOverPressedWidget = FindTarget<IPointerTarget>() == pressed
            || pressed is Selectable && previouslyHovered == pressed;
        var clickTarget = canClick && !isDragging && isOverPressedWidget ? pressed : null;
        var draggedTarget = isDragging ? dragTarget : null;
        (dragTarget, isDragging) = (null, false);
        Send(draggedTarget, static (Component component, in PointerEvent e) =>
            ((IDragTarget)component).OnDragEnd(e), pointer);
        EndPress(pointer);
        // A click on an empty area can also start a double click. For example, the first click skips an animation, and
        // a button appears under the pointer before the second click.
        if (clickTarget is not null || !IsPressIgnored && !ExceedsDragThreshold(pointer.Position, pressPosition))
            (lastClicked, clickPosition, secondsSinceClick) = (clickTarget, pointer.Position, 0);
        Send(clickTarget, static (Component component, in PointerEvent e) =>
            ((IPointerTarget)component).OnPointerClick(e), pointer);
    }

    bool ExceedsDragThreshold(Vector2 from, Vector2 to) => Vector2.Distance(from, to) > screen.Height * DragThreshold;

    void EndPress(in PointerEvent pointer)
    {
        var previous = pressed;
        pressed = null;
        Send(previous, static (Component component, in PointerEvent e) =>
            ((IPointerTarget)component).OnPointerRelease(e), pointer);
    }

    /// <summary>
    /// Calls a method of a component and logs its exceptions. Only an <see cref="AssetException"/> ends the game.
    /// </summary>
    static void Send(Component? target, PointerAction action, in PointerEvent pointer)
    {
        if (!target.IsAlive())
            return;
        try
        {
            action(target, pointer);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Log.UnhandledError(error);
        }
    }
}
