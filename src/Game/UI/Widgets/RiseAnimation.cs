using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Lets an object rise from below when it appears, slightly later than the objects in front of it. Afterwards it
/// stretches and shrinks slightly, as if it were breathing.
/// </summary>
sealed class RiseAnimation : Component
{
    const float Delay = 0.16f, Seconds = 0.4f, BreathSize = 0.008f, BreathsPerSecond = 0.35f;

    float depth;

    public float Distance { get; set; } = 220;

    protected override void OnEnable()
    {
        SetDepth(Distance);
        Tween.Of(Object, Seconds, amount => SetDepth(Distance * (1 - amount))).With(Ease.OutBack).After(Delay);
    }

    protected override void Update() =>
        Object.LocalScale = new(1, 1 + MathF.Sin((float)(Time.Now * BreathsPerSecond % 1) * MathF.Tau) * BreathSize, 1);

    protected override void OnDisable()
    {
        Object.KillTweens();
        SetDepth(0);
    }

    /// <summary>Changes the position relatively, because a layout may also move the object.</summary>
    void SetDepth(float newDepth)
    {
        Object.LocalPosition += new Vector3(0, depth - newDepth, 0);
        depth = newDepth;
    }
}
