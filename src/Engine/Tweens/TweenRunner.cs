namespace Korvu.Engine.Tweens;

/// <summary>Updates all animations of a world once per frame.</summary>
public sealed class TweenRunner
{
    readonly List<Tween> running = [];

    internal bool IsIdle => running.Count == 0;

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
        // Animations that are added during this step start in the next frame.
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
                Log.UnhandledError(error);
            }
        }
        running.RemoveAll(static tween => !tween.IsAlive);
    }
}
