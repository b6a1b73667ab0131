namespace Korvu.Engine.Modelling;

/// <summary>The bones of a model in its neutral pose, in which no bone is rotated.</summary>
public sealed class Rig
{
    readonly Dictionary<string, (string? Parent, Vector3 Position)> bones = [];

    public IReadOnlyCollection<string> BoneNames => bones.Keys;

    /// <summary>The neutral position of a bone.</summary>
    public Vector3 this[string bone] => bones[bone].Position;

    /// <summary>Converts model coordinates to coordinates relative to the bone.</summary>
    public Matrix4x4 BindPose(string bone) => Matrix4x4.CreateTranslation(-this[bone]);

    /// <summary>The parent must be added first.</summary>
    public Rig Add(string bone, string? parent, Vector3 position)
    {
        if (parent is not null && !bones.ContainsKey(parent))
            throw new ArgumentException($"The bone '{bone}' comes before its parent '{parent}'.",
                nameof(parent));
        bones.Add(bone, (parent, position));
        return this;
    }

    /// <summary>Adds a left and a right bone. The parent can be a single bone or a pair.</summary>
    public Rig AddPair(string bone, string parent, Vector3 position)
    {
        foreach (var (side, x) in
            (ReadOnlySpan<(string, float)>)[("Right", position.X), ("Left", -position.X)])
            Add(side + bone, bones.ContainsKey(side + parent) ? side + parent : parent,
                position with { X = x });
        return this;
    }

    /// <summary>Returns the object of the first bone.</summary>
    public SceneObject CreateBones(SceneObject root)
    {
        var boneObjects = new Dictionary<string, SceneObject>();
        foreach (var (name, (parent, position)) in bones)
            boneObjects[name] = new SceneObject(name, parent is null ? root : boneObjects[parent])
            {
                LocalPosition = parent is null ? position : position - bones[parent].Position,
            };
        return boneObjects.Values.First();
    }
}
