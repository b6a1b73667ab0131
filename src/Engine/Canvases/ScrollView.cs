using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows a part of a larger content, which the player drags, throws or moves with the wheel. Its own rectangle is the
/// window (add a <see cref="ClipRect"/>, and a graphic that stops the pointer between the items).
/// </summary>
public class ScrollView : Component, IDragTarget, IWheelTarget
{
    /// <summary>What is left of the speed after a second without the finger.</summary>
    const float Slowdown = 0.135f;

    const float Spring = 12, NotchStep = 90, SlowestSpeed = 4;

    Vector2 velocity, grip, target;
    bool isDragging, isGliding;
    Action? opening;

    public RectTransform? Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Whether the content glides on when it is let go.</summary>
    public bool Inertia { get; set; } = true;

    public bool IsDragging => isDragging;

    /// <summary>
    /// How far the view is through the content, from 0 to 1: from the left, and from the top. A place that is set while
    /// the content is still being filled holds for what it will be.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (low, high) = Limits();
            var (at, range) = (At, high - low);
            return new Vector2(range.X > 0 ? (high.X - at.X) / range.X : 0, range.Y > 0 ? (at.Y - low.Y) / range.Y : 0);
        }
        set => Open(() =>
        {
            var (low, high) = Limits();
            At = new Vector2(high.X - value.X * (high.X - low.X), low.Y + value.Y * (high.Y - low.Y));
        });
    }

    Rect Window => Get<RectTransform>()!.Rect;

    Vector2 At
    {
        get => new(Content!.Object.LocalPosition.X, Content.Object.LocalPosition.Y);
        set => Content!.AnchoredPosition += new Vector2(Horizontal ? value.X : At.X, Vertical ? value.Y : At.Y) - At;
    }

    /// <summary>Brings something in the content into the middle of the window, as far as the content reaches.</summary>
    public void ScrollTo(RectTransform item, bool atOnce = false) =>
        ScrollTo(() => Content!.Rect.Max.Y
            - Vector3.Transform(new Vector3(item.Rect.Center, 0), item.Object.WorldMatrix * ToContent).Y, atOnce);

    /// <param name="depth">How far the wanted place is below the upper edge of the content, asked when that is
    /// known.</param>
    internal void ScrollTo(Func<float> depth, bool atOnce)
    {
        if (atOnce)
            Open(() => At = Limited(Middle()));
        else
            GlideTo(Middle());

        Vector2 Middle() => At with { Y = Limits().Low.Y + depth() * Content!.Object.LocalScale.Y - Window.Height / 2 };
    }

    /// <summary>Brings a content that has shrunk back into the window at once.</summary>
    internal void StayInside()
    {
        if (!isDragging)
            (At, target) = (Limited(At), Limited(target));
    }

    /// <summary>Units a second at which it glides on.</summary>
    public Vector2 Velocity => velocity;

    public void Stop() => (velocity, isGliding) = (Vector2.Zero, false);

    public virtual void DragBegan(in PointerEvent pointer)
    {
        if (!Content.IsAlive() || Get<RectTransform>()!.FromScreen(pointer.Position) is not { } point)
            return;
        Stop();
        isDragging = true;
        grip = At - point;
    }

    public virtual void Dragged(in PointerEvent pointer)
    {
        if (!isDragging || !Content.IsAlive() || Get<RectTransform>()!.FromScreen(pointer.Position) is not { } point)
            return;
        var (before, wanted) = (At, grip + point);
        // Beyond its end the content follows the finger only half.
        At = (wanted + Limited(wanted)) / 2;
        if (Time.RealDelta > 0)
            velocity = Vector2.Lerp(velocity, (At - before) / Time.RealDelta, 0.5f);
    }

    public virtual void DragEnded(in PointerEvent pointer)
    {
        isDragging = false;
        if (!Inertia)
            velocity = Vector2.Zero;
    }

    public void WheelTurned(float notches)
    {
        if (!Content.IsAlive())
            return;
        GlideBy(notches * NotchStep * (Vertical ? new Vector2(0, -1) : new Vector2(1, 0)));
    }

    /// <summary>Moves the content, from where it is gliding to.</summary>
    public void GlideBy(Vector2 way) => GlideTo((isGliding ? target : At) + way);

    protected internal override void LateUpdate()
    {
        if (!Content.IsAlive())
            return;
        if (opening is not null)
        {
            World.Canvases.Arrange();
            opening();
            opening = null;
        }
        var seconds = Time.RealDelta;
        if (isDragging)
        {
            // A finger that rests before it lets go does not throw.
            velocity *= MathF.Exp(-seconds * 10);
            return;
        }
        var at = At;
        if (isGliding)
        {
            isGliding = Vector2.Distance(at, target) > 0.5f;
            At = isGliding ? Vector2.Lerp(at, target, 1 - MathF.Exp(-seconds * Spring)) : target;
            return;
        }
        velocity = velocity.Length() < SlowestSpeed ? Vector2.Zero : velocity * MathF.Pow(Slowdown, seconds);
        var next = at + velocity * seconds;
        var limited = Limited(next);
        if (next != limited)
        {
            velocity *= MathF.Exp(-seconds * Spring);
            next = Vector2.Distance(next, limited) < 0.5f ? limited
                : Vector2.Lerp(next, limited, 1 - MathF.Exp(-seconds * Spring));
        }
        if (next != at)
            At = next;
    }

    protected override void OnDisable() => isDragging = false;

    Matrix4x4 ToContent => Matrix4x4.Invert(Content!.Object.WorldMatrix, out var inverse)
        ? inverse : Matrix4x4.Identity;

    /// <summary>Goes to a place now, and again when this frame has arranged what is in the content.</summary>
    void Open(Action go)
    {
        Stop();
        go();
        opening = go;
    }

    void GlideTo(Vector2 place)
    {
        velocity = Vector2.Zero;
        (target, isGliding) = (Limited(place), true);
    }

    /// <summary>
    /// Across the way that it scrolls, the content stands wherever it was put, for example beside a bar.
    /// </summary>
    Vector2 Limited(Vector2 place)
    {
        var (low, high) = Limits();
        var limited = Vector2.Clamp(place, low, high);
        return new(Horizontal ? limited.X : place.X, Vertical ? limited.Y : place.Y);
    }

    /// <summary>
    /// Between where the content may stand; a content smaller than the window stays at the upper left.
    /// </summary>
    (Vector2 Low, Vector2 High) Limits()
    {
        var (window, content, scale) = (Window, Content!.Rect, Content.Object.LocalScale);
        var (min, max) = (content.Min * new Vector2(scale.X, scale.Y), content.Max * new Vector2(scale.X, scale.Y));
        var left = window.Min.X - min.X;
        var top = window.Max.Y - max.Y;
        return (new Vector2(Math.Min(left, window.Max.X - max.X), top),
            new Vector2(left, Math.Max(top, window.Min.Y - min.Y)));
    }
}
