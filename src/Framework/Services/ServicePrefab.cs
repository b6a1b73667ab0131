namespace Quorvell.GameFramework;

/// <summary>The template that a component service is made from.</summary>
public sealed record ServicePrefab(Type ServiceType, Template Template)
{
    /// <summary>A service alone on its object; <paramref name="wire"/> fills its fields before it runs.</summary>
    public static ServicePrefab Of<T>(Action<T>? wire = null) where T : Component, IService, new() =>
        new(typeof(T), new Template(typeof(T).Name, item => item.Add(wire)));
}
