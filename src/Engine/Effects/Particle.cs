namespace Korvu.Engine.Effects;

public struct Particle
{
    public Vector3 Position, Velocity;

    public float Lifetime, RemainingTime;

    /// <summary>The picture's height before <see cref="ParticleSystem.SizeOverLife"/> changes it.</summary>
    public float Size;

    /// <summary>In degrees, and in degrees per second.</summary>
    public float Angle, Spin;

    public Color Color;

    public float RandomValue;

    public readonly float LifeProgress => Lifetime > 0 ? 1 - RemainingTime / Lifetime : 1;
}
