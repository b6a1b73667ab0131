namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>Shakes an object every few seconds.</summary>
sealed class Rattle : Component
{
    const float Seconds = 0.5f, Hop = 5;

    float lifted;

    /// <summary>The time between two starts, in seconds.</summary>
    public float Pause { get; set; } = 4;

    /// <summary>The greatest angle, in degrees.</summary>
    public float Strength { get; set; } = 3;

    protected override void Update()
    {
        var phase = (float)(Time.Now % Pause) / Seconds;
        var swell = phase < 1 ? MathF.Sin(phase * MathF.PI) : 0;
        Object.LocalAngles = new(0, 0, MathF.Sin(phase * MathF.Tau * 3) * swell * Strength);
        // Only the difference is added, because a layout may move the object as well.
        var height = swell * Hop * Strength * 0.5f;
        Object.LocalPosition += new Vector3(0, height - lifted, 0);
        lifted = height;
    }
}
