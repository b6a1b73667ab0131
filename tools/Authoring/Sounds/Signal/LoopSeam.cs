using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>The moment at which a loop ends and starts again.</summary>
static class LoopSeam
{
    /// <summary>
    /// Shifts a loop so that it starts at a quiet moment. Ogg Vorbis changes the sound a little at both ends of a file,
    /// which nobody hears in a quiet moment.
    /// </summary>
    public static void MoveToQuietestMoment(ICollection<Clip> layers)
    {
        var length = layers.First().Length;
        const int halfWindow = Sound.SampleRate / 250;
        double MeasureActivity(int at) => layers.Sum(layer => layer.Sides.Sum(side =>
        {
            var sum = 0.0;
            for (var i = at - halfWindow; i < at + halfWindow; i++)
                sum += Math.Abs(side[(i + length) % length])
                    + 8 * Math.Abs(side[(i + 1 + length) % length] - side[(i + length) % length]);
            return sum;
        }));
        var shift = Enumerable.Range(-30, 45).Select(step => step * Sound.SampleRate / 400).MinBy(MeasureActivity);
        foreach (var side in layers.SelectMany(layer => layer.Sides))
        {
            var shifted = side.Select((_, i) => side[(i + shift + length) % length]).ToArray();
            shifted.CopyTo(side, 0);
        }
    }

    /// <summary>
    /// Returns how abruptly the sound changes at the seam, compared with the moments around it, in dB. Above 6,
    /// there may be an audible click.
    /// </summary>
    public static double MeasureAbruptness(Clip clip)
    {
        double MeasureChange(int i)
        {
            var n = clip.Length;
            return clip.Sides.Max(side =>
                Math.Abs(side[(i + 2 + n) % n] - 3.0 * side[(i + 1 + n) % n]
                    + 3.0 * side[(i + n) % n] - side[(i - 1 + n) % n]));
        }
        var largestChangeNearby = Enumerable.Range(-2400, 4800).Where(i => Math.Abs(i) > 8).Max(MeasureChange);
        return Decibels.FromGain(Enumerable.Range(-3, 6).Max(MeasureChange) / Math.Max(largestChangeNearby, 0.003));
    }
}
