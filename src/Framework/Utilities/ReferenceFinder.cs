using System.Reflection;

namespace Quorvell;

/// <summary>
/// Finds all components that refer to an object, for debugging. Currently unused: a debugger is more convenient.
/// </summary>
public static class ReferenceFinder
{
    const BindingFlags PublicFields =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;

    /// <summary>
    /// Checks all fields, including private ones. If several of them refer to the object, the result contains their
    /// component several times.
    /// </summary>
    public static List<Component> FindObjectsReferencingObject<T>(T targetToFindReferencesFor) where T : class =>
    [
        .. from component in World.Current.FindAll<Component>(includeInactive: true)
           from field in component.GetType().GetFields(PublicFields | BindingFlags.NonPublic)
           let value = field.GetValue(component)
           where value is ICollection collection
               ? IndexesOf(collection, targetToFindReferencesFor).Count > 0
               : field.FieldType == targetToFindReferencesFor.GetType() && IsTarget(value, targetToFindReferencesFor)
           select component,
    ];

    /// <summary>Returns only public fields.</summary>
    public static List<FieldReferencesData> GetFieldsReferencingTarget<T>(T _targetToFindReferencesFor) where T : class
    {
        var references = new List<FieldReferencesData>();
        foreach (var component in FindObjectsReferencingObject(_targetToFindReferencesFor))
            foreach (var field in component.GetType().GetFields(PublicFields))
            {
                var value = field.GetValue(component);
                var indexes = value is ICollection collection
                    ? IndexesOf(collection, _targetToFindReferencesFor) : null;
                if (indexes is null ? IsTarget(value, _targetToFindReferencesFor) : indexes.Count > 0)
                    references.Add(new FieldReferencesData(component, field, indexes));
            }
        return references;
    }

    static List<int> IndexesOf<T>(ICollection collection, T target) where T : class =>
    [
        .. from entry in collection.Cast<object?>().Index()
           where entry.Item?.GetType() == typeof(T) && IsTarget(entry.Item, target)
           select entry.Index,
    ];

    static bool IsTarget(object? value, object target) =>
        value == target && (value as EngineObject is not { } item || item.IsAlive());

    /// <param name="target">The component that has the field.</param>
    /// <param name="indexIdsReferencingTargetScript">The positions of the object in the field's collection. Null if the
    /// field is not a collection.</param>
    public readonly record struct FieldReferencesData(Component target, FieldInfo fieldInfo,
        List<int>? indexIdsReferencingTargetScript)
    {
        public bool isACollectionVariableType => fieldInfo.GetValue(target) is ICollection;
    }
}
