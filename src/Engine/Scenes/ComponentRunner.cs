/*
 * Runs the frame methods of components that override at least one of them, so that the others cost
 * no time in a frame. World calls Update and later LateUpdate once per frame. Remove only blanks
 * an entry, and LateUpdate drops the blanks at its end, so indexes stay valid while a component's
 * own code adds or removes components in the middle of a loop.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Korvu.Engine.Scenes;

/// <summary>Calls <c>Start</c>, <c>Update</c> and <c>LateUpdate</c> of the active components.</summary>
sealed class ComponentRunner
{
    // Worlds on different threads share this dictionary.
    static readonly ConcurrentDictionary<Type, FrameMethods> OverriddenMethodsByType = [];

    readonly List<Component?> activeComponents = [];
    bool hasNullEntries;

    [Flags]
    enum FrameMethods
    {
        None = 0,
        Start = 1,
        Update = 2,
        LateUpdate = 4,
    }

    internal void Add(Component component)
    {
        // A component that overrides only Start and has already been started has nothing left to
        // call, so it is not listed.
        var overriddenMethods = FindOverriddenMethods(component.GetType());
        if (overriddenMethods != FrameMethods.None
            && (overriddenMethods != FrameMethods.Start || !component.WasStartCalled))
            activeComponents.Add(component);
    }

    internal void Remove(Component component)
    {
        var index = activeComponents.IndexOf(component);
        if (index < 0)
            return;
        // A loop may be going through the list, so the entry is only removed at the end of LateUpdate.
        activeComponents[index] = null;
        hasNullEntries = true;
    }

    internal void Update(World world)
    {
        // Components that are activated during this update have to wait for the next frame.
        var countBeforeUpdate = activeComponents.Count;
        for (var i = 0; i < countBeforeUpdate; i++)
        {
            if (activeComponents[i] is not { WasStartCalled: false } component)
                continue;
            // This is set before the call, so a Start that throws is not tried again in the next
            // frame.
            component.WasStartCalled = true;
            world.CallSafely(component, static c => c.Start());
        }
        // The second loop lets all waiting Start calls finish before the first Update. It reads
        // each entry again, because a Start may have blanked it.
        for (var i = 0; i < countBeforeUpdate; i++)
            if (activeComponents[i] is { } component)
                world.CallSafely(component, static c => c.Update());
    }

    internal void LateUpdate(World world)
    {
        // Count is read on each pass, so components added during the loop are visited too, but
        // those still waiting for Start are skipped.
        for (var i = 0; i < activeComponents.Count; i++)
            if (activeComponents[i] is { WasStartCalled: true } component)
                world.CallSafely(component, static c => c.LateUpdate());
        if (!hasNullEntries)
            return;
        activeComponents.RemoveAll(component => component is null);
        hasNullEntries = false;
    }

    static FrameMethods FindOverriddenMethods(Type type)
    {
        if (OverriddenMethodsByType.TryGetValue(type, out var overriddenMethods))
            return overriddenMethods;
        foreach (var frameMethod in (ReadOnlySpan<FrameMethods>)
            [FrameMethods.Start, FrameMethods.Update, FrameMethods.LateUpdate])
        {
            // GetMethod finds the most derived declaration, so another declaring type than
            // Component means that a subclass has its own. A type with Update and LateUpdate gets
            // 2 | 4 = 6.
            var method = type.GetMethod(frameMethod.ToString(),
                BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
            if (method!.DeclaringType != typeof(Component))
                overriddenMethods |= frameMethod;
        }
        return OverriddenMethodsByType[type] = overriddenMethods;
    }
}
