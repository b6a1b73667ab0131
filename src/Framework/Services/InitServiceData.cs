/*
 * Describes one service for start-up: its type, an optional template factory and the types it
 * depends on, collected from its DependsOnAttribute marks at construction.
 */
namespace Quorvell.GameFramework;

sealed class InitServiceData(Type serviceType, Func<Template>? prefab = null)
{
    internal Type ServiceType { get; } = serviceType;

    /// <summary>Null if the service is not a component.</summary>
    internal Func<Template>? Prefab { get; } = prefab;

    internal List<Type> Dependencies { get; } =
        [.. ServiceReferenceAttribute.GetTypes<DependsOnAttribute>(serviceType)];

    public override string ToString() => ServiceType.Name;
}
