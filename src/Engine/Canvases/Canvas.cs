namespace Korvu.Engine.Canvases;

/// <summary>
/// Draws the graphics of its object and all descendants. Children are in front of their parents, and later siblings in
/// front of earlier ones. A canvas inside another one lies in the same plane, but has its own sorting order.
/// </summary>
public sealed class Canvas : Renderer
{
    /// <summary>
    /// How many groups can fade as a single picture at the same time. In any further groups, each element fades
    /// separately.
    /// </summary>
    const int MaxFadingLayers = 4;

    readonly QuadBatcher quads = new();
    readonly List<FadingLayer> fadingLayers = [];
    int usedFadingLayers;
    RectTransform? rectTransform;

    public CanvasMode Mode { get; set; }

    /// <summary>
    /// The camera whose view the canvas fills in camera mode. Without a camera, the canvas behaves as in overlay mode.
    /// </summary>
    public Camera? Camera { get; set; }

    /// <summary>The distance from the camera in camera mode.</summary>
    public float PlaneDistance { get; set; } = 50;

    public string SortingLayer { get; set; } = "Default";

    /// <summary>Within a sorting layer, the canvas with the higher order is drawn on top.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Whether the pointer can hit graphics on this canvas.</summary>
    public bool ReceivesPointer { get; set; } = true;

    public RectTransform RectTransform => rectTransform ??= RectTransform.Of(Object);

    /// <summary>The number of screen pixels per canvas unit.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The outermost canvas, which determines the position on the screen.</summary>
    public Canvas Root => Object.Parent?.GetInParents<Canvas>()?.Root ?? this;

    /// <summary>Whether the canvas is drawn in front of everything that cameras show.</summary>
    internal bool IsOverlay => Root is var root
        && (root.Mode == CanvasMode.Overlay || (root.Mode == CanvasMode.Camera && !root.Camera.IsAlive()));

    /// <summary>Whether the canvas completely covers everything behind it.</summary>
    internal bool CoversEverything => quads.CoversEverything;

    /// <summary>The line of sight through a point on the screen.</summary>
    internal Ray RayThrough(Vector2 screenPoint)
    {
        if (IsOverlay)
            return new Ray(new Vector3(screenPoint, -1000), Vector3.UnitZ);
        return ViewingCamera?.ScreenToRay(screenPoint) ?? default;
    }

    /// <summary>The screen position of a point on the canvas.</summary>
    internal Vector2 WorldToScreen(Vector3 worldPosition)
    {
        var position = IsOverlay ? worldPosition : ViewingCamera?.WorldToScreen(worldPosition) ?? default;
        return new Vector2(position.X, position.Y);
    }

    /// <summary>The camera that shows the canvas, unless the canvas is an overlay.</summary>
    Camera? ViewingCamera => Root.Camera.NullIfDestroyed() ?? World.Stage.MainCamera;

    /// <summary>The comparison that sorts canvases from back to front.</summary>
    internal static int Compare(Canvas a, Canvas b)
    {
        var order = a.IsOverlay.CompareTo(b.IsOverlay);
        if (order == 0 && !a.IsOverlay && a.ViewingCamera is { } cameraOfA && b.ViewingCamera is { } cameraOfB)
            order = cameraOfA.RenderOrder.CompareTo(cameraOfB.RenderOrder);
        if (order == 0)
            order = a.Order.CompareTo(b.Order);
        if (order == 0 && !a.IsOverlay && a.ViewingCamera is { } camera)
            order = Vector3.Dot(b.Object.Position - a.Object.Position, camera.Object.Forward).CompareTo(0);
        return order;
    }

    /// <summary>
    /// Updates the place of the canvas in the drawing order, and fits it to the screen or to the view of its camera.
    /// </summary>
    internal void Fit()
    {
        Order = SortingLayers.GetOrder(SortingLayer, SortingOrder);
        if (Root is var root && root != this)
        {
            PixelsPerUnit = root.PixelsPerUnit;
            return;
        }
        if (Mode == CanvasMode.World)
            return;
        var viewSize = World.Screen.Size;
        if (!IsOverlay && Camera!.Target is { } target)
            viewSize = new Vector2(target.Width, target.Height);
        PixelsPerUnit = Object.Get<CanvasScaler>()?.ScaleFor(viewSize) ?? 1;
        RectTransform.SetRootSize(viewSize / PixelsPerUnit);
        if (IsOverlay)
            SetPose(new Vector3(viewSize / 2, 0), Quaternion.Identity, PixelsPerUnit);
        else
            SetPose(Camera!.Object.ToWorld(new Vector3(0, 0, PlaneDistance)), Camera.Object.Rotation,
                VisibleHeight(Camera) / viewSize.Y * PixelsPerUnit);
    }

    /// <summary>Collects everything that has to be drawn.</summary>
    internal void Build()
    {
        usedFadingLayers = 0;
        var isInvertible = Matrix4x4.Invert(Object.WorldMatrix, out var worldToCanvas);
        quads.Begin(PixelsPerUnit, Root.Mode == CanvasMode.World ? null : GetClippedRect(Root.Object, worldToCanvas));
        if (isInvertible)
            Build(quads, Object, worldToCanvas, alpha: ParentAlpha(), clip: null);
        for (var i = usedFadingLayers; i < fadingLayers.Count; i++)
            fadingLayers[i].FreeTexture();
    }

    /// <summary>
    /// Draws each group that fades as a single picture into its own texture. Inner groups are drawn first, because the
    /// outer groups contain their textures.
    /// </summary>
    internal void DrawLayers(Painter painter)
    {
        for (var i = usedFadingLayers - 1; i >= 0; i--)
            fadingLayers[i].DrawTexture(painter);
    }

    internal override bool IsVisibleTo(Camera camera) => Root is { Mode: CanvasMode.World } ? base.IsVisibleTo(camera)
        : Root.Camera == camera && !IsOverlay;

    // Texts and rotated pictures can extend beyond the rectangle, so the sphere is larger than the rectangle.
    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            var rect = RectTransform.Rect;
            var (min, max) = (Object.ToWorld(new Vector3(rect.Min, 0)), Object.ToWorld(new Vector3(rect.Max, 0)));
            return (Object.Position, Vector3.Distance(min, max));
        }
    }

    internal override void Draw(Painter painter) => quads.Draw(painter, Object.WorldMatrix);

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Canvases.Add(this);
        Fit();
    }

    protected override void OnDisable()
    {
        World.Canvases.Remove(this);
        fadingLayers.ForEach(static layer => layer.FreeTexture());
        fadingLayers.Clear();
        usedFadingLayers = 0;
        base.OnDisable();
    }

    void Build(QuadBatcher target, SceneObject node, in Matrix4x4 worldToCanvas, float alpha, Rect? clip)
    {
        if (node.Get<CanvasGroup>() is { Enabled: true, FadesAsOne: true, Alpha: > 0 and < 1 } fadingGroup
            && usedFadingLayers < MaxFadingLayers)
        {
            if (usedFadingLayers == fadingLayers.Count)
                fadingLayers.Add(new FadingLayer());
            var layer = fadingLayers[usedFadingLayers++];
            layer.Begin(GetClippedRect(Root.Object, worldToCanvas), PixelsPerUnit);
            BuildContent(layer.Quads, node, worldToCanvas, 1, clip);
            layer.AddTo(target, alpha * fadingGroup.Alpha);
            return;
        }
        BuildContent(target, node, worldToCanvas,
            alpha * (node.Get<CanvasGroup>() is { Enabled: true } group ? group.Alpha : 1), clip);
    }

    void BuildContent(QuadBatcher target, SceneObject node, in Matrix4x4 worldToCanvas, float alpha, Rect? clip)
    {
        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ClipRect { Enabled: true })
                clip = GetClippedRect(node, worldToCanvas, clip);
        if (alpha <= 0)
            return;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Graphic { IsActiveAndEnabled: true } graphic)
            {
                target.SetState(node.WorldMatrix * worldToCanvas, alpha, clip);
                graphic.Draw(target);
                if (graphic is Painting { IsUnpainted: true })
                    return;
            }
        for (var i = 0; i < node.Children.Count; i++)
            if (node.Children[i] is { IsActive: true } child && child.Get<Canvas>() is not { Enabled: true })
                Build(target, child, worldToCanvas, alpha, clip);
    }

    /// <summary>The opacity that a nested canvas inherits from the groups around it.</summary>
    float ParentAlpha()
    {
        var alpha = 1f;
        for (var parent = Object.Parent; parent is not null; parent = parent.Parent)
            alpha *= parent.Get<CanvasGroup>() is { Enabled: true } group ? group.Alpha : 1;
        return alpha;
    }

    static Rect GetClippedRect(SceneObject node, in Matrix4x4 worldToCanvas, Rect? clip = null)
    {
        if (node.Get<RectTransform>() is not { } rectTransform)
            return clip ?? default;
        var (rect, pose) = (rectTransform.Rect, node.WorldMatrix * worldToCanvas);
        var (a, b) =
            (Vector3.Transform(new Vector3(rect.Min, 0), pose), Vector3.Transform(new Vector3(rect.Max, 0), pose));
        var nodeRect = new Rect(Vector2.Min(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y)),
            Vector2.Max(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y)));
        return clip is { } outer ? outer.Intersect(nodeRect) : nodeRect;
    }

    float VisibleHeight(Camera camera) => Vector3.Distance(
        camera.ViewportToWorld(new Vector3(0, 0, PlaneDistance)),
        camera.ViewportToWorld(new Vector3(0, 1, PlaneDistance)));

    void SetPose(Vector3 position, Quaternion rotation, float scale)
    {
        // Even setting the same position again would mark all children as moved.
        if (Object.Position != position)
            Object.Position = position;
        if (Object.Rotation != rotation)
            Object.Rotation = rotation;
        if (Object.LocalScale.X != scale)
            Object.LocalScale = new Vector3(scale);
    }
}
