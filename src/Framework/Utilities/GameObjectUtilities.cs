/*
 * Finds scene objects by a path of names. FindFromPath handles the path from left to right and
 * narrows the current object at each step. A plain name looks one level down, while a name after
 * ".." is searched by FindInScenes or, below a known object, by FindDescendant.
 */
namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class GameObjectUtilities
{
    const char pathDeliminator = '/';
    const string AnyLevels = "..";

    /// <summary>
    /// Finds an object by a path such as "Canvas/../Button", where ".." stands for any number of levels.
    /// </summary>
    public static SceneObject? FindFromPath(string _path, bool _includeInactive)
    {
        // Empty parts are dropped, so "/Canvas//Button" equals "Canvas/Button". A path without
        // names returns null.
        var names = _path.Split(pathDeliminator, StringSplitOptions.RemoveEmptyEntries);
        SceneObject? current = null;
        for (var i = 0; i < names.Length; i++)
        {
            // The flag for inactive objects has no effect on plain names, only on names after
            // "..". In "Canvas/../Button", the marker at index 1 moves i to 2, and "Button" is
            // searched below "Canvas".
            if (names[i] != AnyLevels)
                current = current is null ? World.Current.Find(names[i])
                    : current.Children.FirstOrDefault(child => child.Name == names[i]);
            else if (++i == names.Length)
                throw new InvalidOperationException(
                    $"Cannot have 'recursive' marker at end of gameobject search path '{_path}");
            else
                current = current is null ? FindInScenes(names[i], _includeInactive)
                    : FindDescendant(current, names[i], _includeInactive);
            // Without this exit, the next name would be searched from the top of the world again.
            if (current is null)
                return null;
        }
        return current;
    }

    /// <summary>
    /// Searches level by level, so the match nearest to a root wins. An inactive object may fail to
    /// match, but its children are still queued.
    /// </summary>
    static SceneObject? FindInScenes(string name, bool includeInactive)
    {
        var recursiveSearchQueue = new Queue<SceneObject>(
            World.Current.Scenes.Append(World.Current.PersistentScene).SelectMany(scene => scene.RootObjects));
        while (recursiveSearchQueue.TryDequeue(out var item))
        {
            if (Matches(item, name, includeInactive))
                return item;
            foreach (var child in item.Children)
                recursiveSearchQueue.Enqueue(child);
        }
        return null;
    }

    /// <summary>
    /// Checks the direct children first, then each child's subtree in turn. A deep match below the
    /// first child therefore comes before a shallower one below the second.
    /// </summary>
    static SceneObject? FindDescendant(SceneObject parent, string name, bool includeInactive) =>
        parent.Children.FirstOrDefault(child => Matches(child, name, includeInactive))
        ?? parent.Children.Select(child => FindDescendant(child, name, includeInactive))
            .FirstOrDefault(found => found is not null);

    static bool Matches(SceneObject item, string name, bool includeInactive) =>
        item.Name == name && (includeInactive || item.IsActive);
}
