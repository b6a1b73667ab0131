namespace Quorvell.GameFramework;

/// <summary>
/// The base of attributes that list services. A service is assigned to each field that has exactly its type.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public abstract class ServiceTypesAttribute(Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types { get; } = types;

    /// <summary>The types that a class lists in an attribute of this kind, without duplicates.</summary>
    internal static IReadOnlyList<Type> GetTypes<T>(Type type) where T : ServiceTypesAttribute =>
        Attribute.GetCustomAttribute(type, typeof(T)) is T declared ? declared.Types.Distinct().ToList() : [];
}

/// <summary>
/// The listed services are initialised before this one, and are then assigned to its fields. In a class that is not a
/// service, static fields are assigned when all services have completed the first phase.
/// </summary>
public sealed class DependsOnAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>
/// Assigns the listed services to fields when all services have completed the first phase. In a class that is not a
/// service, only static fields are assigned.
/// </summary>
public sealed class InjectAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Like <see cref="InjectAttribute"/>, but the services are optional.</summary>
public sealed class InjectOptionalAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>The listed services are initialised after this one, if they exist.</summary>
public sealed class InitPrecedesAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Excludes a service from the game. Tests can still create it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestServiceAttribute : Attribute;

/// <summary>A service that is only created if the settings contain its template.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OptionalAttribute : Attribute;
