namespace Korvu.Utilities;

/// <summary>Idle: <c>SceneObject</c> finds and destroys by itself.</summary>
public static class GameObjectUtilities
{
    const char pathDeliminator = '/';
    const string Anywhere = "..";

    /// <summary>
    /// Follows a path such as "Canvas/../Button", where ".." stands for any way down to the next name.
    /// Only what follows a ".." can be kept from being found by being inactive; a path begins at an active object.
    /// </summary>
    public static SceneObject? FindFromPath(string _path, bool _includeInactive)
    {
        var names = _path.Split(pathDeliminator, StringSplitOptions.RemoveEmptyEntries);
        SceneObject? current = null;
        for (var i = 0; i < names.Length; i++)
        {
            if (names[i] != Anywhere)
                current = current is null ? World.Current.Find(names[i])
                    : current.Children.FirstOrDefault(child => child.Name == names[i]);
            else if (++i == names.Length)
                throw new InvalidOperationException($"Cannot have 'recursive' marker at end of gameobject search path '{_path}");
            else
                current = current is null ? FindInScenes(names[i], _includeInactive)
                    : FindBelow(current, names[i], _includeInactive);
            if (current is null)
                return null;
        }
        return current;
    }

    /// <summary>Looks level by level, through all scenes at once.</summary>
    static SceneObject? FindInScenes(string name, bool includeInactive)
    {
        var recursiveSearchQueue = new Queue<SceneObject>(
            World.Current.Scenes.Append(World.Current.PersistentScene).SelectMany(scene => scene.Roots));
        while (recursiveSearchQueue.TryDequeue(out var item))
        {
            if (Qualifies(item, name, includeInactive))
                return item;
            foreach (var child in item.Children)
                recursiveSearchQueue.Enqueue(child);
        }
        return null;
    }

    /// <summary>Looks at all children before it goes deeper, branch by branch.</summary>
    static SceneObject? FindBelow(SceneObject parent, string name, bool includeInactive) =>
        parent.Children.FirstOrDefault(child => Qualifies(child, name, includeInactive))
        ?? parent.Children.Select(child => FindBelow(child, name, includeInactive))
            .FirstOrDefault(found => found is not null);

    static bool Qualifies(SceneObject item, string name, bool includeInactive) =>
        item.Name == name && (includeInactive || item.IsActive);
}
