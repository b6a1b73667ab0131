using Korvu.Engine.Canvases;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>Draws a world with OpenGL: first the pictures of all cameras, then the canvases above them.</summary>
public sealed partial class Painter : IDisposable
{
    const int CullClockwise = 1, CullCounterClockwise = 0;

    static readonly Matrix4x4 UpsideDown = Matrix4x4.CreateScale(1, -1, 1);

    readonly Stage stage;
    readonly CanvasSet canvases;
    readonly Screen screen;
    readonly GameClock clock;
    readonly VisibleSet visible = new();
    readonly Texture white = new("White", 1, 1) { Mipmaps = false };
    readonly ShadowMap shadows = new();
    readonly Mesh backdrop = new("Backdrop");
    readonly Material backdropMaterial = new("Backdrop", Shader.Unlit);
    (Color Top, Color Bottom) backdropColors;

    readonly SampleBuffer samples = new();
    readonly SolidGroups solids = new();
    readonly ScreenPicture picture;
    Camera? flatCamera;
    int view;
    Matrix4x4 viewProjection;
    Vector3 eye;
    Lighting lighting = new();
    float pixel;
    bool mirrored;

    internal Painter(World world)
    {
        (stage, canvases, screen, clock) = (world.Stage, world.Canvases, world.Screen, world.Clock);
        picture = new ScreenPicture(stage, screen);
        white.SetPixels([255, 255, 255, 255]);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, 1), (1, -1)])
            backdrop.AddVertex(new Vertex(new Vector3(x, y, 1), uv: new Vector2(x + 1, y + 1) / 2));
        backdrop.AddTriangle(0, 1, 2);
        backdrop.AddTriangle(0, 2, 3);
    }

    /// <summary>The camera whose picture is being drawn.</summary>
    internal Camera Viewer { get; private set; } = null!;

    public void Dispose()
    {
        white.Dispose();
        shadows.Dispose();
        picture.Dispose();
        samples.Dispose();
    }

    internal void DrawFrame()
    {
        stage.Drawings++;
        canvases.Build();
        canvases.DrawLayers(this);
        stage.Cameras.Sort(static (a, b) => (a.Target is null, a.Depth).CompareTo((b.Target is null, b.Depth)));
        flatCamera = stage.Cameras.Count > 0 && stage.Cameras[^1] is { Target: null, Orthographic: true } top
            && canvases.Fill(top) ? top : null;
        picture.Begin();
        var (live, isHidden) = (NextLive(), canvases.Hide(flatCamera));
        for (var i = 0; i < stage.Cameras.Count; i++)
            if (stage.Cameras[i] is var camera && camera != flatCamera && !(isHidden && camera.Target is null)
                && camera.Target is not { IsIdle: true }
                && (camera == live || camera.Target is not { IsLive: true, DrawnIn: > 0 }))
                Draw(camera);
        picture.Show(this);
        if (flatCamera is not null)
            Draw(flatCamera);
        BeginOverlay();
        canvases.DrawOver(this);
        EndView();
    }

    internal void Draw(Camera camera)
    {
        // The texture is no longer in use.
        if (camera.Target is { IsDisposed: true })
            return;
        camera.Target?.Begin(stage.Drawings);
        Viewer = camera;
        lighting = camera.Lighting;
        var still = StillFor(camera);
        visible.Collect(stage.Renderers, camera, still is null ? null : false);
        DrawShadows(visible);
        LookThrough(camera);
        if (camera.Target is { } target)
            DrawInto(target, camera);
        else
            DrawOnScreen(camera, still);
        camera.Target?.MakeMipmaps();
        EndView();
    }

    void DrawInto(RenderTexture target, Camera camera)
    {
        var area = target.Renew(camera is { TopColor.A: 0, BottomColor.A: 0 }
            ? visible.Frame(camera, target) : target.Area);
        for (var part = 0; samples.Begin(part, area, target.Width, target.Height); part++)
        {
            Clear(camera.BottomColor);
            DrawSolids(visible.Opaque);
            DrawRest(visible, camera.Background == Background.Color ? camera : null);
            target.CopyFrom(samples);
        }
    }

    void DrawOnScreen(Camera camera, StillPicture? still)
    {
        var keepsColors = camera.Background == Background.Earlier && (camera == flatCamera || picture.HasContent);
        if (camera != flatCamera)
            picture.DrawInto(still);
        if (still is null)
            Clear(camera.BottomColor, keepsColors);
        else
            DrawShadowsOn(still.Things);
        if (camera == flatCamera)
            DrawSolids(visible.Opaque);
        else
            DrawSmoothly(visible, camera);
        DrawRest(visible, still is null && camera.Background == Background.Color ? camera : null);
    }

    /// <summary>Draws solid objects with multisampling, but only in the areas that contain them.</summary>
    void DrawSmoothly(VisibleSet things, Camera camera)
    {
        solids.Collect(things, camera, screen);
        DrawSolids(solids.Still);
        for (var i = 0; i < solids.Count; i++)
            for (var part = 0; samples.Begin(part, solids[i].Area, screen.Width, screen.Height); part++)
            {
                picture.Texture.CopyTo(samples);
                DrawSolids(solids[i].Things);
                picture.Texture.CopyFrom(samples, withDepth: true);
            }
        picture.Texture.DrawInto();
    }

    /// <summary>Draws a part of a canvas into a texture.</summary>
    internal void DrawInto(RenderTexture texture, QuadBatcher quads, in Matrix4x4 projection)
    {
        texture.DrawInto();
        Clear(Color.Clear);
        BeginView(projection, mirrored: true);
        Rlgl.DisableDepthTest();
        quads.Draw(this, Matrix4x4.Identity);
        EndView();
    }

    /// <summary>Draws all objects that never move, to be cached.</summary>
    internal void Draw(StillPicture still, Camera camera)
    {
        DrawShadows(still.Things);
        LookThrough(camera);
        for (var part = 0; samples.Begin(part, still.Texture.Area, screen.Width, screen.Height); part++)
        {
            Clear(camera.BottomColor);
            DrawSolids(still.Things.Opaque);
            DrawRest(still.Things, camera);
            still.Texture.CopyFrom(samples, withDepth: true);
        }
        EndView();
    }

    internal static void Clear(Color color, bool keepsColors = false)
    {
        if (keepsColors)
            Rlgl.ColorMask(false, false, false, false);
        Color32 filled = new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Rlgl.ClearColor(filled.R, filled.G, filled.B, filled.A);
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>The camera whose picture has not been updated for the longest time.</summary>
    Camera? NextLive()
    {
        Camera? next = null;
        foreach (var camera in stage.Cameras)
            if (camera.Target is { IsLive: true, IsDisposed: false } picture
                && (next is null || picture.DrawnIn < next.Target!.DrawnIn))
                next = camera;
        return next;
    }

    /// <summary>
    /// The cached picture of all objects that never move. Null if the camera is moving, or if there are no such
    /// objects.
    /// </summary>
    StillPicture? StillFor(Camera camera)
    {
        if (camera is not { Target: null, Background: Background.Color } || camera == flatCamera)
            return null;
        camera.Still ??= new StillPicture(screen);
        return camera.Still.IsGood(this, camera, stage.Renderers) ? camera.Still : null;
    }

    void LookThrough(Camera camera)
    {
        eye = camera.Object.Position;
        pixel = 2 / ((camera.Target?.Height ?? screen.Height) * camera.Projection.M22);
        // Textures from files start with the top row, and textures of cameras with the bottom row.
        BeginView(camera.View * camera.Projection, mirrored: camera.Target is not null);
    }

    void DrawShadows(VisibleSet things)
    {
        if (lighting.ShadowRadius > 0)
            shadows.Draw(this, things, lighting);
    }

    /// <summary>Draws the shadows of moving objects onto ground that is already in the picture.</summary>
    void DrawShadowsOn(VisibleSet ground)
    {
        if (lighting.ShadowRadius <= 0)
            return;
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Multiplied);
        Rlgl.SetCullFace(CullCounterClockwise);
        foreach (var (_, renderer) in ground.Opaque)
            if (renderer.Material!.Shadow == Shadow.Receive)
                DrawPlain(renderer, Shader.ShadowOnly, "RECEIVES_SHADOW", "RECEIVES_SHADOW SKINNED", coarse: false);
    }

    void DrawSolids(List<(float, MeshRenderer)> things)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        foreach (var (_, renderer) in things)
            Draw(renderer);
        DrawOutlines(things);
    }

    /// <summary>Transparent objects do not write depths, so they are drawn in a fixed order.</summary>
    void DrawRest(VisibleSet things, Camera? withBackdrop)
    {
        Rlgl.DisableDepthMask();
        if (withBackdrop is not null)
            DrawBackdrop(withBackdrop);
        foreach (var (_, renderer) in things.Transparent)
            renderer.Draw(this);
        Rlgl.EnableDepthMask();
    }

    /// <summary>Sets the projection for the next objects. A mirrored view is upside down.</summary>
    internal void BeginView(in Matrix4x4 projection, bool mirrored)
    {
        (viewProjection, this.mirrored) = (mirrored ? projection * UpsideDown : projection, mirrored);
        view++;
    }

    void BeginOverlay()
    {
        BeginView(Matrix4x4.CreateScale(2f / screen.Width, 2f / screen.Height, 0) * Matrix4x4.CreateTranslation(-1,
            -1, 0), mirrored: false);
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
        // If both colours are equal, the background has already been filled.
        if (camera.TopColor == camera.BottomColor)
            return;
        if (backdropColors != (camera.TopColor, camera.BottomColor))
        {
            backdropColors = (camera.TopColor, camera.BottomColor);
            for (var i = 0; i < 4; i++)
            {
                var vertex = backdrop.Vertices[i];
                vertex.Color = i is 1 or 2 ? camera.TopColor : camera.BottomColor;
                backdrop.Vertices[i] = vertex;
            }
            backdrop.Changed();
        }
        DrawFlat(backdropMaterial);
    }

    /// <summary>Fills the view behind all objects that have a depth.</summary>
    internal void DrawFlat(Material material, float depth = 1)
    {
        var seen = viewProjection;
        BeginView(Matrix4x4.Identity, mirrored);
        Draw(backdrop, material, Matrix4x4.CreateScale(1, 1, depth));
        viewProjection = seen;
        view++;
    }

    void DrawOutlines(List<(float, MeshRenderer)> things)
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(mirrored ? CullCounterClockwise : CullClockwise);
        foreach (var (_, renderer) in things)
        {
            if (renderer.Material!.Outline <= 0)
                continue;
            DrawPlain(renderer, Shader.Outline, "OUTLINE", "OUTLINE SKINNED", coarse: false);
            if (renderer.Glow is { } glow)
                DrawPlain(renderer, Shader.Outline, "OUTLINE GLOW", "OUTLINE GLOW SKINNED", coarse: false, glow);
        }
    }
}
