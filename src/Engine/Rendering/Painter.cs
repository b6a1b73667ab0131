using Korvu.Engine.Canvases;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>Draws a stage on the graphics card: first what each camera sees, then what lies flat over it.</summary>
public sealed class Painter
{
    const int CullClockwise = 1, CullCounterClockwise = 0;
    const int ShadowSize = 256;

    static readonly Comparison<(float Key, MeshRenderer Renderer)> ByKey = static (a, b) => a.Key.CompareTo(b.Key);
    static readonly Comparison<(float Key, Renderer Renderer)> ByOrder = static (a, b) =>
        a.Renderer.Order != b.Renderer.Order ? a.Renderer.Order.CompareTo(b.Renderer.Order)
        : a.Key != b.Key ? b.Key.CompareTo(a.Key)
        : a.Renderer.Turn.CompareTo(b.Renderer.Turn);

    readonly Stage stage;
    readonly CanvasSet canvases;
    readonly Screen screen;
    readonly GameClock clock;
    readonly List<(float Key, MeshRenderer Renderer)> opaque = [];
    readonly List<(float Key, Renderer Renderer)> transparent = [];
    readonly Texture white = new("White", 1, 1) { Mipmaps = false };
    readonly RenderTexture shadows = new("Shadows", ShadowSize, ShadowSize) { Mipmaps = false };
    readonly Mesh backdrop = new("Backdrop");
    readonly Material backdropMaterial = new("Backdrop", Shader.Unlit), softMaterial = new("Soft Shadows", Shader.Soft);
    (Color Top, Color Bottom) backdropColors;

    readonly Dictionary<(int Width, int Height), SampleBuffer> buffers = [];
    SampleBuffer? screenBuffer, shadowBuffer;
    int view;
    Matrix4x4 viewProjection, shadowProjection = Matrix4x4.Identity;
    Vector3 eye;
    Lighting lighting = new();
    float pixel;
    bool mirrored, screenIsFresh;

    internal Painter(World world)
    {
        (stage, canvases, screen, clock) = (world.Stage, world.Canvases, world.Screen, world.Clock);
        white.SetPixels([255, 255, 255, 255]);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, 1), (1, -1)])
            backdrop.AddVertex(new Vertex(new Vector3(x, y, 0), uv: new Vector2(x + 1, y + 1) / 2));
        backdrop.AddTriangle(0, 1, 2);
        backdrop.AddTriangle(0, 2, 3);
    }

    /// <summary>Draws a mesh now. In an overlay the mesh is in pixels from the lower left corner, and what comes later covers what came before.</summary>
    public void Draw(Mesh mesh, Material material, in Matrix4x4 pose) => Draw(mesh, material, material.Program(skinned: false), pose, []);

    /// <summary>Draws only within this rectangle of the screen until the next call; null for everywhere.</summary>
    public void Clip((float Left, float Bottom, float Width, float Height)? area)
    {
        if (area is not { } clip)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)MathF.Floor(clip.Left), (int)MathF.Floor(clip.Bottom), (int)MathF.Ceiling(MathF.Max(clip.Width, 0)), (int)MathF.Ceiling(MathF.Max(clip.Height, 0)));
    }

    internal void DrawFrame()
    {
        stage.Drawings++;
        canvases.Build();
        stage.Cameras.Sort(static (a, b) => (a.Target is null, a.Depth).CompareTo((b.Target is null, b.Depth)));
        if (screenBuffer?.Fits(screen.Width, screen.Height) != true)
        {
            screenBuffer?.Dispose();
            screenBuffer = new SampleBuffer(screen.Width, screen.Height);
        }
        screenIsFresh = false;
        for (var i = 0; i < stage.Cameras.Count; i++)
            Draw(stage.Cameras[i]);
        if (!screenIsFresh)
        {
            screenBuffer.Use();
            ClearBuffers(keepColors: false, Color.Black);
        }
        screenBuffer.CopyTo(0);
        BeginOverlay();
        stage.DrawOverlay(this);
        Clip(null);
        EndView();
    }

    internal void Draw(Camera camera)
    {
        Collect(camera);
        lighting = camera.Lighting;
        if (lighting.ShadowRadius > 0)
            DrawShadows();

        BeginView(camera);
        if (camera.Background == Background.Color)
            DrawBackdrop(camera);
        Rlgl.EnableDepthTest();
        SetBlend(Blend.Opaque);
        foreach (var (_, renderer) in opaque)
            Draw(renderer);
        DrawOutlines();
        // What is transparent covers but does not hide: the order decides, not the depth.
        Rlgl.DisableDepthMask();
        foreach (var (_, renderer) in transparent)
            renderer.Draw(this);
        Rlgl.EnableDepthMask();
        camera.Target?.CopyFrom(BufferFor(camera.Target));
        EndView();
    }

    /// <summary>Finds what the camera sees: the near things first, since they spare the card what lies behind them.</summary>
    void Collect(Camera camera)
    {
        opaque.Clear();
        transparent.Clear();
        var look = camera.View;
        var projection = camera.Projection;
        var slopeX = camera.Orthographic ? 0 : 1 / projection.M11;
        var slopeY = camera.Orthographic ? 0 : 1 / projection.M22;
        foreach (var renderer in stage.Renderers)
        {
            if (!renderer.IsFor(camera))
                continue;
            var (center, radius) = renderer.WorldBounds;
            var seen = Vector3.Transform(center, look);
            if (seen.Z + radius < camera.Near || seen.Z - radius > camera.Far || Beside(seen.X, slopeX, projection.M11) || Beside(seen.Y, slopeY, projection.M22))
                continue;
            if (renderer is MeshRenderer { Material.Blend: Blend.Opaque } solid)
                opaque.Add((seen.Z, solid));
            else
                transparent.Add((seen.Z, renderer));

            bool Beside(float across, float slope, float scale) => camera.Orthographic
                ? MathF.Abs(across) - radius > 1 / scale
                : MathF.Abs(across) - radius * MathF.Sqrt(1 + slope * slope) > seen.Z * slope;
        }
        opaque.Sort(ByKey);
        transparent.Sort(ByOrder);
    }

    void BeginView(Camera camera)
    {
        viewProjection = camera.View * camera.Projection;
        eye = camera.Object.Position;
        mirrored = camera.Target is not null;
        // Pictures begin with their top row, the card's own textures with the lowest one.
        if (mirrored)
            viewProjection *= Matrix4x4.CreateScale(1, -1, 1);
        (camera.Target is null ? screenBuffer! : BufferFor(camera.Target)).Use();
        pixel = 2 / ((camera.Target?.Height ?? screen.Height) * camera.Projection.M22);
        view++;
        Rlgl.EnableDepthMask();
        ClearBuffers(keepColors: camera is { Background: Background.Earlier, Target: null } && screenIsFresh, camera.BottomColor);
        screenIsFresh |= camera.Target is null;
    }

    /// <summary>Textures of one size share it: each copies its picture as soon as it is done.</summary>
    SampleBuffer BufferFor(Texture texture)
    {
        var size = (texture.Width, texture.Height);
        if (!buffers.TryGetValue(size, out var buffer))
            buffers[size] = buffer = new SampleBuffer(texture.Width, texture.Height);
        return buffer;
    }

    static void ClearBuffers(bool keepColors, Color color)
    {
        if (keepColors)
            Rlgl.ColorMask(false, false, false, false);
        Color32 filled = new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Rlgl.ClearColor(filled.R, filled.G, filled.B, filled.A);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    void BeginOverlay()
    {
        viewProjection = Matrix4x4.CreateScale(2f / screen.Width, 2f / screen.Height, 0) * Matrix4x4.CreateTranslation(-1, -1, 0);
        mirrored = false;
        view++;
        Rlgl.Viewport(0, 0, screen.Width, screen.Height);
        Rlgl.DisableDepthTest();
    }

    /// <summary>Leaves the card as the window's own layer expects it.</summary>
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
        // A single colour has been filled in already.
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

    /// <summary>Covers the whole view.</summary>
    void DrawFlat(Material material)
    {
        var seen = viewProjection;
        viewProjection = mirrored ? Matrix4x4.CreateScale(1, -1, 1) : Matrix4x4.Identity;
        view++;
        Rlgl.DisableDepthTest();
        Draw(backdrop, material, Matrix4x4.Identity);
        viewProjection = seen;
        view++;
    }

    /// <summary>Draws what casts shadows as flat white shapes, as the light sees them; the ground looks up whether it lies under one.</summary>
    void DrawShadows()
    {
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(lighting.TowardsLight.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX, lighting.TowardsLight));
        var up = Vector3.Cross(lighting.TowardsLight, side);
        var (x, y) = (side / lighting.ShadowRadius, up / lighting.ShadowRadius);
        var center = lighting.ShadowCenter;
        shadowProjection = new Matrix4x4(
            x.X, y.X, 0, 0,
            x.Y, y.Y, 0, 0,
            x.Z, y.Z, 0, 0,
            -Vector3.Dot(x, center), -Vector3.Dot(y, center), 0, 1);
        viewProjection = shadowProjection;
        mirrored = false;
        view++;
        shadowBuffer ??= new SampleBuffer(ShadowSize, ShadowSize, samples: 0);
        shadowBuffer.Use();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        foreach (var (_, renderer) in opaque)
        {
            if (renderer.Material!.Shadow != Shadow.Cast)
                continue;
            var program = Shader.Silhouette.Program(renderer.BoneRows.IsEmpty ? "" : "SKINNED");
            Begin(program);
            program.Set("_OpacityPercent", 1f);
            Place(program, renderer.Object.WorldMatrix, renderer.BoneRows);
            renderer.Mesh!.DrawCoarse();
        }
        shadows.CopyFrom(shadowBuffer);

        shadowBuffer.Use();
        softMaterial.MainTexture = shadows;
        DrawFlat(softMaterial);
        shadows.CopyFrom(shadowBuffer);
    }

    void DrawOutlines()
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(mirrored ? CullCounterClockwise : CullClockwise);
        foreach (var (_, renderer) in opaque)
        {
            var material = renderer.Material!;
            if (material.Outline <= 0)
                continue;
            var program = Shader.Outline.Program(renderer.BoneRows.IsEmpty ? "OUTLINE" : "OUTLINE SKINNED");
            Begin(program);
            program.Set("_OpacityPercent", 1f);
            program.Set("_OutlineColor", (Vector4)material.OutlineColor);
            program.Set("_OutlineWidth", material.Outline);
            Place(program, renderer.Object.WorldMatrix, renderer.BoneRows);
            renderer.Mesh!.Draw();
        }
    }

    internal void Draw(MeshRenderer renderer)
    {
        var bones = renderer.BoneRows;
        var material = renderer.Material!;
        Draw(renderer.Mesh!, material, material.Program(!bones.IsEmpty), renderer.Object.WorldMatrix, bones);
    }

    void Draw(Mesh mesh, Material material, ShaderProgram program, in Matrix4x4 pose, ReadOnlySpan<Vector4> bones)
    {
        SetBlend(material.Blend);
        if (material.TwoSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(mirrored ? CullClockwise : CullCounterClockwise);
        Begin(program);
        material.Apply(program, white.Use());
        Place(program, pose, bones);
        mesh.Draw();
    }

    /// <summary>Hands over what is the same for all surfaces of a view.</summary>
    void Begin(ShaderProgram program)
    {
        program.Use();
        if (program.View == view)
            return;
        program.View = view;
        program.Set("_ViewProjection", viewProjection);
        program.Set("_ShadowProjection", shadowProjection);
        program.Set("_Eye", eye);
        program.Set("_TowardsLight", lighting.TowardsLight);
        program.Set("_ShadeColor", Rgb(lighting.Shade));
        program.Set("_RimColor", Rgb(lighting.Rim));
        program.Set("_ShadowColor", lighting.ShadowRadius > 0 ? Rgb(lighting.ShadowColor) : Vector3.One);
        program.Set("_Time", (float)(clock.Now % 3600));
        program.Set("_OutlinePixel", pixel);
        Rlgl.ActiveTextureSlot(Material.WhiteSlot);
        Rlgl.EnableTexture(white.Use());
        program.SetSlot("_ShadowMap", Material.ShadowSlot);
        Rlgl.ActiveTextureSlot(Material.ShadowSlot);
        Rlgl.EnableTexture(lighting.ShadowRadius > 0 ? shadows.Use() : white.Use());

        static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
    }

    static void Place(ShaderProgram program, in Matrix4x4 pose, ReadOnlySpan<Vector4> bones)
    {
        if (bones.IsEmpty)
            ShaderProgram.Set(program.World, pose);
        else
            program.SetBones(bones);
    }

    static void SetBlend(Blend blend)
    {
        if (blend == Blend.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(blend == Blend.Additive ? BlendMode.AddColors : BlendMode.AlphaPremultiply);
    }
}
