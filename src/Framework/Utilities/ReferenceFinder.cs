/*
 * Searches the world's components by reflection, inactive ones included, for fields that hold a
 * given object, directly or as an entry of a collection. GetFieldsReferencingTarget takes the
 * components that FindObjectsReferencingObject found and reads their fields again to record the
 * field and the matching indexes. Both passes compare through IndexesOf and IsTargetAndAlive.
 */
using System.Reflection;

namespace Quorvell;

/// <summary>Currently unused.</summary>
public static class ReferenceFinder
{
    /// <summary>
    /// FlattenHierarchy adds public static fields declared in base classes, which GetFields
    /// otherwise leaves out.
    /// </summary>
    const BindingFlags PublicFieldFlags =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;

    /// <summary>
    /// Outside collections, a field counts only if its declared type is exactly the target's
    /// runtime type.
    /// </summary>
    public static List<Component> FindObjectsReferencingObject<T>(T targetToFindReferencesFor) where T : class =>
    [
        .. from component in World.Current.FindAll<Component>(includeInactive: true)
           from field in component.GetType().GetFields(PublicFieldFlags | BindingFlags.NonPublic)
           let value = field.GetValue(component)
           where value is ICollection collection
               ? IndexesOf(collection, targetToFindReferencesFor).Count > 0
               : field.FieldType == targetToFindReferencesFor.GetType()
                   && IsTargetAndAlive(value, targetToFindReferencesFor)
           select component,
    ];

    public static List<FieldReferencesData> GetFieldsReferencingTarget<T>(T _targetToFindReferencesFor) where T : class
    {
        var references = new List<FieldReferencesData>();
        foreach (var component in FindObjectsReferencingObject(_targetToFindReferencesFor))
            foreach (var field in component.GetType().GetFields(PublicFieldFlags))
            {
                var value = field.GetValue(component);
                // Null means that the value is not a collection. It selects the direct comparison
                // below and is passed on in the result.
                var indexes = value is ICollection collection
                    ? IndexesOf(collection, _targetToFindReferencesFor) : null;
                if (indexes is null ? IsTargetAndAlive(value, _targetToFindReferencesFor) : indexes.Count > 0)
                    references.Add(new FieldReferencesData(component, field, indexes));
            }
        return references;
    }

    /// <summary>
    /// An entry counts only if its runtime type is exactly T, so null entries drop out. For [a,
    /// target, target] the result is [1, 2].
    /// </summary>
    static List<int> IndexesOf<T>(ICollection collection, T target) where T : class =>
    [
        .. from entry in collection.Cast<object?>().Index()
           where entry.Item?.GetType() == typeof(T) && IsTargetAndAlive(entry.Item, target)
           select entry.Index,
    ];

    /// <summary>
    /// The comparison is by reference. An engine object must also still be alive, while for other
    /// objects the reference is enough.
    /// </summary>
    static bool IsTargetAndAlive(object? value, object target) =>
        value == target && (value as EngineObject is not { } engineObject || engineObject.IsAlive());

    /// <param name="target">The component that has the field.</param>
    /// <param name="indexIdsReferencingTargetScript">Null if the field is not a collection.</param>
    public readonly record struct FieldReferencesData(Component target, FieldInfo fieldInfo,
        List<int>? indexIdsReferencingTargetScript)
    {
        /// <summary>
        /// Reads the field anew on each call, so it describes the current value and not the one
        /// found by the search.
        /// </summary>
        public bool isACollectionVariableType => fieldInfo.GetValue(target) is ICollection;
    }
}
