using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Timing;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Tells components what the pointer does to them: the topmost graphic decides, or the collider behind all graphics;
/// its parents answer where it does not.
/// </summary>
public sealed class PointerRouter(Input input, Screen screen, CanvasSet canvases,
    ColliderSet colliders, GameClock clock)
{
    /// <summary>How far a press may wander and still be a click, as a part of the screen's height.</summary>
    const float DragThreshold = 0.012f;

    /// <summary>In seconds. A long frame counts for less: a second click within it is only noticed late.</summary>
    const float DoubleClick = 0.4f, LongestFrame = 0.1f;

    Component? hovered, hoveredBefore, pressed, dragged, focused, clicked;
    Vector2 pressPosition, clickPosition;
    float sinceClick = DoubleClick;
    bool isDragging;

    delegate void Message(Component target, in PointerEvent pointer);

    /// <summary>Tells of each widget that has done what a click or a key asked of it.</summary>
    public event Action<Selectable>? Answered;

    /// <summary>The object whose graphic or collider is under the pointer, or null where there is none.</summary>
    public SceneObject? Hit { get; private set; }

    /// <summary>Whether the latest press is the second half of a double click.</summary>
    public bool IsRepeat { get; private set; }

    /// <summary>
    /// Whether the latest press is meant for nobody: who clicks twice does not mean what the first click has brought
    /// into its place.
    /// </summary>
    public bool IsEcho { get; private set; }

    /// <summary>Who has the keyboard to itself; the last one counts.</summary>
    internal List<FocusScope> Scopes { get; } = [];

    /// <summary>What the keyboard writes to.</summary>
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

    /// <summary>The topmost object under a point of the screen.</summary>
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
        // A button inside a list is let go when the list begins to move; a slider keeps its own press.
        if (pressed != target)
            LetGo(pointer);
        Tell(target, static (Component to, in PointerEvent at) => ((IDragTarget)to).DragBegan(at), pointer);
    }

    void Release(in PointerEvent pointer, bool counts)
    {
        // Between two slow frames the pointer can let go of a widget and be gone.
        var isOn = Above<IPointerTarget>() == pressed || pressed is Selectable && hoveredBefore == pressed;
        var (meant, released) = (counts && !isDragging && isOn ? pressed : null, isDragging ? dragged : null);
        (dragged, isDragging) = (null, false);
        Tell(released, static (Component to, in PointerEvent at) => ((IDragTarget)to).DragEnded(at), pointer);
        LetGo(pointer);
        // A click on nothing may bring something too: it skips a show.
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

    /// <summary>A listener that fails is logged like any other hook, and the pointer goes on.</summary>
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
