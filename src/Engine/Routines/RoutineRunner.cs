using System.Collections;

namespace Korvu.Engine.Routines;

/// <summary>Runs the routines of a world in the order in which they were started.</summary>
sealed class RoutineRunner(World world)
{
    readonly List<Routine> running = [];

    internal Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        routine.Step(world.Clock.Frame);
        // The first step may have deactivated the owner.
        if (owner.Destroyed || !owner.Object.IsActive)
            routine.Stop();
        if (!routine.IsDone)
            running.Add(routine);
        return routine;
    }

    internal void StopAll(Component owner)
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (running[i].Owner == owner)
                running[i].Stop();
    }

    internal void Step()
    {
        // Routines that are started during this loop have already run their first step.
        var count = running.Count;
        for (var i = 0; i < count; i++)
            running[i].Step(world.Clock.Frame);
        running.RemoveAll(static routine => routine.IsDone);
    }

    internal void StepEndOfFrame()
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].WaitsForEndOfFrame)
                running[i].Step(world.Clock.Frame, endOfFrame: true);
    }
}
