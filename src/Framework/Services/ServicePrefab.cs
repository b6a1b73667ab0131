namespace Quorvell.GameFramework;

/// <summary>The template for a service that is a component.</summary>
public sealed record ServicePrefab(Type ServiceType, Template Template)
{
    public static ServicePrefab Create<T>(Action<T>? setUp = null) where T : Component, IService, new() =>
        new(typeof(T), new Template(typeof(T).Name, serviceObject => serviceObject.Add(setUp)));
}
