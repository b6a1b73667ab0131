/*
 * Collects the graphics of an object tree as quads and draws them as an overlay, in front of a
 * camera or in the world. UpdateSizeAndOrder has to come first, because BuildQuads uses the
 * resulting matrices and PixelsPerUnit. DrawFadingLayersToTextures then draws the layers that
 * BuildQuads filled, before Draw shows the canvas. A nested canvas has its own quads and order,
 * but follows the mode, camera and density of its root.
 */
namespace Korvu.Engine.Canvases;

public sealed class Canvas : Renderer
{
    /// <summary>
    /// Groups beyond this number get no layer, and their alpha is applied to each graphic
    /// separately.
    /// </summary>
    const int MaxFadingLayerCount = 4;

    readonly QuadBatcher canvasQuads = new();
    readonly List<FadingLayer> fadingLayers = [];
    int usedFadingLayerCount;
    RectTransform? rectTransform;

    public CanvasMode Mode { get; set; }

    public Camera? Camera { get; set; }

    public float CameraDistance { get; set; } = 50;

    public string SortingLayer { get; set; } = "Default";

    public int SortingOrder { get; set; }

    public bool ReceivesPointer { get; set; } = true;

    public RectTransform RectTransform => rectTransform ??= RectTransform.Of(Object);

    public float PixelsPerUnit { get; private set; } = 1;

    public Canvas Root => Object.Parent?.GetInParents<Canvas>()?.Root ?? this;

    /// <summary>World coordinates on an overlay are screen pixels.</summary>
    internal bool IsOverlay
    {
        // A camera canvas whose camera is missing or destroyed is treated as an overlay.
        get
        {
            var root = Root;
            return root.Mode == CanvasMode.Overlay || (root.Mode == CanvasMode.Camera && !root.Camera.IsAlive());
        }
    }

    internal bool HidesEverythingBehind => canvasQuads.HidesEverythingBehindCanvas;

    internal Ray ScreenToRay(Vector2 screenPoint)
    {
        if (IsOverlay)
            return new Ray(new Vector3(screenPoint, -1000), Vector3.UnitZ);
        return ViewingCamera?.ScreenToRay(screenPoint) ?? default;
    }

    internal Vector2 WorldToScreen(Vector3 worldPosition)
    {
        var screenPosition = IsOverlay ? worldPosition : ViewingCamera?.WorldToScreen(worldPosition) ?? default;
        return new Vector2(screenPosition.X, screenPosition.Y);
    }

    Camera? ViewingCamera => Root.Camera.NullIfDestroyed() ?? World.Stage.MainCamera;

    /// <summary>
    /// A negative result puts a behind b. Overlays come last, and the others are compared by camera
    /// order, then canvas order, then depth.
    /// </summary>
    internal static int CompareBackToFront(Canvas a, Canvas b)
    {
        var result = a.IsOverlay.CompareTo(b.IsOverlay);
        if (result == 0 && !a.IsOverlay && a.ViewingCamera is { } cameraOfA && b.ViewingCamera is { } cameraOfB)
            result = cameraOfA.RenderOrder.CompareTo(cameraOfB.RenderOrder);
        if (result == 0)
            result = a.Order.CompareTo(b.Order);
        if (result == 0 && !a.IsOverlay && a.ViewingCamera is { } camera)
        {
            // Positive if b is farther away. With a at depth 10 and b at depth 30 this is 20, so a
            // sorts after b and covers it.
            var depthFromAToB = Vector3.Dot(b.Object.Position - a.Object.Position, camera.Object.Forward);
            result = depthFromAToB.CompareTo(0);
        }
        return result;
    }

    internal void UpdateSizeAndOrder()
    {
        Order = SortingLayers.GetOrderAcrossLayers(SortingLayer, SortingOrder);
        var root = Root;
        if (root != this)
        {
            // Copies the value from the root's latest update, so the root should be updated before
            // its nested canvases.
            PixelsPerUnit = root.PixelsPerUnit;
            return;
        }
        // A world canvas keeps the size and transform it was given.
        if (Mode == CanvasMode.World)
            return;
        var sizeInPixels = World.Screen.Size;
        // Past the checks above, a canvas that is no overlay has a living camera, so Camera is not
        // null here.
        if (!IsOverlay && Camera!.Target is { } texture)
            sizeInPixels = new Vector2(texture.Width, texture.Height);
        PixelsPerUnit = Object.Get<CanvasScaler>()?.GetPixelsPerUnit(sizeInPixels) ?? 1;
        // A screen of 1920 × 1080 pixels at 1.5 pixels per unit gives 1280 × 720 units. An overlay
        // is then scaled by 1.5 and placed at (960, 540).
        RectTransform.SetRootSize(sizeInPixels / PixelsPerUnit);
        if (IsOverlay)
        {
            SetTransform(new Vector3(sizeInPixels / 2, 0), Quaternion.Identity, PixelsPerUnit);
            return;
        }
        // The height that the camera sees at CameraDistance, in world units. If it is 54 for 1080
        // pixels at 1.5 pixels per unit, the scale is 54 / 1080 * 1.5 = 0.075, and 720 units fill
        // the 54 exactly.
        var visibleHeight = Vector3.Distance(
            Camera!.ViewportToWorld(new Vector3(0, 0, CameraDistance)),
            Camera.ViewportToWorld(new Vector3(0, 1, CameraDistance)));
        SetTransform(Camera.Object.ToWorld(new Vector3(0, 0, CameraDistance)), Camera.Object.Rotation,
            visibleHeight / sizeInPixels.Y * PixelsPerUnit);
    }

    internal void BuildQuads()
    {
        usedFadingLayerCount = 0;
        // The matrix of a canvas that is scaled to 0 has no inverse.
        var isInvertible = Matrix4x4.Invert(Object.WorldMatrix, out var worldToCanvas);
        canvasQuads.Begin(PixelsPerUnit,
            visibleArea: Root.Mode == CanvasMode.World ? null : GetRectOnCanvas(Root.RectTransform, worldToCanvas));
        if (isInvertible)
            AddObject(canvasQuads, Object, worldToCanvas, GetInheritedAlpha(), clip: null);
        // Layers that this frame did not need stay in the list for reuse, but give up their
        // textures.
        for (var i = usedFadingLayerCount; i < fadingLayers.Count; i++)
            fadingLayers[i].FreeTexture();
    }

    internal void DrawFadingLayersToTextures(Painter painter)
    {
        // Inner layers have higher indices, and must be drawn before the layers that contain them.
        for (var i = usedFadingLayerCount - 1; i >= 0; i--)
            fadingLayers[i].DrawToTexture(painter);
    }

    internal override bool MayBeSeenBy(Camera camera) =>
        Root.Mode == CanvasMode.World ? base.MayBeSeenBy(camera) : Root.Camera == camera && !IsOverlay;

    internal override (Vector3 Center, float Radius) WorldBoundingSphere
    {
        get
        {
            var rect = RectTransform.Rect;
            var (min, max) = (Object.ToWorld(new Vector3(rect.Min, 0)), Object.ToWorld(new Vector3(rect.Max, 0)));
            // Half the diagonal would not cover texts and rotated pictures that extend beyond the rectangle.
            return (Object.Position, Vector3.Distance(min, max));
        }
    }

    internal override void Draw(Painter painter) => canvasQuads.Draw(painter, Object.WorldMatrix);

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Canvases.Add(this);
        // Gives the canvas its size and order at once, without waiting for the next update.
        UpdateSizeAndOrder();
    }

    protected override void OnDisable()
    {
        World.Canvases.Remove(this);
        fadingLayers.ForEach(static layer => layer.FreeTexture());
        fadingLayers.Clear();
        usedFadingLayerCount = 0;
        base.OnDisable();
    }

    void AddObject(QuadBatcher quads, SceneObject node, in Matrix4x4 worldToCanvas, float alpha, Rect? clip)
    {
        alpha *= GetGroupAlpha(node);
        // At alpha 0 nothing is visible and at 1 nothing is blended, so neither needs a layer.
        var fadesAsOne = node.Get<CanvasGroup>() is { Enabled: true, FadesAsOne: true, Alpha: > 0 and < 1 };
        if (!fadesAsOne || usedFadingLayerCount == MaxFadingLayerCount)
        {
            AddGraphicsAndChildren(quads, node, worldToCanvas, alpha, clip);
            return;
        }
        if (usedFadingLayerCount == fadingLayers.Count)
            fadingLayers.Add(new FadingLayer());
        // The index is taken before the children are visited, so a group inside this one gets a
        // higher index, on which the drawing order of the layers relies.
        var layer = fadingLayers[usedFadingLayerCount++];
        layer.BeginFrame(GetRectOnCanvas(Root.RectTransform, worldToCanvas), PixelsPerUnit);
        // The contents are collected at full opacity and the alpha is applied once to the whole
        // layer, so overlapping graphics do not show through each other. With 0.5 inherited and
        // 0.5 from the group, the layer is added at 0.25.
        AddGraphicsAndChildren(layer.Quads, node, worldToCanvas, alpha: 1, clip);
        layer.AddTo(quads, alpha);
    }

    void AddGraphicsAndChildren(
        QuadBatcher quads, SceneObject node, in Matrix4x4 worldToCanvas, float alpha, Rect? clip)
    {
        if (alpha <= 0)
            return;
        // The clip applies to the node's own graphics as well as its children, and nested clips
        // can only narrow it.
        if (node.Get<ClipRect>() is { Enabled: true })
        {
            var nodeRect = GetRectOnCanvas(RectTransform.Of(node), worldToCanvas);
            clip = clip?.Intersect(nodeRect) ?? nodeRect;
        }
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Graphic { IsActiveAndEnabled: true } graphic)
            {
                quads.SetStateForNextQuads(node.WorldMatrix * worldToCanvas, alpha, clip);
                graphic.Draw(quads);
                // The contents of a painted panel must not appear before the panel.
                if (graphic is ArtworkImage { IsWaitingForPicture: true })
                    return;
            }
        // A child with an enabled canvas is skipped with its whole subtree, because that canvas
        // collects its own quads. If the canvas is disabled, its objects are drawn as part of this
        // one.
        for (var i = 0; i < node.Children.Count; i++)
            if (node.Children[i] is { IsActive: true } child && child.Get<Canvas>() is not { Enabled: true })
                AddObject(quads, child, worldToCanvas, alpha, clip);
    }

    /// <summary>
    /// Starts at the parent, because AddObject multiplies by the alpha of the canvas's own group.
    /// This lets a nested canvas fade with groups above it.
    /// </summary>
    float GetInheritedAlpha()
    {
        var alpha = 1f;
        for (var parent = Object.Parent; parent is not null; parent = parent.Parent)
            alpha *= GetGroupAlpha(parent);
        return alpha;
    }

    static float GetGroupAlpha(SceneObject node) =>
        node.Get<CanvasGroup>() is { Enabled: true } group ? group.Alpha : 1;

    static Rect GetRectOnCanvas(RectTransform area, in Matrix4x4 worldToCanvas)
    {
        var areaToCanvas = area.Object.WorldMatrix * worldToCanvas;
        var corner = Vector2.Transform(area.Rect.Min, areaToCanvas);
        var oppositeCorner = Vector2.Transform(area.Rect.Max, areaToCanvas);
        // A rotation or negative scale can swap the corners, so the smaller and larger coordinates
        // are sorted out again.
        return new Rect(Vector2.Min(corner, oppositeCorner), Vector2.Max(corner, oppositeCorner));
    }

    void SetTransform(Vector3 position, Quaternion rotation, float scale)
    {
        // Even setting an unchanged value would mark all children as moved.
        if (Object.Position != position)
            Object.Position = position;
        if (Object.Rotation != rotation)
            Object.Rotation = rotation;
        if (Object.LocalScale.X != scale)
            Object.LocalScale = new Vector3(scale);
    }
}
