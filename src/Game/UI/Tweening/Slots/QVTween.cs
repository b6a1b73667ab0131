namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>
/// Runs animations (tweens) that are stored as structs in one list. A new tween uses the slot of a finished one.
/// </summary>
public static class QVTween
{
    static World? world;

    public static List<Tween> Tweens { get; } = [];

    /// <summary>Removes all tweens. New ones run in the given world.</summary>
    public static void Init(World world)
    {
        Tweens.Clear();
        Tweens.TrimExcess();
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
        Tweens[index] = new Tween { IsAlive = true, Generation = Tweens[index].Generation + 1 };
        return new TweenHandle(index, Tweens[index].Generation);
    }

    public static bool IsAlive(TweenHandle _handle) =>
        _handle.Index < Tweens.Count && Tweens[_handle.Index] is { IsAlive: true } tween
        && tween.Generation == _handle.Generation;

    /// <summary>Animates a value from its current state to <paramref name="_endValue"/>.</summary>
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
                var value = Vector4.Lerp(start, end, Math.Clamp(progress, 0, 1));
                _set(new Vector3(value.X, value.Y, value.Z));
            },
        };
        return new TweenBuilder(handle);
    }

    static void UpdateTweens()
    {
        var seconds = world!.Clock.Delta;
        // Tweens that callbacks append to the list start in the next frame.
        var count = Tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = Tweens[i];
            if (!tween.IsAlive || tween.IsPaused || tween.UpdateType != UpdateType.Standard)
                continue;
            tween.Update(seconds);
            Tweens[i] = tween;
            if (tween.IsSequenceTween())
                StartDueParts(tween);
        }
    }

    static void StartDueParts(in Tween sequence)
    {
        for (var i = sequence.SequenceStartIndex; i <= sequence.SequenceEndIndex; i++)
            if (!Tweens[i].TweenStarted() && Tweens[i].SequenceTweenStartTime <= sequence.CurrentTime)
                Tweens[i] = Tweens[i] with { IsPaused = false };
    }
}
