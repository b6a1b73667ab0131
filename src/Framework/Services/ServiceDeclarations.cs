namespace Quorvell.GameFramework;

/// <summary>
/// The base of attributes that refer to services. A field is filled if its type is exactly the service's type.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public abstract class ServiceTypesAttribute(Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types { get; } = types;

    /// <summary>All types from one kind of attribute, without duplicates.</summary>
    internal static IReadOnlyList<Type> GetTypes<T>(Type type) where T : ServiceTypesAttribute =>
        Attribute.GetCustomAttribute(type, typeof(T)) is T declared ? declared.Types.Distinct().ToList() : [];
}

/// <summary>
/// The listed services are initialised before this one and are then assigned to its fields. In classes that are not
/// services, static fields are assigned after the first phase of all services.
/// </summary>
public sealed class DependsOnAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>
/// Assigns services to fields after the first phase of all services. In classes that are not services, only static
/// fields are assigned.
/// </summary>
public sealed class InjectAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Like <see cref="InjectAttribute"/>, but the services are optional.</summary>
public sealed class InjectOptionalAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>The listed services are initialised after this one, if they exist.</summary>
public sealed class InitPrecedesAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Excludes a service from the game. Tests can request it explicitly.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestServiceAttribute : Attribute;

/// <summary>A service that is only created if the settings contain its template.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OptionalAttribute : Attribute;
