namespace Korvu.Engine.Rendering;

public sealed record Lighting
{
    /// <summary>A unit vector.</summary>
    public Vector3 TowardsLight { get; set; } = Vector3.Normalize(new Vector3(-0.45f, 0.85f, -0.45f));

    /// <summary>Multiplied with the colours of surfaces that face away from the light.</summary>
    public Color ShadeColor { get; set; } = new(0.66f, 0.56f, 0.76f);

    /// <summary>Added to the colours along the edges of objects, as a thin rim of light.</summary>
    public Color RimColor { get; set; } = new(0.16f, 0.15f, 0.12f);

    /// <summary>Multiplied with the colours of surfaces on which a shadow falls.</summary>
    public Color ShadowColor { get; set; } = new(0.70f, 0.58f, 0.74f);

    public Vector3 ShadowAreaCenter { get; set; }

    /// <summary>
    /// Shadows appear only within this distance of the centre. A smaller area makes them sharper. 0 turns them off.
    /// </summary>
    public float ShadowAreaRadius { get; set; }
}
