/*
 * Finds the non-abstract, non-generic types that derive from or implement a given type, searching
 * only that type's own assembly.
 */
namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class ReflectionUtilities
{
    public static IEnumerable<Type> FindConcreteSubClasses(Type _parentType) => _parentType.Assembly.GetTypes()
        .Where(type => type != _parentType && !type.IsAbstract && !type.IsGenericType
            && _parentType.IsAssignableFrom(type));
}
