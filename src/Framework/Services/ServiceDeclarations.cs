namespace Quorvell.GameFramework;

[AttributeUsage(AttributeTargets.Class)]
public abstract class ServiceReferenceAttribute(Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types { get; } = types;

    internal static IReadOnlyList<Type> GetTypes<T>(Type classType) where T : ServiceReferenceAttribute =>
        Attribute.GetCustomAttribute(classType, typeof(T)) is T attribute ? attribute.Types.Distinct().ToList() : [];
}

/// <summary>
/// Initialises the listed services before the service with this attribute, and assigns each of them to the field of
/// its type.
/// </summary>
public sealed class DependsOnAttribute(params Type[] types) : ServiceReferenceAttribute(types);

/// <summary>
/// Assigns each listed service to the field of its type when all services have completed the first phase of their
/// initialisation. In a class that is not a service, the field must be static.
/// </summary>
public sealed class InjectAttribute(params Type[] types) : ServiceReferenceAttribute(types);

/// <summary>Like <see cref="InjectAttribute"/>, but for services that may not exist.</summary>
public sealed class InjectOptionalAttribute(params Type[] types) : ServiceReferenceAttribute(types);

/// <summary>The listed services, if they exist, are initialised after the service that has this attribute.</summary>
public sealed class InitPrecedesAttribute(params Type[] types) : ServiceReferenceAttribute(types);

/// <summary>A service that only tests and tools create.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestServiceAttribute : Attribute;

/// <summary>A service that is created only if <see cref="GameSettings"/> names its prefab.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OptionalAttribute : Attribute;
