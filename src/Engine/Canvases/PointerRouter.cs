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
    /// <summary>How far a press can move and still count as a click, as a fraction of the screen height.</summary>
    const float DragThreshold = 0.012f;

    /// <summary>
    /// In seconds. Long frames count as shorter, because a second click during a long frame is only noticed afterwards.
    /// </summary>
    const float DoubleClick = 0.4f, LongestFrame = 0.1f;

    Component? hovered, hoveredBefore, pressed, dragged, focused, clicked;
    Vector2 pressPosition, clickPosition;
    float sinceClick = DoubleClick;
    bool isDragging;

    delegate void Message(Component target, in PointerEvent pointer);

    /// <summary>Raised when a widget has reacted to a click or a key.</summary>
    public event Action<Selectable>? Answered;

    /// <summary>The object under the pointer, or null.</summary>
    public SceneObject? Hit { get; private set; }

    /// <summary>Whether the latest press is the second one of a double click.</summary>
    public bool IsRepeat { get; private set; }

    /// <summary>
    /// Whether the latest press should be ignored. The second press of a double click must not hit a widget that has
    /// appeared after the first one.
    /// </summary>
    public bool IsEcho { get; private set; }

    /// <summary>The active focus scopes. The last one has the keyboard.</summary>
    internal List<FocusScope> Scopes { get; } = [];

    /// <summary>The component that receives text input.</summary>
    public IFocusTarget? Focused => focused.OrNone() as IFocusTarget;

    public void Focus(IFocusTarget? target)
    {
        if (Focused == target)
            return;
        var before = focused;
        focused = target as Component;
        Tell(before, static (Component to, in PointerEvent _) => ((IFocusTarget)to).FocusLost(), default);
        Tell(focused, static (Component to, in PointerEvent _) => ((IFocusTarget)to).FocusGained(), default);
    }

    /// <summary>The topmost object at a point on the screen.</summary>
    public SceneObject? Find(Vector2 position)
    {
        for (var i = canvases.All.Count - 1; i >= 0; i--)
            if (canvases.All[i] is { ReceivesPointer: true } canvas
                && Find(canvas.Object, canvas.RayThrough(position)) is { } hit)
                return hit;
        return colliders.Find(position)?.Collider.Object;
    }

    internal void TellAnswered(Selectable widget) => Answered?.Invoke(widget);

    internal void Update()
    {
        sinceClick += MathF.Min(clock.RealDelta, LongestFrame);
        canvases.Arrange();
        Hit = Find(input.PointerPosition);
        var pointer = new PointerEvent(input.PointerPosition, default, pressPosition);
        hoveredBefore = hovered;
        Hover(Above<IPointerTarget>(), pointer);
        if (input.Wheel != 0)
            Tell(Above<IWheelTarget>(), static (Component to, in PointerEvent _) =>
                ((IWheelTarget)to).WheelTurned(to.World.Input.Wheel), pointer);
        if (input.TouchCount == 1)
            Follow(input.GetTouch(0));
        if (focused is { IsActiveAndEnabled: false })
            Focus(null);
    }

    static SceneObject? Find(SceneObject at, in Ray ray)
    {
        if (at.Get<CanvasGroup>() is { Enabled: true, BlocksRaycasts: false })
            return null;
        if (at.Get<ClipRect>() is { Enabled: true } && !IsOn(at, ray))
            return null;
        for (var i = at.Children.Count - 1; i >= 0; i--)
            if (at.Children[i] is { IsActive: true } child && child.Get<Canvas>() is not { Enabled: true }
                && Find(child, ray) is { } hit)
                return hit;
        return at.Get<Graphic>() is { RaycastTarget: true, IsActiveAndEnabled: true } && IsOn(at, ray) ? at : null;
    }

    static bool IsOn(SceneObject target, in Ray ray) =>
        target.Get<RectTransform>() is { } rectTransform && rectTransform.Meet(ray) is { } point
        && rectTransform.Rect.Contains(point);

    Component? Above<T>() where T : class => Hit?.GetInParents<T>() as Component;

    void Hover(Component? target, in PointerEvent pointer)
    {
        if (hovered == target)
            return;
        var before = hovered;
        hovered = target;
        Tell(before, static (Component to, in PointerEvent at) => ((IPointerTarget)to).PointerLeft(at), pointer);
        Tell(target, static (Component to, in PointerEvent at) => ((IPointerTarget)to).PointerEntered(at), pointer);
    }

    void Follow(in Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            Press(touch.Position);
        var pointer = new PointerEvent(touch.Position, touch.Delta, pressPosition);
        if (dragged.IsAlive())
            Drag(dragged, pointer);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            Release(pointer, touch.Phase == TouchPhase.Ended);
    }

    void Press(Vector2 position)
    {
        (pressPosition, isDragging) = (position, false);
        (pressed, dragged) = (Above<IPointerTarget>(), Above<IDragTarget>());
        IsRepeat = sinceClick < DoubleClick && !IsWander(position, clickPosition);
        IsEcho = IsRepeat && pressed != clicked;
        if (IsEcho)
            pressed = dragged = null;
        if (pressed != focused)
            Focus(null);
        Tell(pressed, static (Component to, in PointerEvent at) => ((IPointerTarget)to).Pressed(at),
            new PointerEvent(position, default, position));
    }

    void Drag(Component target, in PointerEvent pointer)
    {
        if (isDragging)
        {
            if (pointer.Delta != Vector2.Zero)
                Tell(target, static (Component to, in PointerEvent at) => ((IDragTarget)to).Dragged(at), pointer);
            return;
        }
        if (!IsWander(pointer.Position, pressPosition))
            return;
        isDragging = true;
        // When a list starts to scroll, the button under the pointer is released. A slider keeps the press.
        if (pressed != target)
            LetGo(pointer);
        Tell(target, static (Component to, in PointerEvent at) => ((IDragTarget)to).DragBegan(at), pointer);
    }

    void Release(in PointerEvent pointer, bool counts)
    {
        // In a slow frame, the pointer may be released on a widget and then moved away.
        var isOn = Above<IPointerTarget>() == pressed || pressed is Selectable && hoveredBefore == pressed;
        var (meant, released) = (counts && !isDragging && isOn ? pressed : null, isDragging ? dragged : null);
        (dragged, isDragging) = (null, false);
        Tell(released, static (Component to, in PointerEvent at) => ((IDragTarget)to).DragEnded(at), pointer);
        LetGo(pointer);
        // A click on an empty area can also have an effect, for example to skip an animation.
        if (meant is not null || !IsEcho && !IsWander(pointer.Position, pressPosition))
            (clicked, clickPosition, sinceClick) = (meant, pointer.Position, 0);
        Tell(meant, static (Component to, in PointerEvent at) => ((IPointerTarget)to).Clicked(at), pointer);
    }

    bool IsWander(Vector2 from, Vector2 to) => Vector2.Distance(from, to) > screen.Height * DragThreshold;

    void LetGo(in PointerEvent pointer)
    {
        var before = pressed;
        pressed = null;
        Tell(before, static (Component to, in PointerEvent at) => ((IPointerTarget)to).Released(at), pointer);
    }

    /// <summary>An exception in a listener is logged and does not interrupt the other events.</summary>
    static void Tell(Component? target, Message message, in PointerEvent pointer)
    {
        if (!target.IsAlive())
            return;
        try
        {
            message(target, pointer);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Log.Unhandled(error);
        }
    }
}
