using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Lets a character rise from behind a widget, and breathe.</summary>
sealed class RiseAnimation : Component
{
    const float DelaySeconds = 0.16f, RiseSeconds = 0.4f, BreathSize = 0.008f, BreathsPerSecond = 0.35f;

    float remainingDistance;

    public float Distance { get; set; } = 220;

    protected override void OnEnable()
    {
        SetDistanceToRise(Distance);
        Tween.Start(Object, RiseSeconds, progress => SetDistanceToRise(Distance * (1 - progress)))
            .WithEase(Ease.OutBack).WithDelay(DelaySeconds);
    }

    protected override void Update() =>
        Object.LocalScale = new(1, 1 + MathF.Sin((float)(Time.Now * BreathsPerSecond % 1) * MathF.Tau) * BreathSize, 1);

    protected override void OnDisable()
    {
        Object.KillTweens();
        SetDistanceToRise(0);
    }

    void SetDistanceToRise(float newDistance)
    {
        // Adds to the position, because a layout may also move the object.
        Object.LocalPosition += new Vector3(0, remainingDistance - newDistance, 0);
        remainingDistance = newDistance;
    }
}
