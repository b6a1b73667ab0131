/*
 * Tilts and lifts its object for the first half second of each interval, reading the shared clock,
 * so that objects with equal intervals move in step.
 */
namespace Korvu.Game.Screens.Rewards.Chests;

sealed class RattleAnimation : Component
{
    const float RattleSeconds = 0.5f, HopHeightPerDegree = 2.5f;

    float addedHeight;

    public float IntervalSeconds { get; set; } = 4;
    public float MaxDegrees { get; set; } = 3;

    protected override void Update()
    {
        var progress = (float)(Time.Now % IntervalSeconds) / RattleSeconds;
        // Progress passes 1 when the shake ends, and intensity then stays 0 until the next
        // interval.
        var intensity = progress < 1 ? MathF.Sin(progress * MathF.PI) : 0;
        Object.LocalAngles = new(0, 0, MathF.Sin(progress * MathF.Tau * 3) * intensity * MaxDegrees);
        // Only the difference is added, because a layout may move the object as well.
        var height = intensity * HopHeightPerDegree * MaxDegrees;
        Object.LocalPosition += new Vector3(0, height - addedHeight, 0);
        addedHeight = height;
    }
}
