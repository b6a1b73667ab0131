/*
 * Finds a colour by scanning the stops in order, which therefore must be given by ascending
 * position.
 */
namespace Korvu.Engine.Rendering;

/// <summary>A colour for each number from 0 to 1, interpolated between the given stops.</summary>
public sealed class Gradient(params (float Position, Color Color)[] stops)
{
    public static Gradient Fade { get; } = new((0, Color.White), (1, Color.Clear));

    public Color this[float position]
    {
        get
        {
            // Position 0.25 in Fade ends the scan at i = 1 and gives Lerp the fraction 0.25.
            for (var i = 0; i < stops.Length; i++)
                if (stops[i].Position > position)
                    return i == 0 ? stops[0].Color
                        : Color.Lerp(stops[i - 1].Color, stops[i].Color,
                            (position - stops[i - 1].Position) / (stops[i].Position - stops[i - 1].Position));
            return stops[^1].Color;
        }
    }
}
