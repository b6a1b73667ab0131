namespace Korvu.Engine.Effects;

/// <summary>One live particle. Who holds its system may write it: the change shows in the same frame.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>Seconds that it lives in all, and that are left.</summary>
    public float Lifetime, Remaining;

    /// <summary>Its height when its system's curve stands at 1.</summary>
    public float Size;

    /// <summary>Degrees, and degrees a second.</summary>
    public float Angle, Spin;

    public Color Color;

    /// <summary>Its own number from 0 to 1, which tells it from its neighbours.</summary>
    public float Chance;

    /// <summary>How much of its life is over, from 0 to 1.</summary>
    public readonly float Age => Lifetime > 0 ? 1 - Remaining / Lifetime : 1;
}
