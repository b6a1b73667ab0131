namespace Quorvell.Singleton;

/// <summary>Says which resource holds the values of a <see cref="ScriptableSingleton{T}"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptableSingletonAttribute(string _resourcePath) : Attribute
{
    public string ResourcesPath { get; } = _resourcePath;

    /// <summary>Uses default values where the resource is missing.</summary>
    public bool CreateDefaultAsset { get; set; }

    /// <summary>Works on a copy, so that changes at run time leave the resource alone.</summary>
    public bool DuplicateAsset { get; set; }
}
