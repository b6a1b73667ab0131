namespace Quorvell.Singleton;

/// <summary>Names the resource with the values of a <see cref="ScriptableSingleton{T}"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptableSingletonAttribute(string _resourcePath) : Attribute
{
    public string ResourcesPath { get; } = _resourcePath;

    /// <summary>Uses default values if the resource does not exist.</summary>
    public bool CreateDefaultAsset { get; set; }

    /// <summary>Uses a copy, so that changes at run time do not affect the resource.</summary>
    public bool DuplicateAsset { get; set; }
}
