using System.Numerics;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Measures clips, and prints the results for finished files.</summary>
static class ClipMeasurement
{
    static readonly int[] octaveLimitsInHertz = [45, 90, 180, 355, 710, 1400, 2800, 5600, 11200, 20000];

    public static void Print(IEnumerable<string> files)
    {
        Console.WriteLine($"{"",-34}{"s",7}{"LUFS",7}{"loudest",8}{"peak",6}{"starts",7}{"end",5}{"seam",6}   "
            + "octaves from 63 Hz to 16 kHz, against the loudest");
        foreach (var file in files)
        {
            var clip = Clip.Load(file);
            var endPeak = clip.Sides.Max(side => side.TakeLast(48).Max(Math.Abs));
            var octaves = string.Join(" ", MeasureOctaves(clip).Select(band => $"{band,4:F0}"));
            var name = Path.GetFileNameWithoutExtension(file);
            Console.WriteLine(
                FormattableString.Invariant($"{name,-34}{clip.Seconds,7:F2}{Loudness.GetAverage(clip),7:F1}")
                + FormattableString.Invariant($"{Loudness.GetMaximum(clip),8:F1}{GetPeakDecibels(clip),6:F1}")
                + FormattableString.Invariant($"{FindStart(clip, 20) * 1000,5:F0}ms{Decibels.FromGain(endPeak),5:F0}")
                + FormattableString.Invariant($"{LoopSeam.MeasureAbruptness(clip),6:F1}   {octaves}"));
        }
    }

    public static double GetPeakDecibels(Clip clip) => Decibels.FromGain(clip.Sides.Max(side => side.Max(Math.Abs)));

    /// <summary>Returns the time in seconds at which a clip becomes audible.</summary>
    /// <param name="belowPeak">The clip counts as audible from this many dB below its peak.</param>
    public static double FindStart(Clip clip, double belowPeak)
    {
        var threshold = Decibels.ToGain(GetPeakDecibels(clip) - belowPeak);
        var start = Enumerable.Range(0, clip.Length)
            .First(i => Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i])) > threshold);
        return start / (double)Sound.SampleRate;
    }

    static double[] MeasureOctaves(Clip clip)
    {
        const int size = 16384;
        var powers = new double[octaveLimitsInHertz.Length - 1];
        for (var start = 0; start == 0 || start + size <= clip.Length; start += size / 2)
        {
            var block = new Complex[size];
            for (var i = 0; i < size && start + i < clip.Length; i++)
            {
                var window = 0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size);
                block[i] = (clip.Left[start + i] + clip.Right[start + i]) * window;
            }
            Fourier.Transform(block);
            for (var i = 1; i < size / 2; i++)
            {
                var band =
                    Array.FindLastIndex(octaveLimitsInHertz, hertz => hertz <= i * (double)Sound.SampleRate / size);
                if (band >= 0 && band < powers.Length)
                    powers[band] += block[i].Magnitude * block[i].Magnitude;
            }
        }
        return powers.Select(power => 10 * Math.Log10(Math.Max(power, 1e-12) / powers.Max())).ToArray();
    }
}
