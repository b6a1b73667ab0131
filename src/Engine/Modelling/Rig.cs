namespace Korvu.Engine.Modelling;

/// <summary>The bones of a model with their neutral positions. In the neutral pose no bone is rotated.</summary>
public sealed class Rig
{
    readonly Dictionary<string, (string? Parent, Vector3 Position)> bones = [];

    public IReadOnlyCollection<string> BoneNames => bones.Keys;

    /// <summary>The neutral position of a bone.</summary>
    public Vector3 this[string bone] => bones[bone].Position;

    /// <summary>The transformation from model coordinates to the coordinates of a bone in its neutral pose.</summary>
    public Matrix4x4 BindPose(string bone) => Matrix4x4.CreateTranslation(-this[bone]);

    /// <summary>Adds a bone. Its parent must exist already.</summary>
    public Rig Add(string bone, string? parent, Vector3 position)
    {
        if (parent is not null && !bones.ContainsKey(parent))
            throw new ArgumentException($"The bone '{bone}' comes before its parent '{parent}'.", nameof(parent));
        bones.Add(bone, (parent, position));
        return this;
    }

    /// <summary>
    /// Adds a left and a right bone, with the prefixes "Left" and "Right". The position is that of the right bone,
    /// where x is positive. If the parent is a pair as well, each bone belongs to the parent on its side.
    /// </summary>
    public Rig AddPair(string bone, string parent, Vector3 position)
    {
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("Right", position.X), ("Left", -position.X)])
            Add(side + bone, bones.ContainsKey(side + parent) ? side + parent : parent, position with { X = x });
        return this;
    }

    /// <summary>Adds scene objects for all bones to the given root. Returns the object of the first bone.</summary>
    public SceneObject CreateBones(SceneObject root)
    {
        var created = new Dictionary<string, SceneObject>();
        foreach (var (name, (parent, position)) in bones)
            created[name] = new SceneObject(name, parent is null ? root : created[parent])
            {
                LocalPosition = parent is null ? position : position - bones[parent].Position,
            };
        return created.Values.First();
    }
}
