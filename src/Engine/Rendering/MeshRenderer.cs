namespace Korvu.Engine.Rendering;

/// <summary>Draws a mesh at the position of its object.</summary>
public class MeshRenderer : Renderer
{
    /// <summary>The glow is this many times as wide as the outline.</summary>
    internal const float GlowWidthFactor = 4.5f;

    public Mesh? Mesh { get; set; }

    public Material? Material { get; set; }

    /// <summary>The colour of a glow around the outline. Materials without an outline cannot glow.</summary>
    public Color? Glow { get; set; }

    /// <summary>
    /// Whether the object never moves or changes. All static objects are drawn into one picture, which is reused until
    /// the camera moves. Transparent static objects must be behind all moving objects.
    /// </summary>
    public bool IsStatic { get; set; }

    /// <summary>Increases with each visible change.</summary>
    internal virtual int ChangeCount => Object.MoveCount + Material!.Version + Mesh!.Version;

    /// <summary>The mesh, or a simpler version of it if the object is small in the current camera's view.</summary>
    internal Mesh ShownMesh { get; private set; } = null!;

    /// <summary>The object's scale in the world, along its x axis.</summary>
    internal float Scale =>
        new Vector3(Object.WorldMatrix.M11, Object.WorldMatrix.M12, Object.WorldMatrix.M13).Length();

    internal void ChooseDetail(float pixelsPerUnit)
    {
        ShownMesh = Mesh!;
        foreach (var minResolution in (ReadOnlySpan<float>)[120, 70])
            if (pixelsPerUnit * Scale < minResolution && ShownMesh.LowDetailMesh is { } simpler)
                ShownMesh = simpler;
    }

    internal sealed override bool IsVisibleTo(Camera camera) =>
        Mesh is not null && Material is not null && base.IsVisibleTo(camera);

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            Mesh!.Prepare();
            var pose = Object.WorldMatrix;
            var (x, y, z) = (LengthSquared(pose.M11, pose.M12, pose.M13), LengthSquared(pose.M21, pose.M22, pose.M23),
                LengthSquared(pose.M31, pose.M32, pose.M33));
            var maxScale = MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
            return (Vector3.Transform(Mesh.Bounds.Center, pose), Mesh.Bounds.Radius * maxScale);

            static float LengthSquared(float x, float y, float z) => x * x + y * y + z * z;
        }
    }

    /// <summary>Three rows of each bone's matrix, for the shader. Empty for a rigid mesh.</summary>
    internal virtual ReadOnlySpan<Vector4> BoneMatrixRows => [];

    internal override void AddTo(ref ScreenBounds bounds)
    {
        var (center, radius) = WorldBounds;
        bounds.Add(center, radius + OutlineReach);
    }

    /// <summary>How far the outline and the glow extend beyond the shape.</summary>
    private protected float OutlineReach => Material!.OutlineWidth * Scale * (Glow is null ? 1 : GlowWidthFactor);

    internal sealed override void Draw(Painter painter) => painter.Draw(this);
}
