namespace Korvu.Engine.Rendering;

/// <summary>
/// The mood in which a camera sees things: one sun, its shadows, and the colours of what it does not reach.
/// </summary>
public sealed record Lighting
{
    /// <summary>Where the light comes from.</summary>
    public Vector3 TowardsLight { get; set; } = Vector3.Normalize(new Vector3(-0.45f, 0.85f, -0.45f));

    /// <summary>Multiplies the colours on the dark side.</summary>
    public Color Shade { get; set; } = new(0.66f, 0.56f, 0.76f);

    /// <summary>Added along the edges.</summary>
    public Color Rim { get; set; } = new(0.16f, 0.15f, 0.12f);

    /// <summary>Multiplies the ground under a shadow.</summary>
    public Color ShadowColor { get; set; } = new(0.70f, 0.58f, 0.74f);

    /// <summary>
    /// Shadows fall within this ball; the smaller it is, the sharper they are. With a radius of 0 there are none.
    /// </summary>
    public Vector3 ShadowCenter { get; set; }

    public float ShadowRadius { get; set; }
}
