/*
 * Turns the mouse and touch state of a frame into hover, wheel, press, drag, release and click
 * calls on components, and tracks which one has the focus. Update drives it: it finds the object
 * under the pointer, updates the hover, and passes a single touch to HandleTouch, which runs
 * Press, Drag and Release in that order. The targets are chosen at the press and kept in fields,
 * so a drag goes on when the pointer leaves them. Handlers may read or change these fields, so
 * they are updated before Send is called.
 */
using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Timing;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Sends pointer events to the topmost object under the pointer, or to its nearest parent that handles them.
/// </summary>
public sealed class PointerRouter(Input input, Screen screen, CanvasSet canvases,
    ColliderSet colliders, GameClock clock)
{
    const float DragThresholdPerScreenHeight = 0.012f;
    const float MaxDoubleClickSeconds = 0.4f;

    /// <summary>
    /// A slow frame adds only this much to the time between two clicks, so that they still make a double click.
    /// </summary>
    const float MaxCountedFrameSeconds = 0.1f;

    Component? hovered, hoveredInLastFrame, pressed, dragTarget, focused;

    /// <summary>Null if the last click hit no widget. Such a click can still begin a double click.</summary>
    Component? lastClickTarget;

    Vector2 pressPosition, lastClickPosition;
    /// <summary>
    /// Starts at the limit, so the very first press cannot count as a double click.
    /// </summary>
    float secondsSinceLastClick = MaxDoubleClickSeconds;
    bool isDragging;

    delegate void PointerAction(Component target, in PointerEvent pointer);

    public event Action<Selectable>? WidgetClicked;

    public SceneObject? ObjectUnderPointer { get; private set; }

    /// <summary>
    /// Press sets this and it stays until the next press, so handlers of the release and the click
    /// can still read it.
    /// </summary>
    public bool IsDoubleClick { get; private set; }

    public bool IsPressIgnored { get; private set; }

    /// <summary>Only the last scope receives keyboard input.</summary>
    internal List<FocusScope> FocusScopes { get; } = [];

    public IFocusTarget? Focused => focused.NullIfDestroyed() as IFocusTarget;

    public void Focus(IFocusTarget? target)
    {
        if (Focused == target)
            return;
        var previous = focused;
        focused = target as Component;
        Send(previous, static (Component component, in PointerEvent _) =>
            ((IFocusTarget)component).OnFocusLost(), pointer: default);
        Send(focused, static (Component component, in PointerEvent _) =>
            ((IFocusTarget)component).OnFocusGained(), pointer: default);
    }

    /// <summary>Returns the topmost object at a position on the screen.</summary>
    public SceneObject? Find(Vector2 position)
    {
        // Later canvases lie on top, so the search runs backwards. Colliders are asked only if no
        // canvas is hit.
        for (var i = canvases.All.Count - 1; i >= 0; i--)
            if (canvases.All[i] is { ReceivesPointer: true } canvas
                && Find(canvas.Object, canvas.ScreenToRay(position)) is { } hit)
                return hit;
        return colliders.Find(position)?.Collider.Object;
    }

    internal void RaiseWidgetClicked(Selectable widget) => WidgetClicked?.Invoke(widget);

    internal void Update()
    {
        // This comes before the touch is handled, so that Press sees the time up to this frame. A
        // frame of 0.5 seconds adds only 0.1.
        secondsSinceLastClick += MathF.Min(clock.UnscaledDelta, MaxCountedFrameSeconds);
        canvases.Arrange();
        ObjectUnderPointer = Find(input.PointerPosition);
        var pointer = new PointerEvent(input.PointerPosition, Delta: default, pressPosition);
        hoveredInLastFrame = hovered;
        Hover(FindTargetUnderPointer<IPointerTarget>(), pointer);
        if (input.WheelNotches != 0)
            Send(FindTargetUnderPointer<IWheelTarget>(), static (Component component, in PointerEvent _) =>
                ((IWheelTarget)component).OnWheel(component.World.Input.WheelNotches), pointer);
        // The held mouse button counts as a touch.
        if (input.TouchCount == 1)
            HandleTouch(input.GetTouch(0));
        if (focused is { IsActiveAndEnabled: false })
            Focus(null);
    }

    /// <summary>
    /// Searches the last child first and the node itself last, because children lie over their
    /// parent and later siblings over earlier ones. A group that does not block raycasts, or a clip
    /// rectangle that the ray misses, rules out the whole subtree.
    /// </summary>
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

    Component? FindTargetUnderPointer<T>() where T : class => ObjectUnderPointer?.GetInParents<T>() as Component;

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
        // Built after Press, so it holds the new press position. Drag runs before Release, so
        // movement in the last frame can still turn a click into a drag.
        var pointer = new PointerEvent(touch.Position, touch.Delta, pressPosition);
        if (dragTarget.IsAlive())
            Drag(dragTarget, pointer);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            Release(pointer, canClick: touch.Phase == TouchPhase.Ended);
    }

    void Press(Vector2 position)
    {
        (pressPosition, isDragging) = (position, false);
        (pressed, dragTarget) = (FindTargetUnderPointer<IPointerTarget>(), FindTargetUnderPointer<IDragTarget>());
        IsDoubleClick = secondsSinceLastClick < MaxDoubleClickSeconds
            && !ExceedsDragThreshold(position, lastClickPosition);
        // The second press of a double click must not reach a widget that appeared after the first press.
        IsPressIgnored = IsDoubleClick && pressed != lastClickTarget;
        if (IsPressIgnored)
            pressed = dragTarget = null;
        // This runs before the press is sent, so the pressed widget can take the focus in its
        // handler without losing it again.
        if (pressed != focused)
            Focus(null);
        Send(pressed, static (Component component, in PointerEvent e) => ((IPointerTarget)component).OnPointerPress(e),
            new PointerEvent(position, Delta: default, position));
    }

    void Drag(Component target, in PointerEvent pointer)
    {
        // The frame that crosses the threshold sends only OnDragBegin. OnDrag follows in later
        // frames, and only if the pointer has moved.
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
        // Dragging a list releases the pressed button in the list, but a dragged slider stays pressed.
        if (pressed != target)
            SendRelease(pointer);
        Send(target, static (Component component, in PointerEvent e) =>
            ((IDragTarget)component).OnDragBegin(e), pointer);
    }

    void Release(in PointerEvent pointer, bool canClick)
    {
        // The widget is still clicked if the pointer has left it before a slow frame handles the release.
        var isOverPressedWidget = FindTargetUnderPointer<IPointerTarget>() == pressed
            || pressed is Selectable && hoveredInLastFrame == pressed;
        // This must be worked out before isDragging and pressed are cleared below. A canceled
        // touch or a drag gives no click.
        var clickTarget = canClick && !isDragging && isOverPressedWidget ? pressed : null;
        var draggedTarget = isDragging ? dragTarget : null;
        (dragTarget, isDragging) = (null, false);
        Send(draggedTarget, static (Component component, in PointerEvent e) =>
            ((IDragTarget)component).OnDragEnd(e), pointer);
        SendRelease(pointer);
        // A click on no widget is recorded too, with a null target. An ignored press is not, so
        // the time keeps running from the click before it. A double click restarts the time as
        // well, so a third quick click in the same place also counts as double.
        if (clickTarget is not null || !IsPressIgnored && !ExceedsDragThreshold(pointer.Position, pressPosition))
            (lastClickTarget, lastClickPosition, secondsSinceLastClick) = (clickTarget, pointer.Position, 0);
        Send(clickTarget, static (Component component, in PointerEvent e) =>
            ((IPointerTarget)component).OnPointerClick(e), pointer);
    }

    /// <summary>
    /// On a screen with a height of 1080 the limit is 12.96, so a distance of 12 is still a click
    /// and 13 is a drag. Press also uses it for the distance between two clicks.
    /// </summary>
    bool ExceedsDragThreshold(Vector2 from, Vector2 to) =>
        Vector2.Distance(from, to) > screen.Height * DragThresholdPerScreenHeight;

    void SendRelease(in PointerEvent pointer)
    {
        // The field is cleared first, so a widget released when a drag began gets no second
        // release when the touch ends.
        var released = pressed;
        pressed = null;
        Send(released, static (Component component, in PointerEvent e) =>
            ((IPointerTarget)component).OnPointerRelease(e), pointer);
    }

    /// <summary>
    /// Destroyed targets are skipped, as the fields may still refer to them. A failing handler is
    /// logged and does not stop the rest of the update, but an AssetException goes on to the
    /// caller.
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
