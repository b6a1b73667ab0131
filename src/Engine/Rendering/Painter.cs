/*
 * Draws each frame in a fixed order: fading canvas layers, cameras with textures, cameras that
 * share the screen picture, the top canvas camera, and finally overlays. For each camera, Draw
 * collects the visible objects, updates the shadow map, begins the view and picks one of three
 * targets. Opaque objects come first, then the backdrop, then transparent objects, because the
 * later steps rely on the depth of the earlier ones. BeginView and EndView enclose each view. The
 * fields for lighting, camera position and pixel size must be set before BeginView, which makes
 * programs fetch them again.
 */
using Korvu.Engine.Canvases;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>Draws a world with OpenGL.</summary>
public sealed partial class Painter : IDisposable
{
    const int CullClockwise = 1, CullCounterClockwise = 0;

    /// <summary>
    /// Multiplied after a projection, this negates the vertical clip coordinate.
    /// </summary>
    static readonly Matrix4x4 VerticalFlip = Matrix4x4.CreateScale(1, -1, 1);

    readonly Stage stage;
    readonly CanvasSet canvases;
    readonly Screen screen;
    readonly GameClock clock;
    readonly VisibleSet visibleObjects = new();
    /// <summary>
    /// Also takes the place of the shadow map while lighting has no shadow area.
    /// </summary>
    readonly Texture whiteTexture = new("White", 1, 1) { HasMipmaps = false };
    readonly ShadowMap shadowMap = new();
    readonly Mesh viewQuad = new("Backdrop");
    readonly Material backdropMaterial = new("Backdrop", Shader.Unlit);
    (Color Top, Color Bottom) backdropColors;

    readonly MultisampleBuffer sampleBuffer = new();
    readonly OverlapGroups multisampledGroups = new();
    readonly ScreenPicture screenPicture;

    /// <summary>The camera that draws canvases over the views of all other cameras, if there is one.</summary>
    Camera? topCanvasCamera;

    /// <summary>
    /// Compared with AppliedViewVersion of each program, to send the values of a view only once.
    /// Raise it after changing any field that Begin sends.
    /// </summary>
    int viewVersion;
    Matrix4x4 viewProjection;
    Vector3 cameraPosition;
    Lighting lighting = new();
    bool isViewFlipped;

    /// <summary>The size of a pixel in world units, at a distance of 1 from the camera.</summary>
    float pixelSize;

    internal Painter(World world)
    {
        (stage, canvases, screen, clock) = (world.Stage, world.Canvases, world.Screen, world.Clock);
        screenPicture = new ScreenPicture(stage, screen);
        whiteTexture.SetPixels([255, 255, 255, 255]);
        // The corners run from the lower left clockwise, so 1 and 2 are the top corners, which
        // DrawBackdrop relies on. Positions are clip coordinates at the far depth 1, and (x + 1) /
        // 2 turns -1 and 1 into texture coordinates 0 and 1.
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, 1), (1, -1)])
            viewQuad.AddVertex(new Vertex(new Vector3(x, y, 1), uv: new Vector2(x + 1, y + 1) / 2));
        viewQuad.AddTriangle(0, 1, 2);
        viewQuad.AddTriangle(0, 2, 3);
    }

    /// <summary>
    /// Null until the first camera is drawn, and afterwards the camera that was drawn last.
    /// </summary>
    internal Camera CurrentCamera { get; private set; } = null!;

    public void Dispose()
    {
        whiteTexture.Dispose();
        shadowMap.Dispose();
        screenPicture.Dispose();
        sampleBuffer.Dispose();
    }

    internal void DrawFrame()
    {
        // Must be above 0 when a texture stores it, because a LastDrawnFrameNumber of 0 means that
        // nothing was drawn yet.
        stage.FrameNumber++;
        canvases.PrepareScreenFrame();
        canvases.DrawFadingLayersToTextures(this);
        // False sorts before true, so cameras with a target come first, whatever their order:
        // (false, 5) precedes (true, 0). Their textures are thus up to date when cameras for the
        // screen show them.
        stage.Cameras.Sort(static (a, b) =>
            (a.Target is null, a.RenderOrder).CompareTo((b.Target is null, b.RenderOrder)));
        topCanvasCamera = stage.Cameras.LastOrDefault() is { Target: null, IsOrthographic: true } topCamera
            && canvases.HasCanvasFor(topCamera) ? topCamera : null;
        screenPicture.BeginFrame();
        var cameraWithOldestTexture = FindCameraWithOldestTexture();
        var isScreenCovered = canvases.CoversScreen(topCanvasCamera);
        for (var i = 0; i < stage.Cameras.Count; i++)
            if (stage.Cameras[i] is var camera && camera != topCanvasCamera && NeedsDrawing(camera))
                Draw(camera);
        screenPicture.Show(this);
        if (topCanvasCamera is not null)
            Draw(topCanvasCamera);
        BeginOverlay();
        canvases.DrawOverlays(this);
        EndView();

        bool NeedsDrawing(Camera camera)
        {
            if (camera.Target is not { } target)
                return !isScreenCovered;
            // Textures that take turns are drawn if they have the oldest content or none at all.
            // With textures last drawn in frames 7, 8 and 9, the one from frame 7 is next.
            return !target.CanSkipDrawing
                && (!target.IsRedrawnRoundRobin || camera == cameraWithOldestTexture
                    || target.LastDrawnFrameNumber == 0);
        }
    }

    internal void Draw(Camera camera)
    {
        if (camera.Target is { IsDisposed: true })
            return;
        // May change the size of the texture, so it must come before BeginCameraView reads the
        // height.
        camera.Target?.Begin(stage.FrameNumber);
        CurrentCamera = camera;
        lighting = camera.Lighting;
        // The lighting must already be set, because DrawIntoStaticPicture uses it for its shadows.
        // That method also begins and ends its own view, so the view of this camera can only begin
        // later.
        var staticPicture = PrepareStaticPicture(camera);
        visibleObjects.Collect(stage.Renderers, camera, includesStatic: staticPicture is null);
        // Needed even if DrawIntoStaticPicture has just filled the shadow map, because that map
        // was drawn for the static objects.
        UpdateShadowMap(visibleObjects);
        BeginCameraView(camera);
        if (camera.Target is { } target)
            DrawToTexture(target, camera);
        else if (camera == topCanvasCamera)
            DrawToScreen(camera);
        else
            DrawToScreenPicture(camera, staticPicture);
        EndView();
    }

    void DrawToTexture(RenderTexture target, Camera camera)
    {
        var hasTransparentBackground = camera is { TopColor.A: 0, BottomColor.A: 0 };
        var contentArea = hasTransparentBackground ? visibleObjects.GetFilledArea(camera, target) : target.Area;
        // Joins the new area with the previous one. If content moves from columns 10 to 50 to
        // columns 30 to 70, columns 10 to 70 are redrawn, which erases the old pixels.
        var areaToRedraw = target.SetContentArea(contentArea);
        for (var tile = 0; sampleBuffer.Begin(tile, areaToRedraw, target.Width, target.Height); tile++)
        {
            Clear(camera.BottomColor);
            DrawObjectsAndBackdrop(visibleObjects, camera);
            target.CopyFrom(sampleBuffer);
        }
        target.MakeMipmaps();
    }

    void DrawToScreen(Camera camera)
    {
        Clear(camera.BottomColor, keepsColors: camera.Background == Background.PictureOfEarlierCameras);
        DrawObjectsAndBackdrop(visibleObjects, camera);
    }

    void DrawToScreenPicture(Camera camera, StaticObjectsPicture? staticPicture)
    {
        var keepsColors = camera.Background == Background.PictureOfEarlierCameras && screenPicture.HasContent;
        screenPicture.BeginCamera(staticPicture);
        // A static picture already contains the background and the static objects, so clearing
        // would erase them. Only the shadows of the objects collected for this frame are added.
        if (staticPicture is null)
            Clear(camera.BottomColor, keepsColors);
        else
            DrawShadowsOnStaticObjects(staticPicture.Objects);
        DrawOpaqueToScreenPicture(visibleObjects, camera);
        if (staticPicture is null)
            DrawBackdrop(camera);
        DrawTransparent(visibleObjects);
    }

    void DrawOpaqueToScreenPicture(VisibleSet objects, Camera camera)
    {
        multisampledGroups.Collect(objects, camera, screen);
        DrawOpaque(multisampledGroups.UngroupedStaticObjects);
        for (var i = 0; i < multisampledGroups.Count; i++)
        {
            var group = multisampledGroups[i];
            for (var tile = 0; sampleBuffer.Begin(tile, group.Area, screen.Width, screen.Height); tile++)
            {
                // The buffer needs the existing colours and depth, so that static objects can hide
                // moving ones and smooth edges blend with what is behind them.
                screenPicture.Texture.CopyTo(sampleBuffer);
                DrawOpaque(group.Renderers);
                // Depth is copied back too, because the backdrop and transparent objects are
                // tested against it later.
                screenPicture.Texture.CopyFrom(sampleBuffer, withDepth: true);
            }
        }
        // The loop leaves the sample buffer as the target, but the backdrop and transparent
        // objects belong in the picture.
        screenPicture.Texture.UseAsTarget();
    }

    /// <summary>
    /// Leaves the texture bound as the target, since EndView does not restore a framebuffer.
    /// </summary>
    internal void DrawInto(RenderTexture texture, QuadBatcher quads, in Matrix4x4 projection)
    {
        texture.UseAsTarget();
        Clear(Color.Clear);
        BeginView(projection, isViewFlipped: true);
        Rlgl.DisableDepthTest();
        quads.Draw(this, Matrix4x4.Identity);
        EndView();
    }

    internal void DrawIntoStaticPicture(StaticObjectsPicture staticPicture, Camera camera)
    {
        UpdateShadowMap(staticPicture.Objects);
        BeginCameraView(camera);
        for (var tile = 0; sampleBuffer.Begin(tile, staticPicture.Texture.Area, screen.Width, screen.Height); tile++)
        {
            Clear(camera.BottomColor);
            DrawObjectsAndBackdrop(staticPicture.Objects, camera);
            staticPicture.Texture.CopyFrom(sampleBuffer, withDepth: true);
        }
        EndView();
    }

    internal static void Clear(Color color, bool keepsColors = false)
    {
        // With the colour mask off, clearing resets only the depth.
        if (keepsColors)
            Rlgl.ColorMask(false, false, false, false);
        // For example, (1, 0.5, 0) with alpha 0.5 is stored as (0.5, 0.25, 0, 0.5).
        Color32 premultiplied = new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Rlgl.ClearColor(premultiplied.R, premultiplied.G, premultiplied.B, premultiplied.A);
        // OpenGL does not clear depth while the depth mask is off.
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    Camera? FindCameraWithOldestTexture()
    {
        Camera? result = null;
        // The strict comparison lets the earlier camera in drawing order win a tie.
        foreach (var camera in stage.Cameras)
            if (camera.Target is { IsRedrawnRoundRobin: true, IsDisposed: false } texture
                && (result is null || texture.LastDrawnFrameNumber < result.Target!.LastDrawnFrameNumber))
                result = camera;
        return result;
    }

    /// <summary>Returns null if the static objects must be drawn like the moving objects.</summary>
    StaticObjectsPicture? PrepareStaticPicture(Camera camera)
    {
        // The picture includes a complete background, so it does not suit a camera that draws over
        // earlier ones.
        if (camera is not { Target: null, Background: Background.Color } || camera == topCanvasCamera)
            return null;
        camera.StaticObjectsCache ??= new StaticObjectsPicture(screen);
        return camera.StaticObjectsCache.TryPrepare(this, camera, stage.Renderers) ? camera.StaticObjectsCache : null;
    }

    void BeginCameraView(Camera camera)
    {
        cameraPosition = camera.Object.Position;
        // M22 is 1 for a vertical field of view of 90 degrees, so the view is 2 units high at
        // distance 1. With 720 pixels, each covers 2 / 720, or about 0.0028 units.
        pixelSize = 2 / ((camera.Target?.Height ?? screen.Height) * camera.Projection.M22);
        // OpenGL stores the bottom row of a texture first, but the engine expects the top row first.
        BeginView(camera.View * camera.Projection, isViewFlipped: camera.Target is not null);
    }

    void UpdateShadowMap(VisibleSet objects)
    {
        if (lighting.ShadowAreaRadius > 0)
            shadowMap.Draw(this, objects, lighting);
    }

    void DrawShadowsOnStaticObjects(VisibleSet staticObjects)
    {
        if (lighting.ShadowAreaRadius <= 0)
            return;
        // The objects are drawn again at the depth they already have, and multiplying darkens the
        // colours in place.
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Multiplied);
        Rlgl.SetCullFace(CullCounterClockwise);
        foreach (var (_, renderer) in staticObjects.Opaque)
            if (renderer.Material!.Shadow == ShadowMode.Receive)
                DrawWithOtherShader(renderer, Shader.ShadowOnly, "RECEIVES_SHADOW",
                    "RECEIVES_SHADOW SKINNED", isForShadowMap: false);
    }

    void DrawObjectsAndBackdrop(VisibleSet objects, Camera camera)
    {
        DrawOpaque(objects.Opaque);
        DrawBackdrop(camera);
        DrawTransparent(objects);
    }

    void DrawOpaque(List<(float, MeshRenderer)> renderers)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        foreach (var (_, renderer) in renderers)
            Draw(renderer);
        DrawOutlines(renderers);
    }

    void DrawTransparent(VisibleSet objects)
    {
        // Transparent objects are hidden by opaque ones but write no depth, so they do not hide
        // each other.
        Rlgl.DisableDepthMask();
        foreach (var (_, renderer) in objects.Transparent)
            renderer.Draw(this);
        Rlgl.EnableDepthMask();
    }

    internal void BeginView(in Matrix4x4 viewProjection, bool isViewFlipped)
    {
        // The flip goes last, so it acts on the finished picture and not on the world.
        this.viewProjection = isViewFlipped ? viewProjection * VerticalFlip : viewProjection;
        this.isViewFlipped = isViewFlipped;
        viewVersion++;
    }

    /// <summary>Overlays have coordinates in pixels from the lower left corner of the screen.</summary>
    void BeginOverlay()
    {
        // Maps 0 to -1 and the full size to 1: on a screen 1280 pixels wide, x = 640 becomes 0.
        var projection = Matrix4x4.CreateScale(2f / screen.Width, 2f / screen.Height, 0)
            * Matrix4x4.CreateTranslation(-1, -1, 0);
        BeginView(projection, isViewFlipped: false);
        Rlgl.Viewport(0, 0, screen.Width, screen.Height);
        Rlgl.DisableDepthTest();
    }

    /// <summary>Restores the OpenGL state that Raylib expects.</summary>
    static void EndView()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableDepthTest();
        Rlgl.SetCullFace(CullClockwise);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void DrawBackdrop(Camera camera)
    {
        if (camera.Background != Background.Color)
            return;
        // The view was already cleared with the bottom colour.
        if (camera.TopColor == camera.BottomColor)
            return;
        // All cameras share the quad, so its vertices change only when the colours differ from
        // those used last.
        if (backdropColors != (camera.TopColor, camera.BottomColor))
        {
            backdropColors = (camera.TopColor, camera.BottomColor);
            for (var i = 0; i < 4; i++)
            {
                var vertex = viewQuad.Vertices[i];
                var isTopCorner = i is 1 or 2;
                vertex.Color = isTopCorner ? camera.TopColor : camera.BottomColor;
                viewQuad.Vertices[i] = vertex;
            }
            viewQuad.MarkChanged();
        }
        // Stays off on return. DrawTransparent, which follows in both callers, turns it on again.
        Rlgl.DisableDepthMask();
        FillView(backdropMaterial);
    }

    /// <summary>Fills the view with a material, by default behind all objects.</summary>
    internal void FillView(Material material, float depth = 1)
    {
        var previousProjection = viewProjection;
        BeginView(Matrix4x4.Identity, isViewFlipped);
        Draw(viewQuad, material, Matrix4x4.CreateScale(1, 1, depth));
        // The saved matrix already contains any flip, so passing it to BeginView would flip it
        // twice. Raising the version makes programs fetch it again.
        viewProjection = previousProjection;
        viewVersion++;
    }

    void DrawOutlines(List<(float, MeshRenderer)> renderers)
    {
        Rlgl.EnableBackfaceCulling();
        // Culls the opposite side to normal surfaces, so only the far side of the widened mesh
        // remains, visible as a rim around the object.
        Rlgl.SetCullFace(isViewFlipped ? CullCounterClockwise : CullClockwise);
        foreach (var (_, renderer) in renderers)
        {
            // Without an outline there is no glow either.
            if (renderer.Material!.OutlineWidth <= 0)
                continue;
            DrawWithOtherShader(renderer, Shader.Outline, "OUTLINE", "OUTLINE SKINNED", isForShadowMap: false);
            if (renderer.GlowColor is { } glowColor)
                DrawWithOtherShader(renderer, Shader.Outline, "OUTLINE GLOW", "OUTLINE GLOW SKINNED",
                    isForShadowMap: false, glowColor);
        }
    }
}
