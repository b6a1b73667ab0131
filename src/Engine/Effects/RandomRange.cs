namespace Korvu.Engine.Effects;

/// <summary>A range of random values for new particles. Write it as (2, 5), or as 3 for a fixed value.</summary>
public readonly record struct RandomRange(float Low, float High)
{
    public float Pick(Random random) => Low + (High - Low) * random.NextSingle();

    public static implicit operator RandomRange(float value) => new(value, value);

    public static implicit operator RandomRange((float Low, float High) bounds) => new(bounds.Low, bounds.High);
}
