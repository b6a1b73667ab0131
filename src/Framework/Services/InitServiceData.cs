namespace Quorvell.GameFramework;

/// <summary>Data about a service that has not been created yet.</summary>
sealed class InitServiceData(Type serviceType, Func<Template>? prefab = null)
{
    internal Type ServiceType { get; } = serviceType;

    /// <summary>Returns the template of a service that is a component. Null for all other services.</summary>
    internal Func<Template>? Prefab { get; } = prefab;

    internal List<Type> Dependencies { get; } = [.. ServiceTypesAttribute.GetTypes<DependsOnAttribute>(serviceType)];

    public override string ToString() => ServiceType.Name;
}
