/*
 * Builds the tween descriptions that widgets share: pulses, shakes, pops and fades. Fade, Rotate
 * and Scale describe one movement each; the public members return these as they are, line them up
 * in time as ChildTweens, or start them together through Combine. They only return data for others
 * to play, except PopInChildrenOneByOne, which starts its tweens itself.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

public static class CommonTweens
{
    /// <summary>
    /// The second half ends at the scale where the first begins, so the loop has no jump. One beat
    /// takes 0.9 seconds.
    /// </summary>
    public static TweenData Pulse => new()
    {
        AnimationType = AnimationType.Sequence, Loop = true,
        ChildTweens =
        [
            new(StartTime: 0, new(Scale(childPath: "", 1, 1.14f, seconds: 0.45f, Ease.InOutSine))),
            new(StartTime: 0.45f, new(Scale(childPath: "", 1.14f, 1, seconds: 0.45f, Ease.InOutSine))),
        ],
    };

    /// <summary>
    /// Each turn starts at the time and angle where the one before it ends, and the last is back at
    /// 0 after 0.42 seconds. If a duration changes, the later start times must move with it.
    /// </summary>
    public static TweenData Shake => new()
    {
        AnimationType = AnimationType.Sequence,
        ChildTweens =
        [
            new(StartTime: 0, new(Rotate(0, 5, seconds: 0.07f))),
            new(StartTime: 0.07f, new(Rotate(5, -5, seconds: 0.13f))),
            new(StartTime: 0.2f, new(Rotate(-5, 3, seconds: 0.12f))),
            new(StartTime: 0.32f, new(Rotate(3, 0, seconds: 0.1f))),
        ],
    };

    /// <summary>For wide objects, whose ends would otherwise move too far.</summary>
    public static TweenData SmallShake => new()
    {
        AnimationType = AnimationType.Sequence,
        ChildTweens =
        [
            new(StartTime: 0, new(Rotate(0, 0.8f, seconds: 0.05f))),
            new(StartTime: 0.05f, new(Rotate(0.8f, -0.8f, seconds: 0.08f))),
            new(StartTime: 0.13f, new(Rotate(-0.8f, 0, seconds: 0.06f))),
        ],
    };

    public static TweenData PopIn(string childPath = "") => Scale(childPath, 0.6f, 1, seconds: 0.28f, Ease.OutBack);

    public static TweenData PopOut(string childPath = "") => Scale(childPath, 1, 0, seconds: 0.16f, Ease.InBack);

    /// <summary>The popup must have the children "Frame" and "Scrim".</summary>
    public static TweenData OpenPopup => Combine(PopIn("Frame"), Fade(0, 1, seconds: 0.15f, "Scrim"));

    /// <summary>
    /// Both parts last 0.16 seconds, so the scrim is gone just when the frame is.
    /// </summary>
    public static TweenData ClosePopup => Combine(PopOut("Frame"), Fade(1, 0, seconds: 0.16f, "Scrim"));

    public static TweenData FadeIn => Fade(0, 1, seconds: 0.2f);

    public static TweenData FadeOut => Fade(1, 0, seconds: 0.14f);

    public static void PopInChildrenOneByOne(this SceneObject parent, float secondsBetween = 0.06f)
    {
        var delay = 0f;
        foreach (var child in parent.Children)
        {
            // Inactive children take no turn, so they leave no gap in the rhythm.
            if (!child.IsActiveSelf)
                continue;
            // Shrunk at once, since a child still waiting for its delay would otherwise be seen in
            // full size.
            child.LocalScale = new(0.001f);
            child.ScaleTo(1, 0.34f).WithEase(Ease.OutBack).WithDelay(delay);
            delay += secondsBetween;
        }
    }

    /// <summary>
    /// All tweens start at 0, so this sequence runs them side by side.
    /// </summary>
    static TweenData Combine(params TweenData[] tweens) =>
        new()
        {
            AnimationType = AnimationType.Sequence,
            ChildTweens = [.. tweens.Select(static tween => new ChildTween(StartTime: 0, new(tween)))],
        };

    static TweenData Fade(float from, float to, float seconds, string childPath = "") =>
        new()
        {
            TargetPath = childPath, AnimationType = AnimationType.Fade, From = new(from), To = new(to),
            Seconds = seconds,
        };

    static TweenData Rotate(float from, float to, float seconds) =>
        new()
        {
            AnimationType = AnimationType.RotateZLocal, From = new(from), To = new(to), Seconds = seconds,
            Easing = Ease.InOutSine,
        };

    static TweenData Scale(string childPath, float from, float to, float seconds, Ease ease) =>
        new()
        {
            TargetPath = childPath, AnimationType = AnimationType.ScaleUniform, From = new(from), To = new(to),
            Seconds = seconds, Easing = ease,
        };
}
