namespace Korvu.Engine.Modelling;

/// <summary>
/// The bones of a model in its neutral pose, in which no bone is rotated. All positions are relative to the model, not
/// to the parent bone.
/// </summary>
public sealed class Rig
{
    readonly Dictionary<string, (string? Parent, Vector3 Position)> bones = [];

    public IReadOnlyCollection<string> BoneNames => bones.Keys;

    public Vector3 this[string boneName] => bones[boneName].Position;

    public Matrix4x4 GetBindPose(string boneName) => Matrix4x4.CreateTranslation(-this[boneName]);

    /// <summary>The parent must be added first.</summary>
    public Rig Add(string boneName, string? parentName, Vector3 position)
    {
        if (parentName is not null && !bones.ContainsKey(parentName))
            throw new ArgumentException($"The bone '{boneName}' comes before its parent '{parentName}'.",
                nameof(parentName));
        bones.Add(boneName, (parentName, position));
        return this;
    }

    public Rig AddPair(string nameWithoutSide, string parentName, Vector3 rightPosition)
    {
        foreach (var (side, x) in
            (ReadOnlySpan<(string, float)>)[("Right", rightPosition.X), ("Left", -rightPosition.X)])
            Add(side + nameWithoutSide, bones.ContainsKey(side + parentName) ? side + parentName : parentName,
                rightPosition with { X = x });
        return this;
    }

    /// <summary>Returns the object of the first bone.</summary>
    public SceneObject CreateBones(SceneObject model)
    {
        var boneObjects = new Dictionary<string, SceneObject>();
        foreach (var (name, (parent, position)) in bones)
            boneObjects[name] = new SceneObject(name, parent is null ? model : boneObjects[parent])
            {
                LocalPosition = parent is null ? position : position - bones[parent].Position,
            };
        return boneObjects.Values.First();
    }
}
