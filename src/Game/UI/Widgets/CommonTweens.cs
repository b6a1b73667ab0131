using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

/// <summary>Animations that many widgets use.</summary>
public static class CommonTweens
{
    /// <summary>Grows and shrinks slightly all the time, to attract attention.</summary>
    public static TweenData Pulse => new()
    {
        AnimationType = AnimationType.Sequence, Loop = true,
        ChildTweens =
        [
            new(0, new(Scale("", 1, 1.14f, 0.45f, Ease.InOutSine))),
            new(0.45f, new(Scale("", 1.14f, 1, 0.45f, Ease.InOutSine))),
        ],
    };

    /// <summary>Shakes from side to side, to say no.</summary>
    public static TweenData Shake => new()
    {
        AnimationType = AnimationType.Sequence,
        ChildTweens = [new(0, new(Rotate(0, 5, 0.07f))), new(0.07f, new(Rotate(5, -5, 0.13f))),
            new(0.2f, new(Rotate(-5, 3, 0.12f))), new(0.32f, new(Rotate(3, 0, 0.1f)))],
    };

    /// <summary>A smaller shake for wide objects, whose ends would otherwise move too far.</summary>
    public static TweenData SmallShake => new()
    {
        AnimationType = AnimationType.Sequence,
        ChildTweens = [new(0, new(Rotate(0, 0.8f, 0.05f))), new(0.05f, new(Rotate(0.8f, -0.8f, 0.08f))),
            new(0.13f, new(Rotate(-0.8f, 0, 0.06f)))],
    };

    /// <summary>An object or one of its children grows slightly too large, then shrinks to its normal size.</summary>
    public static TweenData PopIn(string childPath = "") => Scale(childPath, 0.6f, 1, 0.28f, Ease.OutBack);

    public static TweenData PopOut(string childPath = "") => Scale(childPath, 1, 0, 0.16f, Ease.InBack);

    /// <summary>For a popup: its child "Frame" pops up, while its child "Scrim" darkens the screen.</summary>
    public static TweenData OpenPopup => Combine(PopIn("Frame"), Fade(0, 1, 0.15f, "Scrim"));

    public static TweenData ClosePopup => Combine(PopOut("Frame"), Fade(1, 0, 0.16f, "Scrim"));

    /// <summary>For whole screens.</summary>
    public static TweenData FadeIn => Fade(0, 1, 0.2f);

    public static TweenData FadeOut => Fade(1, 0, 0.14f);

    /// <summary>Lets the children of an object pop up one after the other.</summary>
    public static void PopInOneByOne(this SceneObject parent, float secondsBetween = 0.06f)
    {
        var delay = 0f;
        foreach (var child in parent.Children)
        {
            if (!child.IsActiveSelf)
                continue;
            child.LocalScale = new(0.001f);
            child.ScaleTo(1, 0.34f).WithEase(Ease.OutBack).WithDelay(delay);
            delay += secondsBetween;
        }
    }

    static TweenData Combine(params TweenData[] tweens) =>
        new()
        {
            AnimationType = AnimationType.Sequence,
            ChildTweens = [.. tweens.Select(static tween => new ChildTween(0, new(tween)))],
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
