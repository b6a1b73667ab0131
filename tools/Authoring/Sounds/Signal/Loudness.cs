using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Measures loudness as people hear it, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    /// <summary>Returns the average loudness of a clip, without its quiet parts.</summary>
    public static double GetAverage(Clip clip)
    {
        var blocks = MeasureBlocks(clip, 0.4, 0.1);
        var audibleBlocks = blocks.Where(power => FromPower(power) > -70).ToList();
        if (audibleBlocks.Count == 0)
            return -70;
        var quietLimit = FromPower(audibleBlocks.Average()) - 10;
        return FromPower(audibleBlocks.Where(power => FromPower(power) > quietLimit).Average());
    }

    /// <summary>Returns the loudness of the loudest moment in a clip.</summary>
    /// <param name="window">The length of a moment in seconds. Silence is added to a shorter clip.</param>
    public static double GetMaximum(
        Clip clip, double window = 0.4, double step = 0.01) =>
            MeasureBlocks(clip, window, step).Select(FromPower).Max();

    static double FromPower(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    static List<double> MeasureBlocks(Clip clip, double window, double step)
    {
        // The two filters that ITU-R BS.1770 defines for 48 kHz.
        var headFilter = Filter.FromCoefficients(
            1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        var lowCutFilter = Filter.FromCoefficients(1, -2, 1, -1.99004745483398, 0.99007225036621);
        int size = Clip.CountSamples(window), stride = Clip.CountSamples(step);
        var powerSums = new double[clip.Length + 1];
        var sides = clip.Sides.Select(side => (float[])side.Clone()).ToArray();
        foreach (var side in sides)
        {
            headFilter.Apply(side);
            lowCutFilter.Apply(side);
        }
        for (var i = 0; i < clip.Length; i++)
            powerSums[i + 1] = powerSums[i] + (double)sides[0][i] * sides[0][i] + (double)sides[1][i] * sides[1][i];
        var blocks = new List<double>();
        for (var i = 0; i == 0 || i + size <= clip.Length; i += stride)
            blocks.Add((powerSums[Math.Min(i + size, clip.Length)] - powerSums[i]) / size);
        return blocks;
    }
}
