using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Measures loudness as people hear it, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    /// <summary>The length of a measured block. Silence is added to a shorter clip.</summary>
    const double BlockSeconds = 0.4;

    /// <summary>Returns the average loudness of a clip, without its quiet parts.</summary>
    public static double GetAverage(Clip clip)
    {
        var audiblePowers = MeasureBlockPowers(clip, stepSeconds: 0.1).Where(power => ToLufs(power) > -70).ToList();
        if (audiblePowers.Count == 0)
            return -70;
        var quietLimit = ToLufs(audiblePowers.Average()) - 10;
        return ToLufs(audiblePowers.Where(power => ToLufs(power) > quietLimit).Average());
    }

    /// <summary>Returns the loudness of the loudest moment in a clip.</summary>
    public static double GetMaximum(Clip clip, double stepSeconds = 0.01) =>
        MeasureBlockPowers(clip, stepSeconds).Select(ToLufs).Max();

    static double ToLufs(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    static List<double> MeasureBlockPowers(Clip clip, double stepSeconds)
    {
        // The two filters that ITU-R BS.1770 defines for 48 kHz.
        var highShelfFilter = Filter.FromCoefficients(
            1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        var lowCutFilter = Filter.FromCoefficients(1, -2, 1, -1.99004745483398, 0.99007225036621);
        int size = Clip.CountSamples(BlockSeconds), stride = Clip.CountSamples(stepSeconds);
        var powerSums = new double[clip.Length + 1];
        var sides = clip.Sides.Select(side => (float[])side.Clone()).ToArray();
        foreach (var side in sides)
        {
            highShelfFilter.Apply(side);
            lowCutFilter.Apply(side);
        }
        for (var i = 0; i < clip.Length; i++)
            powerSums[i + 1] = powerSums[i] + (double)sides[0][i] * sides[0][i] + (double)sides[1][i] * sides[1][i];
        var powers = new List<double>();
        for (var i = 0; i == 0 || i + size <= clip.Length; i += stride)
            powers.Add((powerSums[Math.Min(i + size, clip.Length)] - powerSums[i]) / size);
        return powers;
    }
}
