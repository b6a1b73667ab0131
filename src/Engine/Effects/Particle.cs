namespace Korvu.Engine.Effects;

/// <summary>
/// An active particle of a <see cref="ParticleSystem"/>. Other code can change it, for example to guide it to a
/// target.
/// </summary>
public struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>The total lifetime and the remaining time, in seconds.</summary>
    public float Lifetime, RemainingTime;

    /// <summary>The picture's height, without the factor from <see cref="ParticleSystem.SizeOverLife"/>.</summary>
    public float Size;

    /// <summary>The rotation in degrees, and its change in degrees per second.</summary>
    public float Angle, Spin;

    public Color Color;

    /// <summary>A random number from 0 to 1, for differences between the particles.</summary>
    public float RandomValue;

    /// <summary>The elapsed fraction of the particle's lifetime, from 0 to 1.</summary>
    public readonly float LifeProgress => Lifetime > 0 ? 1 - RemainingTime / Lifetime : 1;
}
