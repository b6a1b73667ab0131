/*
 * Searches and changes trees of scene objects. The name search passes a predicate to the general
 * search, which uses a queue, while layers and paths are handled by recursion along children or
 * parents. RemoveAllChildren leaves the destruction to PerformEngineBehavioursWithStackTrace.
 */
namespace Quorvell;

public static partial class Helpers
{
    public delegate bool ChildSearch(SceneObject a_child);

    public static SceneObject? FindChildRecursive(SceneObject a_parent, string a_name) =>
        FindChildRecursive(a_parent, child => child.Name == a_name);

    /// <summary>
    /// The parent itself is tested first and can be the result. The queue makes the search go level
    /// by level, so a nearer match wins.
    /// </summary>
    public static SceneObject? FindChildRecursive(SceneObject a_parent, ChildSearch a_searchQuery)
    {
        var queue = new Queue<SceneObject>([a_parent]);
        while (queue.TryDequeue(out var item))
        {
            if (a_searchQuery(item))
                return item;
            foreach (var child in item.Children)
                queue.Enqueue(child);
        }
        return null;
    }

    public static T? FindComponentInHierarchyEvenIfInactive<T>() where T : class =>
        World.Current.FindAll<T>(includeInactive: true).FirstOrDefault();

    public static List<T> FindComponentsInHierarchyEvenIfInactive<T>() where T : class =>
        [.. World.Current.FindAll<T>(includeInactive: true)];

    public static void SetLayerRecursively(SceneObject a_gameObj, int a_layer, bool a_includeSelf = true) =>
        SetLayerRecursively(a_gameObj, a_layer, a_includeSelf, []);

    /// <summary>
    /// An ignored object keeps its layer, but its children are still changed unless they are listed
    /// too. The list is not applied to the starting object, for which a_includeSelf decides.
    /// </summary>
    public static void SetLayerRecursively(SceneObject a_gameObj, int a_layer, bool a_includeSelf,
        SceneObject[] a_ignoredItems)
    {
        if (a_includeSelf)
            a_gameObj.Layer = a_layer;
        foreach (var child in a_gameObj.Children)
            SetLayerRecursively(child, a_layer, !ArrayContains(a_ignoredItems, child), a_ignoredItems);
    }

    public static void RemoveAllChildren(SceneObject a_parent)
    {
        // Runs backwards so that the remaining indices stay valid even if a child leaves the list
        // during the loop.
        for (var i = a_parent.Children.Count - 1; i >= 0; i--)
            PerformEngineBehavioursWithStackTrace.Destroy(a_parent.Children[i]);
    }

    /// <summary>
    /// Recursion puts the ancestors first, so a "Button" below the root "Canvas" gives
    /// "/Canvas/Button".
    /// </summary>
    public static string GetGameObjectPath(SceneObject obj) =>
        (obj.Parent is { } parent ? GetGameObjectPath(parent) : "") + "/" + obj.Name;
}
