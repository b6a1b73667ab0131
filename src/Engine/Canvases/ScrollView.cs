/*
 * Moves the content inside the viewport, which is the component's own rectangle. A drag moves it
 * directly and measures a velocity, smooth scrolling only sets a target, and LateUpdate then
 * handles one case per frame: a held drag, the approach to the target, or inertia with a return to
 * the limits. A jump happens at once and is repeated in LateUpdate after the canvases are
 * arranged. Positions are the content's local position with Y pointing up, so a larger Y reveals
 * lower content, and GetPositionLimits defines the allowed range.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Scrolls its <see cref="Content"/>. The content needs a <see cref="ClipRect"/> around it, and a background that
/// receives pointer events.
/// </summary>
public class ScrollView : Component, IDragTarget, IWheelTarget
{
    /// <summary>The fraction of the scrolling speed that remains one second after a drag.</summary>
    const float RemainingSpeedFraction = 0.135f;

    /// <summary>
    /// ApproachRate is an exponential rate per second: after 1/12 s about 37% of the distance is
    /// left. MinSpeed is in position units per second.
    /// </summary>
    const float ApproachRate = 12, DistancePerNotch = 90, MinSpeed = 4;

    /// <summary>
    /// The grab offset is the content position minus the pointer position when the drag began. The
    /// target only counts while isScrollingToTarget is true.
    /// </summary>
    Vector2 velocity, grabOffset, targetPosition;
    bool isDragging, isScrollingToTarget;
    Action? scrollAfterLayout;

    public RectTransform? Content { get; set; }

    public bool ScrollsHorizontally { get; set; }

    public bool ScrollsVertically { get; set; } = true;

    public bool HasInertia { get; set; } = true;

    public bool IsDragging => isDragging;

    /// <summary>From 0, 0 at the upper left to 1, 1 at the lower right.</summary>
    public Vector2 ScrolledFraction
    {
        get
        {
            // An axis on which the content fits has a range of 0 and reports 0, which also avoids
            // a division by zero.
            var (low, high) = GetPositionLimits();
            var (position, range) = (ContentPosition, high - low);
            return new Vector2(
                range.X > 0 ? (high.X - position.X) / range.X : 0,
                range.Y > 0 ? (position.Y - low.Y) / range.Y : 0);
        }
        // The limits are read inside the callback, so the repeated jump applies the same fraction
        // to the content's new size. With Y limits of 0 and 200, a fraction of 0.5 gives 100.
        set => JumpTo(() =>
        {
            var (low, high) = GetPositionLimits();
            ContentPosition = new Vector2(high.X - value.X * (high.X - low.X), low.Y + value.Y * (high.Y - low.Y));
        });
    }

    Rect Viewport => Get<RectTransform>()!.Rect;

    Vector2 ContentPosition
    {
        get => new(Content!.Object.LocalPosition.X, Content.Object.LocalPosition.Y);
        // Applies the change of local position to the anchored position. On an axis that does not
        // scroll the change is 0.
        set =>
            Content!.AnchoredPosition += new Vector2(ScrollsHorizontally ? value.X : ContentPosition.X,
                ScrollsVertically ? value.Y : ContentPosition.Y) - ContentPosition;
    }

    public void ScrollTo(RectTransform item, bool atOnce = false) =>
        ScrollTo(() => Content!.Rect.Max.Y
            - Vector3.Transform(new Vector3(item.Rect.Center, 0), item.Object.WorldMatrix * WorldToContent).Y, atOnce);

    /// <summary>
    /// A jump computes the centred position again after the layout, but a smooth scroll computes it
    /// only once. Both clamp it, so an item near an end is not centred.
    /// </summary>
    internal void ScrollTo(Func<float> getItemDistanceFromContentTop, bool atOnce)
    {
        if (atOnce)
            JumpTo(() => ContentPosition = Clamp(GetCenteredPosition()));
        else
            ScrollSmoothlyTo(GetCenteredPosition());

        // With a top-aligned position of 0, a scale of 1, a viewport height of 100 and an item 150
        // below the content's top, Y becomes 0 + 150 - 50 = 100.
        Vector2 GetCenteredPosition() =>
            ContentPosition with
            {
                Y = GetPositionLimits().Low.Y + getItemDistanceFromContentTop() * Content!.Object.LocalScale.Y
                    - Viewport.Height / 2,
            };
    }

    internal void ClampPosition()
    {
        // A drag may hold the content beyond its end, so clamping must wait until it is over.
        if (!isDragging)
            (ContentPosition, targetPosition) = (Clamp(ContentPosition), Clamp(targetPosition));
    }

    public Vector2 Velocity => velocity;

    public void Stop() => (velocity, isScrollingToTarget) = (Vector2.Zero, false);

    public virtual void OnDragBegin(in PointerEvent pointer)
    {
        if (!Content.IsAlive() || Get<RectTransform>()!.ScreenToLocal(pointer.Position) is not { } point)
            return;
        Stop();
        isDragging = true;
        grabOffset = ContentPosition - point;
    }

    public virtual void OnDrag(in PointerEvent pointer)
    {
        if (!isDragging || !Content.IsAlive() || Get<RectTransform>()!.ScreenToLocal(pointer.Position) is not { } point)
            return;
        // Adding the grab offset keeps the grabbed spot under the pointer. With a limit of 200, an
        // unclamped 240 becomes (240 + 200) / 2 = 220.
        var (previousPosition, unclampedPosition) = (ContentPosition, grabOffset + point);
        // Beyond its end, the content moves only half as far as the pointer.
        ContentPosition = (unclampedPosition + Clamp(unclampedPosition)) / 2;
        // Averaging with the previous velocity smooths uneven pointer steps. A frame without
        // elapsed time must be skipped, because it would divide by zero.
        if (Time.UnscaledDelta > 0)
            velocity = Vector2.Lerp(velocity, (ContentPosition - previousPosition) / Time.UnscaledDelta, 0.5f);
    }

    public virtual void OnDragEnd(in PointerEvent pointer)
    {
        isDragging = false;
        if (!HasInertia)
            velocity = Vector2.Zero;
    }

    public void OnWheel(float notches)
    {
        if (!Content.IsAlive())
            return;
        // Positive notches move the content down, or to the right if it does not scroll
        // vertically, and so reveal its start.
        ScrollSmoothlyBy(notches * DistancePerNotch * (ScrollsVertically ? new Vector2(0, -1) : new Vector2(1, 0)));
    }

    /// <summary>
    /// Counts from the pending target, so that quick wheel notches add up: two of them move the
    /// target by 180, not by 90 from wherever the content happens to be.
    /// </summary>
    public void ScrollSmoothlyBy(Vector2 contentMovement) =>
        ScrollSmoothlyTo((isScrollingToTarget ? targetPosition : ContentPosition) + contentMovement);

    protected internal override void LateUpdate()
    {
        if (!Content.IsAlive())
            return;
        // Arranging first gives the callback the final sizes. This comes before the other cases,
        // so they continue from the corrected position.
        if (scrollAfterLayout is not null)
        {
            World.Canvases.Arrange();
            scrollAfterLayout();
            scrollAfterLayout = null;
        }
        var seconds = Time.UnscaledDelta;
        if (isDragging)
        {
            // If the pointer rests before it releases the content, the content must not keep moving.
            velocity *= MathF.Exp(-seconds * 10);
            return;
        }
        var currentPosition = ContentPosition;
        if (isScrollingToTarget)
        {
            // Within half a unit the content snaps to the target, which the exponential approach
            // alone would not reach. At 60 frames per second each step covers 1 - exp(-0.2), about
            // 18% of the rest.
            isScrollingToTarget = Vector2.Distance(currentPosition, targetPosition) > 0.5f;
            ContentPosition = isScrollingToTarget
                ? Vector2.Lerp(currentPosition, targetPosition, 1 - MathF.Exp(-seconds * ApproachRate))
                : targetPosition;
            return;
        }
        velocity = velocity.Length() < MinSpeed ? Vector2.Zero
            : velocity * MathF.Pow(RemainingSpeedFraction, seconds);
        var nextPosition = currentPosition + velocity * seconds;
        var clampedPosition = Clamp(nextPosition);
        // Content beyond a limit loses its speed quickly and is eased back. This also works at
        // zero velocity, for example after a drag without inertia.
        if (nextPosition != clampedPosition)
        {
            velocity *= MathF.Exp(-seconds * ApproachRate);
            nextPosition = Vector2.Distance(nextPosition, clampedPosition) < 0.5f ? clampedPosition
                : Vector2.Lerp(nextPosition, clampedPosition, 1 - MathF.Exp(-seconds * ApproachRate));
        }
        if (nextPosition != currentPosition)
            ContentPosition = nextPosition;
    }

    /// <summary>
    /// Without this, LateUpdate would keep treating the content as held if the drag's end never
    /// arrives.
    /// </summary>
    protected override void OnDisable() => isDragging = false;

    Matrix4x4 WorldToContent => Matrix4x4.Invert(Content!.Object.WorldMatrix, out var inverse)
        ? inverse : Matrix4x4.Identity;

    /// <summary>Scrolls now, and again after the next layout, which can change the size of the content.</summary>
    void JumpTo(Action scroll)
    {
        Stop();
        scroll();
        scrollAfterLayout = scroll;
    }

    void ScrollSmoothlyTo(Vector2 position)
    {
        velocity = Vector2.Zero;
        (targetPosition, isScrollingToTarget) = (Clamp(position), true);
    }

    /// <summary>
    /// An axis that does not scroll keeps the given coordinate, even outside the limits.
    /// </summary>
    Vector2 Clamp(Vector2 position)
    {
        var (low, high) = GetPositionLimits();
        var clampedPosition = Vector2.Clamp(position, low, high);
        return new(ScrollsHorizontally ? clampedPosition.X : position.X,
            ScrollsVertically ? clampedPosition.Y : position.Y);
    }

    (Vector2 Low, Vector2 High) GetPositionLimits()
    {
        var (viewport, contentRect, scale) = (Viewport, Content!.Rect, Content.Object.LocalScale);
        var (min, max) =
            (contentRect.Min * new Vector2(scale.X, scale.Y), contentRect.Max * new Vector2(scale.X, scale.Y));
        // Low X shows the right end and high X the left, while low Y shows the top and high Y the
        // bottom. A viewport from -100 to 0 and content from -300 to 0 give Y limits of 0 and 200.
        // For content smaller than the viewport, Min and Max make both limits equal, which pins it
        // to the upper left.
        var leftAlignedX = viewport.Min.X - min.X;
        var topAlignedY = viewport.Max.Y - max.Y;
        return (new Vector2(Math.Min(leftAlignedX, viewport.Max.X - max.X), topAlignedY),
            new Vector2(leftAlignedX, Math.Max(topAlignedY, viewport.Min.Y - min.Y)));
    }
}
