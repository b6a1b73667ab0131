/*
 * Keeps value tweens in one list and advances them whenever the world raises Updated. Init empties
 * the list and subscribes to the world, To fills a slot from CreateNewTween and returns its
 * handle. Tween is a struct, so a change is made to a copy and must be written back to the list.
 */
namespace Korvu.Game.UI.Tweening.ValueTweens;

/// <summary>Animates values. Currently unused, except in tests.</summary>
public static class QVTween
{
    static World? world;

    public static List<Tween> Tweens { get; } = [];

    public static void Init(World world)
    {
        Tweens.Clear();
        Tweens.TrimExcess();
        // Without this, a second Init with the same world would advance the tweens twice per
        // update.
        if (QVTween.world is not null)
            QVTween.world.Updated -= UpdateTweens;
        QVTween.world = world;
        world.Updated += UpdateTweens;
    }

    public static TweenHandle CreateNewTween()
    {
        var index = Tweens.FindIndex(static tween => !tween.IsAlive);
        if (index < 0)
        {
            index = Tweens.Count;
            Tweens.Add(default);
        }
        // Raising the generation invalidates old handles: after a reuse, a handle with generation
        // 1 no longer matches generation 2. The first generation is 1, so 0 can mean a null
        // handle.
        Tweens[index] = new Tween { IsAlive = true, Generation = Tweens[index].Generation + 1 };
        return new TweenHandle(index, Tweens[index].Generation);
    }

    public static bool IsAlive(TweenHandle _handle) =>
        _handle.Index < Tweens.Count && Tweens[_handle.Index] is { IsAlive: true } tween
        && tween.Generation == _handle.Generation;

    public static TweenBuilder To(Func<Vector3> _get, Action<Vector3> _set, Vector3 _endValue, float _duration)
    {
        var handle = CreateNewTween();
        Tweens[handle.Index] = Tweens[handle.Index] with
        {
            Duration = _duration,
            Start = new Vector4(_get(), 0),
            End = new Vector4(_endValue, 0),
            UpdateCallback = (progress, start, end, _) =>
            {
                // An easing that overshoots to 1.1 is cut to 1.
                var value = Vector4.Lerp(start, end, Math.Clamp(progress, 0, 1));
                _set(new Vector3(value.X, value.Y, value.Z));
            },
        };
        return new TweenBuilder(handle);
    }

    static void UpdateTweens()
    {
        var elapsedSeconds = world!.Clock.Delta;
        // Tweens that callbacks append to the list start in the next frame.
        var oldTweenCount = Tweens.Count;
        for (var i = 0; i < oldTweenCount; i++)
        {
            var tween = Tweens[i];
            if (!tween.IsAlive || tween.IsPaused || tween.UpdateType != UpdateType.Standard)
                continue;
            tween.Update(elapsedSeconds);
            // Until this line the list still holds the tween as alive, so a callback that creates
            // a tween cannot take its slot.
            Tweens[i] = tween;
            if (tween.IsSequenceTween())
                StartDueTweens(tween);
        }
    }

    static void StartDueTweens(in Tween sequence)
    {
        for (var i = sequence.SequenceStartIndex; i <= sequence.SequenceEndIndex; i++)
            if (!Tweens[i].TweenStarted() && Tweens[i].SequenceTweenStartTime <= sequence.CurrentTime)
                Tweens[i] = Tweens[i] with { IsPaused = false };
    }
}
