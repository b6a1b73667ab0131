namespace Korvu.Engine.Canvases;

/// <summary>
/// Gives an object a rectangle within its parent's rectangle. The anchors are two points of the parent. When the
/// parent changes its size, the rectangle's lower left corner keeps its distance from the first anchor, and the upper
/// right corner from the second. The pivot is the point of the rectangle at the object's position. Anchors and pivot
/// are fractions of the size, measured from the lower left corner.
/// </summary>
public sealed class RectTransform : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 anchoredPosition, sizeDelta = new(100), size;
    Vector2 lastPosition, lastPivot;
    SceneObject? lastParent;
    bool isPlaced;

    /// <summary>Returns the object's RectTransform and adds one if there is none.</summary>
    public static RectTransform Of(SceneObject target) => target.Get<RectTransform>() ?? target.Add<RectTransform>();

    /// <summary>The rectangle in local coordinates, relative to the pivot.</summary>
    public Rect Rect => new(-Size * pivot, Size * (Vector2.One - pivot));

    /// <summary>The centre of the rectangle in world coordinates.</summary>
    public Vector3 WorldCenter => Object.ToWorld(new Vector3(Rect.Center, 0));

    public Vector2 Size
    {
        get
        {
            if (!isPlaced || lastParent != Object.Parent)
                UpdateRectangle();
            return size;
        }
    }

    /// <summary>Increases with each change of the size or the pivot.</summary>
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

    /// <summary>The position of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            UpdateAnchoredPosition();
            return anchoredPosition;
        }
        set => Change(ref anchoredPosition, value);
    }

    /// <summary>
    /// The size of the rectangle minus the distance between its anchors. If both anchors are equal, this is the size
    /// itself.
    /// </summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>The distance from the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The distance from the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    Vector2 LocalPosition2D => new(Object.LocalPosition.X, Object.LocalPosition.Y);

    RectTransform? ParentRect => Object.Parent?.Get<RectTransform>();

    /// <summary>
    /// Gives the rectangle a fixed size and places it relative to a point of the parent. By default, the pivot equals
    /// the anchor, so a corner is placed relative to the same corner of the parent.
    /// </summary>
    public RectTransform Place(Vector2 anchor, Vector2 position, Vector2 size, Vector2? pivot = null)
    {
        UpdateAnchoredPosition();
        (anchorMin, anchorMax, this.pivot) = (anchor, anchor, pivot ?? anchor);
        (anchoredPosition, sizeDelta) = (position, size);
        UpdateRectangle();
        return this;
    }

    /// <summary>Fills the parent except for these margins.</summary>
    public RectTransform Fill(float left = 0, float bottom = 0, float right = 0, float top = 0) =>
        FillPart(Vector2.Zero, Vector2.One, left, bottom, right, top);

    /// <summary>Fills a part of the parent except for these margins.</summary>
    public RectTransform FillPart(Vector2 min, Vector2 max, float left = 0, float bottom = 0,
        float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (min, max);
        SetOffsets(new Vector2(left, bottom), new Vector2(-right, -top));
        return this;
    }

    /// <summary>Changes the size without changing the anchors.</summary>
    public void Resize(Vector2 newSize) => SizeDelta += newSize - Size;

    /// <summary>The local position under a point on the screen, or null.</summary>
    public Vector2? ScreenToLocal(Vector2 screenPoint) =>
        Object.GetInParents<Canvas>() is { } canvas ? Intersect(canvas.RayThrough(screenPoint)) : null;

    /// <summary>The screen position of a local point.</summary>
    public Vector2 LocalToScreen(Vector2 point) =>
        Object.GetInParents<Canvas>()?.WorldToScreen(Object.ToWorld(new Vector3(point, 0))) ?? Vector2.Zero;

    /// <summary>The local position where a ray hits the plane of the rectangle, or null.</summary>
    internal Vector2? Intersect(in Ray ray)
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

    /// <summary>Adjusts the rectangle to changes that were made while the object was inactive.</summary>
    protected override void OnEnable() => Adjust();

    /// <summary>Sets the size of a rectangle that has no parent.</summary>
    internal void SetRootSize(Vector2 rootSize)
    {
        (isPlaced, lastParent) = (true, Object.Parent);
        SetSize(rootSize);
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        UpdateAnchoredPosition();
        if (field == value && isPlaced)
            return;
        field = value;
        UpdateRectangle();
    }

    void SetOffsets(Vector2 min, Vector2 max)
    {
        sizeDelta = max - min;
        anchoredPosition = min + sizeDelta * pivot;
        UpdateRectangle();
    }

    /// <summary>
    /// Updates the anchored position after the object's position was changed directly, for example by a tween.
    /// </summary>
    void UpdateAnchoredPosition()
    {
        if (!isPlaced)
            return;
        if (lastParent != Object.Parent)
            UpdateRectangle();
        anchoredPosition += LocalPosition2D - lastPosition;
        lastPosition = LocalPosition2D;
    }

    void UpdateRectangle()
    {
        var parent = ParentRect;
        if (parent is null)
        {
            // A canvas that fills the screen positions itself. Other objects without a parent rectangle stay where
            // they are.
            if (Object.Get<Canvas>() is { Mode: not CanvasMode.World })
                return;
            if (!isPlaced && anchoredPosition == Vector2.Zero)
                anchoredPosition = LocalPosition2D;
        }
        var parentArea = parent?.Rect ?? default;
        var (lowerLeft, upperRight) = (parentArea.PointAt(anchorMin), parentArea.PointAt(anchorMax));
        var anchor = lowerLeft + (upperRight - lowerLeft) * pivot;
        // If the object got another parent but kept its position in the world, it stays there.
        if (isPlaced && lastParent != Object.Parent && LocalPosition2D != lastPosition)
            anchoredPosition = LocalPosition2D - anchor;
        (isPlaced, lastParent) = (true, Object.Parent);
        lastPosition = anchor + anchoredPosition;
        if (LocalPosition2D != lastPosition)
            Object.LocalPosition = new Vector3(lastPosition, Object.LocalPosition.Z);
        SetSize(upperRight - lowerLeft + sizeDelta);
    }

    void SetSize(Vector2 newSize)
    {
        if (newSize == size && pivot == lastPivot)
            return;
        (size, lastPivot) = (newSize, pivot);
        SizeVersion++;
        foreach (var child in Object.Children)
            child.Get<RectTransform>()?.Adjust();
    }

    void Adjust()
    {
        UpdateAnchoredPosition();
        UpdateRectangle();
    }
}
