namespace Quorvell.GameFramework;

/// <summary>Something that a class declares about services. They find its fields by the exact type.</summary>
[AttributeUsage(AttributeTargets.Class)]
public abstract class ServiceTypesAttribute(Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types { get; } = types;

    /// <summary>The types that a class lists in one of its declarations, each once.</summary>
    internal static IReadOnlyList<Type> Of<T>(Type type) where T : ServiceTypesAttribute =>
        Attribute.GetCustomAttribute(type, typeof(T)) is T declared ? declared.Types.Distinct().ToList() : [];
}

/// <summary>
/// A service starts after those listed, and has them in its fields by then.
/// Another class has them in its static fields once all services have had their first phase.
/// </summary>
public sealed class DependsOnAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>
/// Fills the fields once all services have had their first phase: those of a service, the static ones of another class.
/// </summary>
public sealed class InjectAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Like <see cref="InjectAttribute"/>, but a service may be missing.</summary>
public sealed class InjectOptionalAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>The services listed start after this one, where they exist.</summary>
public sealed class InitPrecedesAttribute(params Type[] types) : ServiceTypesAttribute(types);

/// <summary>Keeps a service out of the game; tests ask for it by name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestServiceAttribute : Attribute;

/// <summary>A component service that the settings may leave out.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OptionalAttribute : Attribute;
