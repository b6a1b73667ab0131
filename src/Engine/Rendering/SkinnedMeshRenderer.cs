namespace Korvu.Engine.Rendering;

/// <summary>Draws a mesh that moves with the bones of a skeleton.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    /// <summary>A shader can use this many bones on every graphics card.</summary>
    public const int MaxBones = 64;

    SceneObject?[] bones = [];
    Vector4[] boneMatrixRows = [];
    int lastUpdateFrame = -1;
    Skeleton? skeleton;
    string[]? boundBoneNames;

    /// <summary>In every pose, the shape stays within this distance of the root bone along each axis.</summary>
    public float BoundsExtent { get; set; } = 1.75f;

    /// <summary>The object for each bone of the mesh, or null if the skeleton does not have the bone.</summary>
    public IReadOnlyList<SceneObject?> Bones => bones;

    public SceneObject? RootBone { get; private set; }

    internal override int ChangeCount
    {
        get
        {
            var changes = base.ChangeCount;
            foreach (var bone in bones)
                changes += bone?.MoveCount ?? 0;
            return changes;
        }
    }

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            var root = RootBone.NullIfDestroyed() ?? Object;
            var pose = root.WorldMatrix;
            return (pose.Translation, BoundsExtent * 1.7321f * new Vector3(pose.M11, pose.M12, pose.M13).Length());
        }
    }

    internal override void AddTo(ref ScreenBounds bounds)
    {
        if (BoneMatrixRows.IsEmpty)
        {
            base.AddTo(ref bounds);
            return;
        }
        ShownMesh.Prepare();
        for (var i = 0; i < bones.Length; i++)
        {
            var radius = ShownMesh.BoneRadii[i];
            if (radius <= 0 || bones[i] is not { } bone)
                continue;
            var pose = bone.WorldMatrix;
            var scale = new Vector3(pose.M11, pose.M12, pose.M13).Length();
            bounds.Add(bone.Position, radius * scale + OutlineReach);
        }
    }

    internal override ReadOnlySpan<Vector4> BoneMatrixRows
    {
        get
        {
            // The mesh may have been replaced by one with other bones.
            if (skeleton is not null && Mesh is { Bones: var names } && names != boundBoneNames)
                Bind(skeleton);
            if (lastUpdateFrame != World.Stage.FrameNumber)
                UpdateBoneMatrixRows();
            return boneMatrixRows;
        }
    }

    /// <summary>Connects the mesh to the bones with the same names.</summary>
    public void Bind(Skeleton skeleton)
    {
        var names = Mesh?.Bones ?? throw new InvalidOperationException($"'{Object.Name}' has no mesh to bind.");
        if (names.Length is 0 or > MaxBones || names.Length != Mesh.BindPoses.Length)
            throw new InvalidOperationException(
                $"The mesh '{Mesh.Name}' needs 1 to {MaxBones} bones with a pose each.");
        (this.skeleton, boundBoneNames, RootBone) = (skeleton, names, skeleton.Root);
        bones = Array.ConvertAll(names, name => skeleton[name]);
        boneMatrixRows = new Vector4[names.Length * 3];
        lastUpdateFrame = -1;
    }

    void UpdateBoneMatrixRows()
    {
        lastUpdateFrame = World.Stage.FrameNumber;
        for (var i = 0; i < bones.Length; i++)
        {
            // If the skeleton lacks a bone, the bone's vertices only move with the object of the renderer.
            var m = bones[i].IsAlive() ? Mesh!.BindPoses[i] * bones[i]!.WorldMatrix : Object.WorldMatrix;
            boneMatrixRows[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            boneMatrixRows[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            boneMatrixRows[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
    }
}
