namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>Something inside wants out: every few seconds the thing hops and shakes.</summary>
sealed class Rattle : Component
{
    const float Seconds = 0.5f, Hop = 5;

    float lifted;

    /// <summary>Seconds from one time to the next.</summary>
    public float Pause { get; set; } = 4;

    /// <summary>How far it leans, in degrees.</summary>
    public float Strength { get; set; } = 3;

    protected override void Update()
    {
        var phase = (float)(Time.Now % Pause) / Seconds;
        var swell = phase < 1 ? MathF.Sin(phase * MathF.PI) : 0;
        Object.LocalAngles = new(0, 0, MathF.Sin(phase * MathF.Tau * 3) * swell * Strength);
        // Only the difference is written, since a layout may move the object, too.
        var height = swell * Hop * Strength * 0.5f;
        Object.LocalPosition += new Vector3(0, height - lifted, 0);
        lifted = height;
    }
}
