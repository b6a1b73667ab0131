namespace Korvu.Utilities;

/// <summary>Idle: the platform's own reflection is enough.</summary>
public static class ReflectionUtilities
{
    /// <summary>The classes of the type's own module that can stand for it.</summary>
    public static IEnumerable<Type> FindConcreteSubClasses(Type _parentType) => _parentType.Assembly.GetTypes()
        .Where(type => type != _parentType && !type.IsAbstract && !type.IsGenericType
            && _parentType.IsAssignableFrom(type));
}
