/*
 * Steps the running tweens of a world once per frame and removes the dead ones afterwards.
 */
namespace Korvu.Engine.Tweens;

public sealed class TweenRunner
{
    readonly List<Tween> runningTweens = [];

    internal bool IsIdle => runningTweens.Count == 0;

    /// <summary>
    /// Only marks the tweens as dead, so it can be called while Step loops over the list.
    /// </summary>
    public void KillTweensOf(SceneObject target)
    {
        foreach (var tween in runningTweens)
            if (tween.Target == target)
                tween.Kill();
    }

    /// <summary>
    /// A tween that was killed and restarted before the removal is still in the list.
    /// </summary>
    internal void Add(Tween tween)
    {
        if (!runningTweens.Contains(tween))
            runningTweens.Add(tween);
    }

    internal void Step(float seconds)
    {
        // Tweens that are added during this loop start in the next frame.
        var tweenCount = runningTweens.Count;
        for (var i = 0; i < tweenCount; i++)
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
        // Removing tweens inside the loop would shift the indices.
        runningTweens.RemoveAll(static tween => !tween.IsAlive);
    }
}
