using System.Collections.Concurrent;
using System.Reflection;

namespace Korvu.Engine.Scenes;

/// <summary>
/// Calls the <c>Start</c>, <c>Update</c> and <c>LateUpdate</c> methods of the active components, in the order in which
/// these were activated.
/// </summary>
sealed class ComponentRunner
{
    // Worlds on different threads share this dictionary.
    static readonly ConcurrentDictionary<Type, Hooks> HooksByType = [];

    readonly List<Component?> activeComponents = [];
    bool hasGaps;

    [Flags]
    enum Hooks
    {
        None = 0,
        Start = 1,
        Update = 2,
        LateUpdate = 4,
    }

    internal void Add(Component component)
    {
        var hooks = FindHooks(component.GetType());
        if (hooks != Hooks.None && (hooks != Hooks.Start || !component.Started))
            activeComponents.Add(component);
    }

    internal void Remove(Component component)
    {
        var index = activeComponents.IndexOf(component);
        if (index < 0)
            return;
        // A loop may be going through the list, so the entry is only set to null. LateUpdate removes it.
        activeComponents[index] = null;
        hasGaps = true;
    }

    internal void Update(World world)
    {
        // Components that are activated during this update have to wait for the next frame.
        var count = activeComponents.Count;
        for (var i = 0; i < count; i++)
        {
            if (activeComponents[i] is not { Started: false } component)
                continue;
            component.Started = true;
            world.CallSafely(component, static c => c.Start());
        }
        for (var i = 0; i < count; i++)
            if (activeComponents[i] is { } component)
                world.CallSafely(component, static c => c.Update());
    }

    internal void LateUpdate(World world)
    {
        for (var i = 0; i < activeComponents.Count; i++)
            if (activeComponents[i] is { Started: true } component)
                world.CallSafely(component, static c => c.LateUpdate());
        if (!hasGaps)
            return;
        activeComponents.RemoveAll(component => component is null);
        hasGaps = false;
    }

    static Hooks FindHooks(Type type)
    {
        if (HooksByType.TryGetValue(type, out var hooks))
            return hooks;
        foreach (var hook in (ReadOnlySpan<Hooks>)[Hooks.Start, Hooks.Update, Hooks.LateUpdate])
        {
            var method = type.GetMethod(hook.ToString(),
                BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
            if (method!.DeclaringType != typeof(Component))
                hooks |= hook;
        }
        return HooksByType[type] = hooks;
    }
}
