using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>The moment at which a loop ends and starts again.</summary>
static class LoopSeam
{
    /// <summary>
    /// Moves the seam by up to 75 ms back or 35 ms forward, to where the sound is quietest. Ogg Vorbis distorts both
    /// ends of a file, which is only audible if the ends are loud.
    /// </summary>
    public static void MoveToQuietestMoment(ICollection<Clip> layers)
    {
        var sampleCount = layers.First().SampleCount;
        const int halfWindowLength = Sound.SampleRate / 250;
        double MeasureLoudness(int sampleIndex) => layers.Sum(layer => layer.Channels.Sum(channel =>
        {
            var loudness = 0.0;
            for (var i = sampleIndex - halfWindowLength; i < sampleIndex + halfWindowLength; i++)
                loudness += Math.Abs(channel[(i + sampleCount) % sampleCount])
                    + 8 * Math.Abs(
                        channel[(i + 1 + sampleCount) % sampleCount] - channel[(i + sampleCount) % sampleCount]);
            return loudness;
        }));
        var shift = Enumerable.Range(-30, 45).Select(step => step * Sound.SampleRate / 400).MinBy(MeasureLoudness);
        foreach (var channel in layers.SelectMany(layer => layer.Channels))
        {
            var shifted = channel.Select((_, i) => channel[(i + shift + sampleCount) % sampleCount]).ToArray();
            shifted.CopyTo(channel, 0);
        }
    }

    /// <summary>
    /// Measures how much more abruptly the sound changes at the seam than around the seam. Above 6 dB, a click may be
    /// audible.
    /// </summary>
    public static double MeasureAbruptnessInDecibels(Clip clip)
    {
        // Returns how far four neighbouring samples are from a smooth curve.
        double MeasureRoughness(int i)
        {
            var n = clip.SampleCount;
            return clip.Channels.Max(channel =>
                Math.Abs(channel[(i + 2 + n) % n] - 3.0 * channel[(i + 1 + n) % n]
                    + 3.0 * channel[(i + n) % n] - channel[(i - 1 + n) % n]));
        }
        var maxRoughnessNearby = Enumerable.Range(-2400, 4800).Where(i => Math.Abs(i) > 8).Max(MeasureRoughness);
        return Decibels.FromGain(Enumerable.Range(-3, 6).Max(MeasureRoughness) / Math.Max(maxRoughnessNearby, 0.003));
    }
}
