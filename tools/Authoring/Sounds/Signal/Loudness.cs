using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Measures loudness as people hear it, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    const double BlockSeconds = 0.4, SilenceLufs = -70;

    /// <summary>Ignores the quiet parts of the clip.</summary>
    public static double GetAverage(Clip clip)
    {
        var audiblePowers = MeasureBlockPowers(clip, stepSeconds: 0.1)
            .Where(power => ToLufs(power) > SilenceLufs).ToList();
        if (audiblePowers.Count == 0)
            return SilenceLufs;
        var quietLimit = ToLufs(audiblePowers.Average()) - 10;
        return ToLufs(audiblePowers.Where(power => ToLufs(power) > quietLimit).Average());
    }

    public static double GetMaximum(Clip clip, double stepSeconds = 0.01) =>
        MeasureBlockPowers(clip, stepSeconds).Select(ToLufs).Max();

    static double ToLufs(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    static List<double> MeasureBlockPowers(Clip clip, double stepSeconds)
    {
        // The two filters that ITU-R BS.1770 defines for 48 kHz.
        var highShelfFilter = Filter.FromCoefficients(
            1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        var lowCutFilter = Filter.FromCoefficients(1, -2, 1, -1.99004745483398, 0.99007225036621);
        int blockLength = Clip.CountSamples(BlockSeconds), stepLength = Clip.CountSamples(stepSeconds);
        var powerSums = new double[clip.SampleCount + 1];
        var sides = clip.Channels.Select(side => (float[])side.Clone()).ToArray();
        foreach (var side in sides)
        {
            highShelfFilter.Apply(side);
            lowCutFilter.Apply(side);
        }
        for (var i = 0; i < clip.SampleCount; i++)
            powerSums[i + 1] = powerSums[i] + (double)sides[0][i] * sides[0][i] + (double)sides[1][i] * sides[1][i];
        var powers = new List<double>();
        // A clip that is shorter than a block counts as one block with silence at the end.
        for (var start = 0; start == 0 || start + blockLength <= clip.SampleCount; start += stepLength)
        {
            var end = Math.Min(start + blockLength, clip.SampleCount);
            powers.Add((powerSums[end] - powerSums[start]) / blockLength);
        }
        return powers;
    }
}
