/*
 * Places a mesh with a material in the scene at the position of its object. It supplies what
 * drawing needs to know beforehand: whether the camera may see the object, how much space it takes
 * up and which level of detail suffices. ChooseMeshToDraw must run before MeshToDraw is read. Most
 * members require both Mesh and Material, which MayBeSeenBy checks.
 */
namespace Korvu.Engine.Rendering;

public class MeshRenderer : Renderer
{
    internal const float GlowToOutlineWidthRatio = 4.5f;

    public Mesh? Mesh { get; set; }

    public Material? Material { get; set; }

    /// <summary>Has no effect if the material has no outline.</summary>
    public Color? GlowColor { get; set; }

    /// <summary>
    /// Static objects are drawn again only when one of them or the camera changes. Transparent static objects must be
    /// behind all objects that are not static.
    /// </summary>
    public bool IsStatic { get; set; }

    /// <summary>
    /// A sum of counters, so movement, a changed uniform or a changed mesh shows up in one number.
    /// </summary>
    internal virtual int ChangeCount => Object.MoveCount + Material!.Version + Mesh!.Version;

    internal Mesh MeshToDraw { get; private set; } = null!;

    /// <summary>
    /// Measured along the object's x axis alone, so it describes the whole object if the scale is
    /// uniform.
    /// </summary>
    internal float Scale =>
        new Vector3(Object.WorldMatrix.M11, Object.WorldMatrix.M12, Object.WorldMatrix.M13).Length();

    internal void ChooseMeshToDraw(float pixelsPerWorldUnit)
    {
        MeshToDraw = Mesh!;
        var pixelsPerMeshUnit = pixelsPerWorldUnit * Scale;
        // Each limit allows one step down: at 100 pixels per unit the first simpler mesh is used,
        // at 50 also the simpler mesh of that one, if it exists.
        foreach (var maxPixelsPerMeshUnit in (ReadOnlySpan<float>)[120, 70])
            if (pixelsPerMeshUnit < maxPixelsPerMeshUnit && MeshToDraw.LowDetailMesh is { } simplerMesh)
                MeshToDraw = simplerMesh;
    }

    internal sealed override bool MayBeSeenBy(Camera camera) =>
        Mesh is not null && Material is not null && base.MayBeSeenBy(camera);

    internal override (Vector3 Center, float Radius) WorldBoundingSphere
    {
        get
        {
            Mesh!.Prepare();
            var matrix = Object.WorldMatrix;
            var squaredScaleX = GetSquaredLength(matrix.M11, matrix.M12, matrix.M13);
            var squaredScaleY = GetSquaredLength(matrix.M21, matrix.M22, matrix.M23);
            var squaredScaleZ = GetSquaredLength(matrix.M31, matrix.M32, matrix.M33);
            // The largest scale keeps an unevenly scaled mesh inside the sphere: scales of 1, 2
            // and 3 turn a radius of 0.5 into 1.5.
            var maxScale = MathF.Sqrt(MathF.Max(squaredScaleX, MathF.Max(squaredScaleY, squaredScaleZ)));
            return (Vector3.Transform(Mesh.Bounds.Center, matrix), Mesh.Bounds.Radius * maxScale);

            static float GetSquaredLength(float x, float y, float z) => x * x + y * y + z * z;
        }
    }

    /// <summary>Each bone has three rows.</summary>
    internal virtual ReadOnlySpan<Vector4> BoneMatrixRows => [];

    internal override void AddBoundsTo(ref ScreenBounds bounds)
    {
        var (center, radius) = WorldBoundingSphere;
        bounds.AddSphere(center, radius + OutlineOrGlowWidth);
    }

    /// <summary>
    /// An outline of 0.02 at scale 2 needs 0.04, or 0.18 with a glow.
    /// </summary>
    private protected float OutlineOrGlowWidth =>
        Material!.OutlineWidth * Scale * (GlowColor is null ? 1 : GlowToOutlineWidthRatio);

    internal sealed override void Draw(Painter painter) => painter.Draw(this);
}
