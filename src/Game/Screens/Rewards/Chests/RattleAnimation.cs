namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>Shakes an object every few seconds.</summary>
sealed class RattleAnimation : Component
{
    const float ShakeTime = 0.5f, HopHeightPerDegree = 2.5f;

    float currentHeight;

    /// <summary>The time from the start of a shake to the start of the next one, in seconds.</summary>
    public float Interval { get; set; } = 4;

    /// <summary>The greatest angle, in degrees. It also determines how high the object hops.</summary>
    public float Strength { get; set; } = 3;

    protected override void Update()
    {
        var phase = (float)(Time.Now % Interval) / ShakeTime;
        var intensity = phase < 1 ? MathF.Sin(phase * MathF.PI) : 0;
        Object.LocalAngles = new(0, 0, MathF.Sin(phase * MathF.Tau * 3) * intensity * Strength);
        // Only the difference is added, because a layout may move the object as well.
        var height = intensity * HopHeightPerDegree * Strength;
        Object.LocalPosition += new Vector3(0, height - currentHeight, 0);
        currentHeight = height;
    }
}
