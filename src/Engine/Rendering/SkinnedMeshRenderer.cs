/*
 * Computes the bone matrices that deform a mesh on the graphics card, and the bounds of the
 * deformed shape. Bind connects the bone names of the mesh with the objects of a skeleton. After
 * that, reading BoneMatrixRows binds again if the mesh has changed and recomputes the matrices at
 * most once per frame, so bones that move after the first read only show in the next frame.
 */
namespace Korvu.Engine.Rendering;

/// <summary>Draws a mesh that moves with the bones of a skeleton.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    /// <summary>Some graphics cards do not support more bones.</summary>
    public const int MaxBones = 64;

    SceneObject?[] bones = [];
    Vector4[] boneMatrixRows = [];
    int lastUpdateFrame = -1;
    Skeleton? skeleton;
    /// <summary>
    /// Compared by reference, to notice that another mesh has been assigned since the last Bind.
    /// </summary>
    string[]? boneNamesWhenBound;

    /// <summary>In every pose, the shape stays within this distance of the root bone along each axis.</summary>
    public float BoundsExtent { get; set; } = 1.75f;

    /// <summary>In the order of the bones in the mesh. Bones that the skeleton does not have are null.</summary>
    public IReadOnlyList<SceneObject?> Bones => bones;

    public SceneObject? RootBone { get; private set; }

    internal override int ChangeCount
    {
        get
        {
            // Adds up the moves of all bones, so a pose change counts as a change even if the
            // object itself stands still.
            var changeCount = base.ChangeCount;
            foreach (var bone in bones)
                changeCount += bone?.MoveCount ?? 0;
            return changeCount;
        }
    }

    internal override (Vector3 Center, float Radius) WorldBoundingSphere
    {
        get
        {
            var root = RootBone.NullIfDestroyed() ?? Object;
            var matrix = root.WorldMatrix;
            // The length of the first matrix row is the scale along X, which stands for all axes,
            // so the bones should be scaled evenly.
            var scale = new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
            const float squareRootOfThree = 1.7321f;
            // The extent applies to each axis, so the sphere must reach the corner of a cube: 1.75
            // becomes about 3.03.
            var distanceToCorner = BoundsExtent * squareRootOfThree;
            return (matrix.Translation, distanceToCorner * scale);
        }
    }

    internal override void AddBoundsTo(ref ScreenBounds bounds)
    {
        // Reading the property also binds a changed mesh again, so the bones match the mesh in the
        // loop below. It is empty until Bind has succeeded.
        if (BoneMatrixRows.IsEmpty)
        {
            base.AddBoundsTo(ref bounds);
            return;
        }
        MeshToDraw.Prepare();
        for (var i = 0; i < bones.Length; i++)
        {
            var radius = MeshToDraw.BoneRadii[i];
            // Bones without a radius or without an object in the skeleton add nothing.
            if (radius <= 0 || bones[i] is not { } bone)
                continue;
            var matrix = bone.WorldMatrix;
            var scale = new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
            bounds.AddSphere(bone.Position, radius * scale + OutlineOrGlowWidth);
        }
    }

    internal override ReadOnlySpan<Vector4> BoneMatrixRows
    {
        get
        {
            if (skeleton is not null && Mesh is { BoneNames: var boneNames } && boneNames != boneNamesWhenBound)
                Bind(skeleton);
            if (lastUpdateFrame != World.Stage.FrameNumber)
                UpdateBoneMatrixRows();
            return boneMatrixRows;
        }
    }

    public void Bind(Skeleton skeleton)
    {
        var boneNames = Mesh?.BoneNames ?? throw new InvalidOperationException($"'{Object.Name}' has no mesh to bind.");
        // Each bone needs a bind pose with the same index, because the matrices are built from
        // both lists in parallel.
        if (boneNames.Length is 0 or > MaxBones || boneNames.Length != Mesh.BindPoses.Length)
            throw new InvalidOperationException(
                $"The mesh '{Mesh.Name}' needs 1 to {MaxBones} bones with a pose each.");
        (this.skeleton, boneNamesWhenBound, RootBone) = (skeleton, boneNames, skeleton.Root);
        bones = Array.ConvertAll(boneNames, name => skeleton[name]);
        boneMatrixRows = new Vector4[boneNames.Length * 3];
        // Forces new matrices even if this frame already had some, because the array has just been
        // replaced by an empty one.
        lastUpdateFrame = -1;
    }

    void UpdateBoneMatrixRows()
    {
        lastUpdateFrame = World.Stage.FrameNumber;
        for (var i = 0; i < bones.Length; i++)
        {
            // The bind pose takes a vertex from the mesh to the space of its bone, and the bone's
            // matrix takes it to the world. Without a living bone, the vertex follows the object
            // like a rigid mesh.
            var matrix = bones[i].IsAlive() ? Mesh!.BindPoses[i] * bones[i]!.WorldMatrix : Object.WorldMatrix;
            // The shader needs the transposed matrix, so each row contains a column of this matrix.
            boneMatrixRows[i * 3] = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
            // Three rows are enough, because the last column of such a matrix is always 0, 0, 0,
            // 1. The fourth number of each row is the translation.
            boneMatrixRows[i * 3 + 1] = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
            boneMatrixRows[i * 3 + 2] = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        }
    }
}
