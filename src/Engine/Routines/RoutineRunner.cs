using System.Collections;

namespace Korvu.Engine.Routines;

/// <summary>Runs the routines of a world in the order in which they were started.</summary>
sealed class RoutineRunner(World world)
{
    readonly List<Routine> routines = [];

    internal Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        routine.Step(world.Clock.FrameNumber);
        // The first step may have deactivated the owner.
        if (owner.IsDestroyed || !owner.Object.IsActive)
            routine.Stop();
        if (!routine.IsDone)
            routines.Add(routine);
        return routine;
    }

    internal void StopAll(Component owner)
    {
        for (var i = routines.Count - 1; i >= 0; i--)
            if (routines[i].Owner == owner)
                routines[i].Stop();
    }

    internal void StepAll()
    {
        // Routines that start during the loop run their first step at once, so the loop leaves them out.
        var initialCount = routines.Count;
        for (var i = 0; i < initialCount; i++)
            routines[i].Step(world.Clock.FrameNumber);
        routines.RemoveAll(static routine => routine.IsDone);
    }

    internal void StepEndOfFrame()
    {
        for (var i = 0; i < routines.Count; i++)
            if (routines[i].WaitsForEndOfFrame)
                routines[i].Step(world.Clock.FrameNumber, isEndOfFrame: true);
    }
}
