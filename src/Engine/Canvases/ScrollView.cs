using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows a part of its content. The player can drag the content or use the mouse wheel. The object also needs a
/// <see cref="ClipRect"/> that hides the other parts, and a background that receives pointer events between the items.
/// </summary>
public class ScrollView : Component, IDragTarget, IWheelTarget
{
    /// <summary>The fraction of the speed that remains one second after the pointer has been released.</summary>
    const float RemainingSpeed = 0.135f;

    const float ApproachRate = 12, WheelStep = 90, MinSpeed = 4;

    Vector2 velocity, grabOffset, target;
    bool isDragging, isScrollingToTarget;
    Action? pendingScroll;

    public RectTransform? Content { get; set; }

    public bool ScrollsHorizontally { get; set; }

    public bool ScrollsVertically { get; set; } = true;

    /// <summary>Whether the content keeps moving after it has been released.</summary>
    public bool Inertia { get; set; } = true;

    public bool IsDragging => isDragging;

    /// <summary>
    /// The scroll position from 0 to 1, counted from the left and from the top. A new position is applied again after
    /// the next layout, which can change the size of the content.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (low, high) = Limits();
            var (position, range) = (Position, high - low);
            return new Vector2(
                range.X > 0 ? (high.X - position.X) / range.X : 0,
                range.Y > 0 ? (position.Y - low.Y) / range.Y : 0);
        }
        set => JumpTo(() =>
        {
            var (low, high) = Limits();
            Position = new Vector2(high.X - value.X * (high.X - low.X), low.Y + value.Y * (high.Y - low.Y));
        });
    }

    Rect Viewport => Get<RectTransform>()!.Rect;

    Vector2 Position
    {
        get => new(Content!.Object.LocalPosition.X, Content.Object.LocalPosition.Y);
        set =>
            Content!.AnchoredPosition += new Vector2(ScrollsHorizontally ? value.X : Position.X,
                ScrollsVertically ? value.Y : Position.Y) - Position;
    }

    /// <summary>Scrolls an item to the middle of the visible part, as far as possible.</summary>
    public void ScrollTo(RectTransform item, bool atOnce = false) =>
        ScrollTo(() => Content!.Rect.Max.Y
            - Vector3.Transform(new Vector3(item.Rect.Center, 0), item.Object.WorldMatrix * ToContent).Y, atOnce);

    /// <summary>
    /// Scrolls a point of the content to the middle of the visible part, as far as possible. Its distance from the top
    /// is a function, because the next layout can change it.
    /// </summary>
    internal void ScrollTo(Func<float> getDistanceFromTop, bool atOnce)
    {
        if (atOnce)
            JumpTo(() => Position = Clamp(TargetPosition()));
        else
            ScrollSmoothlyTo(TargetPosition());

        Vector2 TargetPosition() =>
            Position with
            {
                Y = Limits().Low.Y + getDistanceFromTop() * Content!.Object.LocalScale.Y - Viewport.Height / 2,
            };
    }

    /// <summary>Corrects the position immediately if the content has become smaller.</summary>
    internal void ClampPosition()
    {
        if (!isDragging)
            (Position, target) = (Clamp(Position), Clamp(target));
    }

    /// <summary>The speed of the movement in units per second.</summary>
    public Vector2 Velocity => velocity;

    public void Stop() => (velocity, isScrollingToTarget) = (Vector2.Zero, false);

    public virtual void OnDragBegin(in PointerEvent pointer)
    {
        if (!Content.IsAlive() || Get<RectTransform>()!.ScreenToLocal(pointer.Position) is not { } point)
            return;
        Stop();
        isDragging = true;
        grabOffset = Position - point;
    }

    public virtual void OnDrag(in PointerEvent pointer)
    {
        if (!isDragging || !Content.IsAlive() || Get<RectTransform>()!.ScreenToLocal(pointer.Position) is not { } point)
            return;
        var (previous, unclamped) = (Position, grabOffset + point);
        // Beyond its end, the content moves only half as far as the pointer.
        Position = (unclamped + Clamp(unclamped)) / 2;
        if (Time.RealDelta > 0)
            velocity = Vector2.Lerp(velocity, (Position - previous) / Time.RealDelta, 0.5f);
    }

    public virtual void OnDragEnd(in PointerEvent pointer)
    {
        isDragging = false;
        if (!Inertia)
            velocity = Vector2.Zero;
    }

    public void OnWheel(float steps)
    {
        if (!Content.IsAlive())
            return;
        ScrollSmoothlyBy(steps * WheelStep * (ScrollsVertically ? new Vector2(0, -1) : new Vector2(1, 0)));
    }

    /// <summary>Scrolls by this distance, starting from the target of the current movement.</summary>
    public void ScrollSmoothlyBy(Vector2 distance) =>
        ScrollSmoothlyTo((isScrollingToTarget ? target : Position) + distance);

    protected internal override void LateUpdate()
    {
        if (!Content.IsAlive())
            return;
        if (pendingScroll is not null)
        {
            World.Canvases.Arrange();
            pendingScroll();
            pendingScroll = null;
        }
        var seconds = Time.RealDelta;
        if (isDragging)
        {
            // The speed falls while the pointer rests, so that the content stays in place when it is released.
            velocity *= MathF.Exp(-seconds * 10);
            return;
        }
        var current = Position;
        if (isScrollingToTarget)
        {
            isScrollingToTarget = Vector2.Distance(current, target) > 0.5f;
            Position = isScrollingToTarget
                ? Vector2.Lerp(current, target, 1 - MathF.Exp(-seconds * ApproachRate)) : target;
            return;
        }
        velocity = velocity.Length() < MinSpeed ? Vector2.Zero : velocity * MathF.Pow(RemainingSpeed, seconds);
        var next = current + velocity * seconds;
        var limited = Clamp(next);
        if (next != limited)
        {
            velocity *= MathF.Exp(-seconds * ApproachRate);
            next = Vector2.Distance(next, limited) < 0.5f ? limited
                : Vector2.Lerp(next, limited, 1 - MathF.Exp(-seconds * ApproachRate));
        }
        if (next != current)
            Position = next;
    }

    protected override void OnDisable() => isDragging = false;

    Matrix4x4 ToContent => Matrix4x4.Invert(Content!.Object.WorldMatrix, out var inverse)
        ? inverse : Matrix4x4.Identity;

    /// <summary>Scrolls immediately, and again after the next layout.</summary>
    void JumpTo(Action scroll)
    {
        Stop();
        scroll();
        pendingScroll = scroll;
    }

    void ScrollSmoothlyTo(Vector2 position)
    {
        velocity = Vector2.Zero;
        (target, isScrollingToTarget) = (Clamp(position), true);
    }

    /// <summary>
    /// Keeps the position within its limits, but only in the directions in which the view scrolls.
    /// </summary>
    Vector2 Clamp(Vector2 position)
    {
        var (low, high) = Limits();
        var limited = Vector2.Clamp(position, low, high);
        return new(ScrollsHorizontally ? limited.X : position.X, ScrollsVertically ? limited.Y : position.Y);
    }

    /// <summary>
    /// The range of possible positions. Content that is smaller than the view stays at the upper left.
    /// </summary>
    (Vector2 Low, Vector2 High) Limits()
    {
        var (viewport, content, scale) = (Viewport, Content!.Rect, Content.Object.LocalScale);
        var (min, max) = (content.Min * new Vector2(scale.X, scale.Y), content.Max * new Vector2(scale.X, scale.Y));
        var left = viewport.Min.X - min.X;
        var top = viewport.Max.Y - max.Y;
        return (new Vector2(Math.Min(left, viewport.Max.X - max.X), top),
            new Vector2(left, Math.Max(top, viewport.Min.Y - min.Y)));
    }
}
