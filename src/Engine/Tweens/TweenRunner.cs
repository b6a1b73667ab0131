namespace Korvu.Engine.Tweens;

/// <summary>Updates all animations of a world once per frame.</summary>
public sealed class TweenRunner
{
    readonly List<Tween> runningTweens = [];

    internal bool IsIdle => runningTweens.Count == 0;

    public void Kill(SceneObject target)
    {
        foreach (var tween in runningTweens)
            if (tween.Target == target)
                tween.Kill();
    }

    internal void Add(Tween tween)
    {
        if (!runningTweens.Contains(tween))
            runningTweens.Add(tween);
    }

    internal void Step(float seconds)
    {
        // Animations that are added during this step start in the next frame.
        var count = runningTweens.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                runningTweens[i].Step(seconds);
            }
            catch (Exception error) when (error is not AssetException)
            {
                runningTweens[i].Kill();
                Log.UnhandledError(error);
            }
        }
        runningTweens.RemoveAll(static tween => !tween.IsAlive);
    }
}
