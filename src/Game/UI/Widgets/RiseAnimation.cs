using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Lets a character rise from behind the widget in front of it. The character also stretches and shrinks slightly, as
/// if it were breathing.
/// </summary>
sealed class RiseAnimation : Component
{
    const float Delay = 0.16f, Seconds = 0.4f, BreathSize = 0.008f, BreathsPerSecond = 0.35f;

    float distanceBelow;

    public float Distance { get; set; } = 220;

    protected override void OnEnable()
    {
        SetDistanceBelow(Distance);
        Tween.Start(Object, Seconds, progress => SetDistanceBelow(Distance * (1 - progress)))
            .WithEase(Ease.OutBack).WithDelay(Delay);
    }

    protected override void Update() =>
        Object.LocalScale = new(1, 1 + MathF.Sin((float)(Time.Now * BreathsPerSecond % 1) * MathF.Tau) * BreathSize, 1);

    protected override void OnDisable()
    {
        Object.KillTweens();
        SetDistanceBelow(0);
    }

    /// <summary>Adds to the position instead of setting it, because a layout may also move the object.</summary>
    void SetDistanceBelow(float newDistance)
    {
        Object.LocalPosition += new Vector3(0, distanceBelow - newDistance, 0);
        distanceBelow = newDistance;
    }
}
