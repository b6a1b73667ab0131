namespace Korvu.Engine.Canvases;

/// <summary>
/// Places an object as a rectangle in that of its parent. The anchors are points of the parent, as fractions from its
/// lower left corner; the rectangle keeps its distances to them. The object's own origin is the pivot.
/// </summary>
public sealed class RectTransform : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 anchoredPosition, sizeDelta = new(100), size;
    Vector2 written, acceptedPivot;
    SceneObject? placedIn;
    bool isPlaced;

    /// <summary>The object's rectangle; it gets one where it has none.</summary>
    public static RectTransform Of(SceneObject target) => target.Get<RectTransform>() ?? target.Add<RectTransform>();

    /// <summary>The rectangle around the pivot, in the object's own space.</summary>
    public Rect Rect => new(-Size * pivot, Size * (Vector2.One - pivot));

    /// <summary>The middle of the rectangle in the world, wherever its pivot is.</summary>
    public Vector3 Middle => Object.ToWorld(new Vector3(Rect.Center, 0));

    public Vector2 Size
    {
        get
        {
            if (!isPlaced || placedIn != Object.Parent)
                Place();
            return size;
        }
    }

    /// <summary>Grows with each change of the rectangle in the object's own space.</summary>
    public int SizeVersion { get; private set; }

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }

    /// <summary>From the anchors, weighted by the pivot, to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            FollowMoves();
            return anchoredPosition;
        }
        set => Change(ref anchoredPosition, value);
    }

    /// <summary>
    /// How much larger the rectangle is than the one between its anchors: its size where they are one point.
    /// </summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    Vector2 Local => new(Object.LocalPosition.X, Object.LocalPosition.Y);

    RectTransform? ParentRect => Object.Parent?.Get<RectTransform>();

    /// <summary>
    /// A fixed size at one point of the parent; the pivot is the same point of the rectangle unless given.
    /// </summary>
    public RectTransform At(Vector2 anchor, Vector2 position, Vector2 size, Vector2? pivot = null)
    {
        FollowMoves();
        (anchorMin, anchorMax, this.pivot) = (anchor, anchor, pivot ?? anchor);
        (anchoredPosition, sizeDelta) = (position, size);
        Place();
        return this;
    }

    /// <summary>The whole parent, less these margins.</summary>
    public RectTransform Fill(float left = 0, float bottom = 0, float right = 0, float top = 0) =>
        Between(Vector2.Zero, Vector2.One, left, bottom, right, top);

    /// <summary>The part of the parent between two points, less these margins.</summary>
    public RectTransform Between(Vector2 min, Vector2 max, float left = 0, float bottom = 0,
        float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (min, max);
        SetOffsets(new Vector2(left, bottom), new Vector2(-right, -top));
        return this;
    }

    /// <summary>Changes the size and keeps the anchors.</summary>
    public void Resize(Vector2 newSize) => SizeDelta += newSize - Size;

    /// <summary>The point of the rectangle's plane, in its own space, that lies under a point of the screen.</summary>
    public Vector2? FromScreen(Vector2 screenPoint) =>
        Object.GetInParents<Canvas>() is { } canvas ? Meet(canvas.RayThrough(screenPoint)) : null;

    /// <summary>Where a point of the rectangle's own space is on the screen.</summary>
    public Vector2 ToScreen(Vector2 point) =>
        Object.GetInParents<Canvas>()?.ToScreen(Object.ToWorld(new Vector3(point, 0))) ?? Vector2.Zero;

    /// <summary>Where a line of sight meets the rectangle's plane, however it is turned.</summary>
    internal Vector2? Meet(in Ray ray)
    {
        if (!Matrix4x4.Invert(Object.WorldMatrix, out var toLocal))
            return null;
        var (origin, direction) =
            (Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal));
        if (direction.Z == 0)
            return null;
        var point = origin - direction * (origin.Z / direction.Z);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>What has moved the object while it was switched off counts, too.</summary>
    protected override void OnEnable() => Adjust();

    /// <summary>Sets a root rectangle, which follows a screen and no parent.</summary>
    internal void SetRoot(Vector2 rootSize)
    {
        (isPlaced, placedIn) = (true, Object.Parent);
        Accept(rootSize);
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        FollowMoves();
        if (field == value && isPlaced)
            return;
        field = value;
        Place();
    }

    void SetOffsets(Vector2 min, Vector2 max)
    {
        sizeDelta = max - min;
        anchoredPosition = min + sizeDelta * pivot;
        Place();
    }

    /// <summary>Takes over what has been written to the object's position directly, as tweens do.</summary>
    void FollowMoves()
    {
        if (!isPlaced)
            return;
        if (placedIn != Object.Parent)
            Place();
        anchoredPosition += Local - written;
        written = Local;
    }

    void Place()
    {
        var parent = ParentRect;
        if (parent is null)
        {
            // A screen decides about its canvas. Anything else without a parent stands where its object was put.
            if (Object.Get<Canvas>() is { Mode: not CanvasMode.World })
                return;
            if (!isPlaced && anchoredPosition == Vector2.Zero)
                anchoredPosition = Local;
        }
        var around = parent?.Rect ?? default;
        var (low, high) = (around.At(anchorMin), around.At(anchorMax));
        var anchor = low + (high - low) * pivot;
        // Who came from another parent and kept its place in the world keeps it here too.
        if (isPlaced && placedIn != Object.Parent && Local != written)
            anchoredPosition = Local - anchor;
        (isPlaced, placedIn) = (true, Object.Parent);
        written = anchor + anchoredPosition;
        if (Local != written)
            Object.LocalPosition = new Vector3(written, Object.LocalPosition.Z);
        Accept(high - low + sizeDelta);
    }

    void Accept(Vector2 newSize)
    {
        if (newSize == size && pivot == acceptedPivot)
            return;
        (size, acceptedPivot) = (newSize, pivot);
        SizeVersion++;
        foreach (var child in Object.Children)
            child.Get<RectTransform>()?.Adjust();
    }

    void Adjust()
    {
        FollowMoves();
        Place();
    }
}
