namespace Korvu.Utilities;

/// <summary>
/// Makes its object known under an id. The first with an id has it; when any with the id goes, the id is free again.
/// Idle: the game finds its objects by reference or type.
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
        if (guidLookup.GetValueOrDefault(_guid).OrNone() is { } found)
            return found;
        QVLog.Warning("Unable to find gameobject with GUID: " + _guid);
        return null;
    }

    protected override void OnCreate() => guidLookup.TryAdd(guid, Object);

    protected override void OnDestroy() => guidLookup.Remove(guid);
}

/// <summary>The field holds the id of a <see cref="GUIDTag"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GUIDTagPropertyAttribute : Attribute;
