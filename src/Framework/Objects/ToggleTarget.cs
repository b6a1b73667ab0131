/*
 * Wraps an engine object so that scene objects and components can be switched in the same way. The
 * constructor and the Target setter store null for an object that IsTypeUsable rejects. If the
 * object is destroyed later, Enabled reads as false, setting it does nothing, and comparisons
 * treat the target as null.
 */
using System.Reflection;

namespace Quorvell.Objects;

/// <summary>Switches a scene object or a component on and off. Currently unused.</summary>
public struct ToggleTarget(EngineObject? _target)
{
    EngineObject? target = IsTypeUsable(_target) ? _target : null;

    public EngineObject? Target
    {
        readonly get => target;
        set => target = IsTypeUsable(value) ? value : null;
    }

    public readonly bool Valid => target.IsAlive();

    public readonly bool Enabled
    {
        get => target.NullIfDestroyed() switch
        {
            SceneObject sceneObject => sceneObject.IsActiveSelf,
            Component component => component.Enabled,
            _ => false,
        };
        set
        {
            if (target.NullIfDestroyed() is SceneObject sceneObject)
                sceneObject.SetActive(value);
            else if (target.NullIfDestroyed() is Component component)
                component.Enabled = value;
        }
    }

    public static bool IsTypeUsable(EngineObject? _obj) =>
        _obj.NullIfDestroyed() is { } item && (item is SceneObject || GetToggleProperty(item.GetType()) is not null);

    /// <summary>
    /// Matches only a public bool property called Enabled that has no index parameters.
    /// </summary>
    public static PropertyInfo? GetToggleProperty(Type _type) =>
        _type.GetProperty(nameof(Component.Enabled), typeof(bool), []);

    public override readonly string ToString() => target.NullIfDestroyed()?.ToString() ?? "[Null]";

    /// <summary>
    /// Agrees with Equals: two targets with destroyed objects are equal and both hash to 0, so the
    /// hash can change when an object is destroyed.
    /// </summary>
    public override readonly int GetHashCode() => target.NullIfDestroyed()?.GetHashCode() ?? 0;

    public override readonly bool Equals(object? obj) =>
        obj is ToggleTarget other && target.NullIfDestroyed() == other.target.NullIfDestroyed();
}
