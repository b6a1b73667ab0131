namespace Korvu.Utilities;

/// <summary>
/// Registers its object under an id. If several objects have the same id, only the first one is found. Currently
/// unused: the game finds its objects by reference or by type.
/// </summary>
public sealed class GUIDTag : Component
{
    static readonly Dictionary<string, SceneObject> guidLookup = [];

    public string guid = "";

    public string GUID => guid;

    public static SceneObject? Find(string? _guid)
    {
        if (string.IsNullOrEmpty(_guid))
            return null;
        if (guidLookup.GetValueOrDefault(_guid).OrNull() is { } found)
            return found;
        QVLog.Warning("Unable to find gameobject with GUID: " + _guid);
        return null;
    }

    protected override void OnCreate() => guidLookup.TryAdd(guid, Object);

    protected override void OnDestroy() => guidLookup.Remove(guid);
}

/// <summary>Marks a field that contains the id of a <see cref="GUIDTag"/>. Currently unused, like the tag.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GUIDTagPropertyAttribute : Attribute;
