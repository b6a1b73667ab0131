/*
 * Pools scene objects: GetNew activates a stored object or a new copy of the template, and Release
 * deactivates an object and keeps it for reuse.
 */
namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public sealed class GameObjectRecycler(Template? _template, SceneObject? _parent)
{
    readonly Stack<SceneObject> storedGameObjects = new();
    readonly List<SceneObject> liveGameObjects = [];

    public bool IsValid => _template is not null && _parent.IsAlive();

    public SceneObject GetNew()
    {
        // A new copy starts inactive like a stored one, so the next line activates both.
        var item = storedGameObjects.TryPop(out var stored) ? stored : _template!.Instantiate(_parent, active: false);
        item.SetActive(true);
        liveGameObjects.Add(item);
        return item;
    }

    public void Release(SceneObject _gameObject)
    {
        _gameObject.SetActive(false);
        liveGameObjects.Remove(_gameObject);
        // Without this check, an object released twice could be handed out twice.
        if (!storedGameObjects.Contains(_gameObject))
            storedGameObjects.Push(_gameObject);
    }

    /// <summary>Has no effect, because any object can be released.</summary>
    public void AssertCanReleaseGameobject(SceneObject _gameObject) { }

    public void ReleaseAll()
    {
        // Release removes from liveGameObjects, so the loop needs a copy.
        foreach (var item in liveGameObjects.ToArray())
            if (item.IsAlive())
                Release(item);
        // Drops the destroyed objects that the loop skipped.
        liveGameObjects.Clear();
    }
}
