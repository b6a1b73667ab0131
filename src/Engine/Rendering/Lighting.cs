namespace Korvu.Engine.Rendering;

/// <summary>
/// The light in a camera's view: the direction of the sun, its shadows, and the colours of unlit surfaces.
/// </summary>
public sealed record Lighting
{
    /// <summary>The direction towards the light.</summary>
    public Vector3 TowardsLight { get; set; } = Vector3.Normalize(new Vector3(-0.45f, 0.85f, -0.45f));

    /// <summary>Multiplied with the colours on the unlit side.</summary>
    public Color ShadeColor { get; set; } = new(0.66f, 0.56f, 0.76f);

    /// <summary>Added to the colours at the edges of shapes.</summary>
    public Color RimColor { get; set; } = new(0.16f, 0.15f, 0.12f);

    /// <summary>Multiplied with the colours of the ground in a shadow.</summary>
    public Color ShadowColor { get; set; } = new(0.70f, 0.58f, 0.74f);

    /// <summary>
    /// The centre of the sphere that contains all shadows. The smaller the sphere, the sharper the shadows. With a
    /// radius of 0 there are none.
    /// </summary>
    public Vector3 ShadowCenter { get; set; }

    public float ShadowRadius { get; set; }
}
