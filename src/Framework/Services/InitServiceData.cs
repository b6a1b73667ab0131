namespace Quorvell.GameFramework;

/// <summary>What is needed to create and initialise a service.</summary>
sealed class InitServiceData(Type serviceType, Func<Template>? prefab = null)
{
    internal Type ServiceType { get; } = serviceType;

    /// <summary>Gets the template of a service that is a component. Null for all other services.</summary>
    internal Func<Template>? Prefab { get; } = prefab;

    internal List<Type> Dependencies { get; } = [.. ServiceTypesAttribute.GetTypes<DependsOnAttribute>(serviceType)];

    public override string ToString() => ServiceType.Name;
}
