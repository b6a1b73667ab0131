namespace Quorvell.GameFramework;

/// <summary>What start-up knows about a service before it exists.</summary>
sealed class InitServiceData(Type serviceType, Func<Template>? prefab = null)
{
    internal Type ServiceType { get; } = serviceType;

    /// <summary>Yields the template of a component service; a plain one has none.</summary>
    internal Func<Template>? Prefab { get; } = prefab;

    internal List<Type> Dependencies { get; } = [.. ServiceTypesAttribute.Of<DependsOnAttribute>(serviceType)];

    public override string ToString() => ServiceType.Name;
}
