namespace Korvu.Engine.Rendering;

/// <summary>Shows a mesh that follows the bones of a skeleton.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    /// <summary>As many as fit the registers that every graphics card has.</summary>
    public const int MaxBones = 64;

    SceneObject?[] bones = [];
    Vector4[] rows = [];
    int computedIn = -1;
    Skeleton? skeleton;
    string[]? boundNames;

    /// <summary>The half size of the ball around the root bone in which the shape stays, however it moves.</summary>
    public float Extent { get; set; } = 1.75f;

    /// <summary>
    /// For each bone of the mesh the object that moves it; a slot is empty where the skeleton has no bone of that name.
    /// </summary>
    public IReadOnlyList<SceneObject?> Bones => bones;

    public SceneObject? RootBone { get; private set; }

    internal override int Changes
    {
        get
        {
            var changes = base.Changes;
            foreach (var bone in bones)
                changes += bone?.MoveCount ?? 0;
            return changes;
        }
    }

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            var root = RootBone.OrNone() ?? Object;
            var pose = root.WorldMatrix;
            return (pose.Translation, Extent * 1.7321f * new Vector3(pose.M11, pose.M12, pose.M13).Length());
        }
    }

    internal override void Enclose(ref ScreenFrame frame)
    {
        if (BoneRows.IsEmpty)
        {
            base.Enclose(ref frame);
            return;
        }
        Shown.Prepare();
        for (var i = 0; i < bones.Length; i++)
            if (bones[i] is { } bone && Shown.Reaches[i] is > 0 and var reach)
                frame.Add(bone.Position, reach
                    * new Vector3(bone.WorldMatrix.M11, bone.WorldMatrix.M12, bone.WorldMatrix.M13).Length() + Rim);
    }

    internal override ReadOnlySpan<Vector4> BoneRows
    {
        get
        {
            // The mesh may have been changed for one with other bones.
            if (skeleton is not null && Mesh is { Bones: var names } && names != boundNames)
                Bind(skeleton);
            if (computedIn != World.Stage.Drawings)
                Compute();
            return rows;
        }
    }

    /// <summary>Ties the mesh to the bones of the same names.</summary>
    public void Bind(Skeleton skeleton)
    {
        var names = Mesh?.Bones ?? throw new InvalidOperationException($"'{Object.Name}' has no mesh to bind.");
        if (names.Length is 0 or > MaxBones || names.Length != Mesh.BindPoses.Length)
            throw new InvalidOperationException($"The mesh '{Mesh.Name}' needs 1 to {MaxBones} bones with a pose each.");
        (this.skeleton, boundNames, RootBone) = (skeleton, names, skeleton.Root);
        bones = Array.ConvertAll(names, name => skeleton[name]);
        rows = new Vector4[names.Length * 3];
        computedIn = -1;
    }

    void Compute()
    {
        computedIn = World.Stage.Drawings;
        for (var i = 0; i < bones.Length; i++)
        {
            // A vertex of an empty slot stays where the mesh itself stands.
            var m = bones[i].IsAlive() ? Mesh!.BindPoses[i] * bones[i]!.WorldMatrix : Object.WorldMatrix;
            rows[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            rows[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            rows[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
    }
}
