using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>The place where the end of a loop meets its start.</summary>
static class Seam
{
    /// <summary>
    /// Moves the start of all layers of a loop to the quietest moment near it. There the errors that Ogg Vorbis makes
    /// at both ends cannot be heard.
    /// </summary>
    public static void Move(ICollection<Clip> layers)
    {
        var length = layers.First().Length;
        const int window = Sound.Rate / 250;
        double Restlessness(int at) => layers.Sum(layer => layer.Sides.Sum(side =>
        {
            var sum = 0.0;
            for (var i = at - window; i < at + window; i++)
                sum += Math.Abs(side[(i + length) % length])
                    + 8 * Math.Abs(side[(i + 1 + length) % length] - side[(i + length) % length]);
            return sum;
        }));
        var calmest = Enumerable.Range(-30, 45).Select(step => step * Sound.Rate / 400).MinBy(Restlessness);
        foreach (var side in layers.SelectMany(layer => layer.Sides))
        {
            var turned = side.Select((_, i) => side[(i + calmest + length) % length]).ToArray();
            turned.CopyTo(side, 0);
        }
    }

    /// <summary>
    /// How abrupt the change at the seam is, compared with those around it, in dB. Above 6 it may click.
    /// </summary>
    public static double Sharpness(Clip clip)
    {
        double Bend(int i)
        {
            var n = clip.Length;
            return clip.Sides.Max(side =>
                Math.Abs(side[(i + 2 + n) % n] - 3.0 * side[(i + 1 + n) % n]
                    + 3.0 * side[(i + n) % n] - side[(i - 1 + n) % n]));
        }
        var around = Enumerable.Range(-2400, 4800).Where(i => Math.Abs(i) > 8).Max(Bend);
        return Decibels.Of(Enumerable.Range(-3, 6).Max(Bend) / Math.Max(around, 0.003));
    }
}
