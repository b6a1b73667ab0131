using System.Collections.Concurrent;
using System.Reflection;

namespace Korvu.Engine.Scenes;

/// <summary>
/// All active components with methods that run in every frame, in the order in which they were activated.
/// </summary>
sealed class Behaviours
{
    // Worlds on different threads share this dictionary.
    static readonly ConcurrentDictionary<Type, Hooks> HooksByType = [];

    readonly List<Component?> running = [];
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
        var hooks = HooksOf(component.GetType());
        if (hooks != Hooks.None && (hooks != Hooks.Start || !component.Started))
            running.Add(component);
    }

    internal void Remove(Component component)
    {
        var index = running.IndexOf(component);
        if (index < 0)
            return;
        // The list may be in use, so the entry is only set to null. It is removed after the frame.
        running[index] = null;
        hasGaps = true;
    }

    internal void Update(World world)
    {
        // Components that are activated during this frame are first updated in the next one.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (running[i] is not { Started: false } component)
                continue;
            component.Started = true;
            world.CallSafely(component, static c => c.Start());
        }
        for (var i = 0; i < count; i++)
            if (running[i] is { } component)
                world.CallSafely(component, static c => c.Update());
    }

    internal void LateUpdate(World world)
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i] is { Started: true } component)
                world.CallSafely(component, static c => c.LateUpdate());
        if (!hasGaps)
            return;
        running.RemoveAll(component => component is null);
        hasGaps = false;
    }

    static Hooks HooksOf(Type type)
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
