namespace Korvu.Engine.Rendering;

/// <summary>Shows a mesh at the place of its object, to the cameras that see its layer.</summary>
public class MeshRenderer : Renderer
{
    /// <summary>In widths of the ink.</summary>
    internal const float GlowWidth = 4.5f;

    public Mesh? Mesh { get; set; }

    public Material? Material { get; set; }

    /// <summary>
    /// The colour of a light around the shape, outside its ink. What has no outline has no light either.
    /// </summary>
    public Color? Glow { get; set; }

    /// <summary>
    /// Whether it never moves or changes. A camera that stands still draws such things once, in the best quality, and
    /// then only what lives before, behind and between them. A transparent one must lie behind all that lives.
    /// </summary>
    public bool IsStill { get; set; }

    /// <summary>Grows with every change that can be seen.</summary>
    internal virtual int Changes => Object.MoveCount + Material!.Version + Mesh!.Version;

    /// <summary>What the camera that draws just now sees of the mesh.</summary>
    internal Mesh Shown { get; private set; } = null!;

    /// <summary>How much larger it stands in the world than it was modelled.</summary>
    internal float Scale =>
        new Vector3(Object.WorldMatrix.M11, Object.WorldMatrix.M12, Object.WorldMatrix.M13).Length();

    internal void ChooseDetail(float pixelsPerUnit)
    {
        Shown = Mesh!;
        foreach (var enough in (ReadOnlySpan<float>)[120, 70])
            if (pixelsPerUnit * Scale < enough && Shown.Distant is { } distant)
                Shown = distant;
    }

    internal sealed override bool IsFor(Camera camera) =>
        Mesh is not null && Material is not null && base.IsFor(camera);

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            Mesh!.Prepare();
            var pose = Object.WorldMatrix;
            var stretch =
                MathF.Sqrt(MathF.Max(Row(pose.M11, pose.M12, pose.M13),
                    MathF.Max(Row(pose.M21, pose.M22, pose.M23), Row(pose.M31, pose.M32, pose.M33))));
            return (Vector3.Transform(Mesh.Bounds.Center, pose), Mesh.Bounds.Radius * stretch);

            static float Row(float x, float y, float z) => x * x + y * y + z * z;
        }
    }

    internal virtual ReadOnlySpan<Vector4> BoneRows => [];

    internal override void Enclose(ref ScreenFrame frame)
    {
        var (center, radius) = WorldBounds;
        frame.Add(center, radius + Rim);
    }

    /// <summary>How far ink and light reach beyond the shape.</summary>
    private protected float Rim => Material!.Outline * Scale * (Glow is null ? 1 : GlowWidth);

    internal sealed override void Draw(Painter painter) => painter.Draw(this);
}
