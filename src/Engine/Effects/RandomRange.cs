/*
 * Picks a random float from Low up to High, where a plain number converts to a range that yields
 * only itself.
 */
namespace Korvu.Engine.Effects;

public readonly record struct RandomRange(float Low, float High)
{
    public float Pick(Random random) => Low + (High - Low) * random.NextSingle();

    public static implicit operator RandomRange(float value) => new(value, value);

    public static implicit operator RandomRange((float Low, float High) bounds) => new(bounds.Low, bounds.High);
}
