namespace Korvu.Utilities;

/// <summary>Currently unused: the reflection of .NET is enough.</summary>
public static class ReflectionUtilities
{
    /// <summary>Finds all classes that extend or implement a type, in the assembly of that type.</summary>
    public static IEnumerable<Type> FindConcreteSubClasses(Type _parentType) => _parentType.Assembly.GetTypes()
        .Where(type => type != _parentType && !type.IsAbstract && !type.IsGenericType
            && _parentType.IsAssignableFrom(type));
}
