namespace Quorvell.Singleton;

/// <summary>Names the resource from which a <see cref="ScriptableSingleton{T}"/> is loaded.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptableSingletonAttribute(string _resourcePath) : Attribute
{
    public string ResourcesPath { get; } = _resourcePath;

    /// <summary>Whether to use default values if the resource does not exist.</summary>
    public bool CreateDefaultAsset { get; set; }

    public bool DuplicateAsset { get; set; }
}
