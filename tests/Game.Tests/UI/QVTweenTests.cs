/*
 * Tests the tween store directly, by editing entries of QVTween.Tweens and running frames of
 * chosen length. The entries are replaced through with-expressions, so each change writes a copy
 * back to its index. The store is static: Init ties it to the world of the current test, and the
 * tests count on indices beginning at 0 afterwards.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening.ValueTweens;

namespace Korvu.Game.Tests.UI;

public sealed class QVTweenTests : IDisposable
{
    readonly World world = new();

    public QVTweenTests() => QVTween.Init(world);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_handle_stays_dead_when_a_new_tween_gets_its_index()
    {
        var handles = new[] { QVTween.CreateNewTween(), QVTween.CreateNewTween(), QVTween.CreateNewTween() };
        QVTween.Tweens[1] = QVTween.Tweens[1] with { IsAlive = false };
        // The freed index 1 is used again with generation 2, so the old handle, which has the same
        // index, no longer matches.
        Assert.Equal(new TweenHandle(Index: 1, Generation: 2), QVTween.CreateNewTween());
        Assert.Equal([true, false, true], handles.Select(QVTween.IsAlive));
    }

    [Fact]
    public void The_default_handle_is_null() => Assert.True(default(TweenHandle).IsNull());

    [Fact]
    public void A_tween_reports_its_start_then_follows_its_easing_and_dies_at_the_end()
    {
        var value = new Vector3(2, 0, 0);
        TweenHandle handle = QVTween.To(() => value, newValue => value = newValue,
            _endValue: new(4, 0, 0), _duration: 1);
        var startCount = 0;
        QVTween.Tweens[0] = QVTween.Tweens[0] with { Easing = Ease.InQuad, OnStartCallback = () => startCount++ };
        world.RunFrame(0);
        Assert.Equal(0, startCount);
        world.RunFrame(0.5f);
        // InQuad squares the progress: half the time gives 0.25, and 2 + 0.25 * (4 - 2) is 2.5.
        // The zero-length frame before didn't count as a start.
        Assert.Equal((1, 2.5f), (startCount, value.X));
        // Time reaches 1.1, past the duration, yet the value stops at exactly 4.
        world.RunFrame(0.6f);
        Assert.Equal((4, false), (value.X, QVTween.IsAlive(handle)));
    }

    [Fact]
    public void A_tween_in_a_sequence_waits_for_its_start_time()
    {
        var progressValues = new List<float>();
        var sequenceIndex = QVTween.CreateNewTween().Index;
        var tweenIndex = QVTween.CreateNewTween().Index;
        // Both indices name the same tween, so the end index is inclusive.
        QVTween.Tweens[sequenceIndex] = QVTween.Tweens[sequenceIndex] with
        {
            Duration = 1,
            SequenceStartIndex = tweenIndex,
            SequenceEndIndex = tweenIndex,
        };
        // Paused at first; the sequence sets it going once its own time passes 0.5, which happens
        // between 0.4 and 0.8.
        QVTween.Tweens[tweenIndex] = QVTween.Tweens[tweenIndex] with
        {
            Duration = 1,
            IsPaused = true,
            SequenceTweenStartTime = 0.5f,
            UpdateCallback = (progress, _, _, _) => progressValues.Add(progress),
        };
        world.RunFrame(0.4f);
        Assert.Empty(progressValues);
        world.RunFrame(0.4f);
        world.RunFrame(0.4f);
        // The tween starts during the second frame, but advances by the length of the whole frame.
        Assert.Equal([0.4f, 0.8f], progressValues);
    }
}
