namespace Quorvell.GameFramework;

/// <summary>The template for a service that is a component.</summary>
public sealed record ServicePrefab(Type ServiceType, Template Template)
{
    /// <summary>
    /// A template with an object that has only this component. <paramref name="wire"/> can set its properties.
    /// </summary>
    public static ServicePrefab Of<T>(Action<T>? wire = null) where T : Component, IService, new() =>
        new(typeof(T), new Template(typeof(T).Name, item => item.Add(wire)));
}
