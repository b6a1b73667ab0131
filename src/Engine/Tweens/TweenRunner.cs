namespace Korvu.Engine.Tweens;

/// <summary>Steps the tweens of a world once a frame, in the order in which they began.</summary>
public sealed class TweenRunner
{
    readonly List<Tween> running = [];

    internal bool IsIdle => running.Count == 0;

    /// <summary>Stops everything that changes an object, where it is.</summary>
    public void Kill(SceneObject target)
    {
        foreach (var tween in running)
            if (tween.Target == target)
                tween.Kill();
    }

    internal void Add(Tween tween)
    {
        if (!running.Contains(tween))
            running.Add(tween);
    }

    internal void Step(float seconds)
    {
        // What begins meanwhile takes its first step in the next frame.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                running[i].Step(seconds);
            }
            catch (Exception error) when (error is not AssetException)
            {
                running[i].Kill();
                Log.Unhandled(error);
            }
        }
        running.RemoveAll(static tween => !tween.IsAlive);
    }
}
