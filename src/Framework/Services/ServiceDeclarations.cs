namespace Quorvell.GameFramework;

/// <summary>The base of all attributes that list services.</summary>
[AttributeUsage(AttributeTargets.Class)]
public abstract class ServiceTypesAttribute(Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types { get; } = types;

    /// <summary>The services that a class lists in its attribute of type T, without duplicates.</summary>
    internal static IReadOnlyList<Type> GetTypes<T>(Type type) where T : ServiceTypesAttribute =>
        Attribute.GetCustomAttribute(type, typeof(T)) is T attribute ? attribute.Types.Distinct().ToList() : [];
}

/// <summary>
/// The listed services are initialised before the service that has this attribute. Then each of them is assigned to
/// the field of its type.
/// </summary>
public sealed class DependsOnAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>
/// When all services have completed the first phase of their initialisation, each listed service is assigned to the
/// field of its type. In a class that is not a service, this only works for static fields.
/// </summary>
public sealed class InjectAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Like <see cref="InjectAttribute"/>, but for services that may not exist.</summary>
public sealed class InjectOptionalAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>The listed services, if they exist, are initialised after the service that has this attribute.</summary>
public sealed class InitPrecedesAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Excludes a service from the game. Tests can still create it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestServiceAttribute : Attribute;

/// <summary>A component service that is left out if <see cref="GameSettings"/> names no prefab for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OptionalAttribute : Attribute;
