namespace Korvu.Engine.Canvases;

/// <summary>
/// Places an object's rectangle within the rectangle of its parent. The anchors are points of the parent's rectangle,
/// and the pivot is a point of the object's own. All are fractions from (0, 0), the lower left corner, to (1, 1).
/// </summary>
public sealed class RectTransform : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 anchoredPosition, sizeDelta = new(100), size;
    Vector2 lastLocalPosition, lastPivot;
    SceneObject? lastParent;
    bool isInitialised;

    public static RectTransform Of(SceneObject target) => target.Get<RectTransform>() ?? target.Add<RectTransform>();

    /// <summary>The rectangle in local coordinates, with the pivot at (0, 0).</summary>
    public Rect Rect => new(-Size * pivot, Size * (Vector2.One - pivot));

    public Vector3 WorldCenter => Object.ToWorld(new Vector3(Rect.Center, 0));

    public Vector2 Size
    {
        get
        {
            if (!isInitialised || lastParent != Object.Parent)
                UpdateRectangle();
            return size;
        }
    }

    public int SizeVersion { get; private set; }

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => SetField(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => SetField(ref anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => SetField(ref pivot, value);
    }

    /// <summary>
    /// The position of the pivot relative to the anchor. If the anchors differ, it is relative to a point between
    /// them: <see cref="AnchorMin"/> for a pivot of (0, 0), and <see cref="AnchorMax"/> for a pivot of (1, 1).
    /// </summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            SyncWithLocalPosition();
            return anchoredPosition;
        }
        set => SetField(ref anchoredPosition, value);
    }

    /// <summary>The size, minus the distance between the anchors if they differ.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => SetField(ref sizeDelta, value);
    }

    /// <summary>The distance from <see cref="AnchorMin"/> to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The distance from <see cref="AnchorMax"/> to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    Vector2 LocalPosition2D => new(Object.LocalPosition.X, Object.LocalPosition.Y);

    public RectTransform Place(Vector2 anchor, Vector2 position, Vector2 size, Vector2? pivot = null)
    {
        SyncWithLocalPosition();
        (anchorMin, anchorMax, this.pivot) = (anchor, anchor, pivot ?? anchor);
        (anchoredPosition, sizeDelta) = (position, size);
        UpdateRectangle();
        return this;
    }

    public RectTransform Fill(float left = 0, float bottom = 0, float right = 0, float top = 0) =>
        SetAnchorsAndMargins(Vector2.Zero, Vector2.One, left, bottom, right, top);

    public RectTransform SetAnchorsAndMargins(Vector2 min, Vector2 max, float left = 0, float bottom = 0,
        float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (min, max);
        SetOffsets(new Vector2(left, bottom), new Vector2(-right, -top));
        return this;
    }

    public void Resize(Vector2 newSize) => SizeDelta += newSize - Size;

    /// <summary>Null if the object has no canvas, is scaled to 0 or is seen exactly from the side.</summary>
    public Vector2? ScreenToLocal(Vector2 screenPoint) =>
        Object.GetInParents<Canvas>() is { } canvas ? Intersect(canvas.ScreenToRay(screenPoint)) : null;

    public Vector2 LocalToScreen(Vector2 point) =>
        Object.GetInParents<Canvas>()?.WorldToScreen(Object.ToWorld(new Vector3(point, 0))) ?? Vector2.Zero;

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

    protected override void OnEnable() => SyncAndUpdateRectangle();

    internal void SetRootSize(Vector2 rootSize)
    {
        (isInitialised, lastParent) = (true, Object.Parent);
        SetSize(rootSize);
    }

    void SetField(ref Vector2 field, Vector2 value)
    {
        SyncWithLocalPosition();
        if (field == value && isInitialised)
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

    /// <summary>Other code, such as a tween, may have changed the object's position or parent.</summary>
    void SyncWithLocalPosition()
    {
        if (!isInitialised)
            return;
        if (lastParent != Object.Parent)
            UpdateRectangle();
        anchoredPosition += LocalPosition2D - lastLocalPosition;
        lastLocalPosition = LocalPosition2D;
    }

    void UpdateRectangle()
    {
        var parent = Object.Parent?.Get<RectTransform>();
        if (parent is null)
        {
            if (Object.Get<Canvas>() is { Mode: not CanvasMode.World })
                return;
            if (!isInitialised && anchoredPosition == Vector2.Zero)
                anchoredPosition = LocalPosition2D;
        }
        var parentRect = parent?.Rect ?? default;
        var (anchorMinPosition, anchorMaxPosition) = (parentRect.PointAt(anchorMin), parentRect.PointAt(anchorMax));
        var anchorPoint = anchorMinPosition + (anchorMaxPosition - anchorMinPosition) * pivot;
        // If SetParent has changed the local position to keep the object in place, the anchored position must follow.
        if (isInitialised && lastParent != Object.Parent && LocalPosition2D != lastLocalPosition)
            anchoredPosition = LocalPosition2D - anchorPoint;
        (isInitialised, lastParent) = (true, Object.Parent);
        var newLocalPosition = anchorPoint + anchoredPosition;
        if (LocalPosition2D != newLocalPosition)
            Object.LocalPosition = new Vector3(newLocalPosition, Object.LocalPosition.Z);
        lastLocalPosition = newLocalPosition;
        SetSize(anchorMaxPosition - anchorMinPosition + sizeDelta);
    }

    void SetSize(Vector2 newSize)
    {
        if (newSize == size && pivot == lastPivot)
            return;
        (size, lastPivot) = (newSize, pivot);
        SizeVersion++;
        foreach (var child in Object.Children)
            child.Get<RectTransform>()?.SyncAndUpdateRectangle();
    }

    void SyncAndUpdateRectangle()
    {
        SyncWithLocalPosition();
        UpdateRectangle();
    }
}
