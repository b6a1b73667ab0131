/*
 * Loads one shared object per type T when Instance is first read. Load takes the resource path and
 * options from the ScriptableSingletonAttribute of T and throws if it is missing. The object stays
 * in the static field until Discard clears it, after which the next read loads it again.
 */
using System.Reflection;
using Korvu.Engine.Storage;

namespace Quorvell.Singleton;

/// <summary>A global object that is loaded from a resource at first use.</summary>
public abstract class ScriptableSingleton<T> where T : ScriptableSingleton<T>, new()
{
    static T? _instance;

    public static T? Instance
    {
        get
        {
            if (_instance is null)
            {
                // Stored before OnEnable runs, so that OnEnable can use Instance without loading
                // again. A null result isn't remembered: the next read tries again.
                _instance = Load();
                _instance?.OnEnable();
            }
            return _instance;
        }
    }

    public static bool HasInstance => _instance is not null;

    protected virtual void OnEnable() { }

    protected virtual void Discard()
    {
        if (_instance == this)
            _instance = null;
    }

    static T? Load()
    {
        var attribute = typeof(T).GetCustomAttribute<ScriptableSingletonAttribute>()
            ?? throw new InvalidOperationException(
                $"ScriptableSingleton type {typeof(T).Name} doesn't have a {nameof(ScriptableSingletonAttribute)} "
                + "descriptor attribute assigned. "
                + "Add one to define how the data should be loaded");
        // MemberwiseClone is shallow: fields with value types become independent of the loaded
        // asset, but referenced objects stay shared.
        if (Resources.Load<T>(attribute.ResourcesPath) is { } asset)
            return attribute.DuplicateAsset ? (T)asset.MemberwiseClone() : asset;
        QVLog.Warning(
            $"No singleton asset of type '{typeof(T).Name}' could be found in the resources "
            + $"at '{attribute.ResourcesPath}' to be used for the singleton base. "
            + $"{(attribute.CreateDefaultAsset ? "Creating a default..." : "Add one to to use")}");
        return attribute.CreateDefaultAsset ? new T() : null;
    }
}
