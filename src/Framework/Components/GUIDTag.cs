/*
 * Finds scene objects by a text identifier through a static dictionary, to which the tags add
 * entries in OnCreate and from which they remove them in OnDestroy.
 */
namespace Korvu.Utilities;

public sealed class GUIDTag : Component
{
    static readonly Dictionary<string, SceneObject> guidLookup = [];

    public string guid = "";

    public string GUID => guid;

    public static SceneObject? Find(string? _guid)
    {
        if (string.IsNullOrEmpty(_guid))
            return null;
        // An entry whose object has been destroyed counts as missing.
        if (guidLookup.GetValueOrDefault(_guid).NullIfDestroyed() is { } taggedObject)
            return taggedObject;
        QVLog.Warning("Unable to find gameobject with GUID: " + _guid);
        return null;
    }

    /// <summary>
    /// The guid must be set by now. If it is already taken, the first object keeps it.
    /// </summary>
    protected override void OnCreate() => guidLookup.TryAdd(guid, Object);

    protected override void OnDestroy() => guidLookup.Remove(guid);
}

/// <summary>Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GUIDTagPropertyAttribute : Attribute;
