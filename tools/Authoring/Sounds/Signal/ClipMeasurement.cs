using System.Numerics;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

static class ClipMeasurement
{
    static readonly int[] OctaveLimitsInHertz = [45, 90, 180, 355, 710, 1400, 2800, 5600, 11200, 20000];

    public static void Print(IEnumerable<string> files)
    {
        Console.WriteLine($"{"",-34}{"s",7}{"LUFS",7}{"loudest",8}{"peak",6}{"starts",7}{"end",5}{"seam",6}   "
            + "octaves from 63 Hz to 16 kHz, against the loudest");
        foreach (var file in files)
        {
            var clip = Clip.Load(file);
            var millisecondsUntilAudible = GetSecondsUntilAudible(clip, decibelsBelowPeak: 20) * 1000;
            var endPeak = clip.Channels.Max(channel => channel.TakeLast(48).Max(Math.Abs));
            var octaves = string.Join(" ", MeasureOctaveDecibels(clip).Select(decibels => $"{decibels,4:F0}"));
            var name = Path.GetFileNameWithoutExtension(file);
            Console.WriteLine(
                FormattableString.Invariant($"{name,-34}{clip.Seconds,7:F2}{Loudness.GetAverage(clip),7:F1}")
                + FormattableString.Invariant($"{Loudness.GetMaximum(clip),8:F1}{GetPeakDecibels(clip),6:F1}")
                + FormattableString.Invariant($"{millisecondsUntilAudible,5:F0}ms{Decibels.FromGain(endPeak),5:F0}")
                + FormattableString.Invariant($"{LoopSeam.MeasureAbruptnessInDecibels(clip),6:F1}   {octaves}"));
        }
    }

    public static double GetPeakDecibels(Clip clip) =>
        Decibels.FromGain(clip.Channels.Max(channel => channel.Max(Math.Abs)));

    public static double GetSecondsUntilAudible(Clip clip, double decibelsBelowPeak)
    {
        var threshold = Decibels.ToGain(GetPeakDecibels(clip) - decibelsBelowPeak);
        var startIndex = Enumerable.Range(0, clip.SampleCount)
            .First(i => Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i])) > threshold);
        return startIndex / (double)Sound.SampleRate;
    }

    static double[] MeasureOctaveDecibels(Clip clip)
    {
        const int blockSize = 16384;
        var octavePowers = new double[OctaveLimitsInHertz.Length - 1];
        for (var blockStart = 0; blockStart == 0
            || blockStart + blockSize <= clip.SampleCount; blockStart += blockSize / 2)
        {
            var block = new Complex[blockSize];
            for (var i = 0; i < blockSize && blockStart + i < clip.SampleCount; i++)
            {
                var window = 0.5 - 0.5 * Math.Cos(2 * Math.PI * i / blockSize);
                block[i] = (clip.Left[blockStart + i] + clip.Right[blockStart + i]) * window;
            }
            Fourier.Transform(block);
            for (var i = 1; i < blockSize / 2; i++)
            {
                var octave = Array.FindLastIndex(OctaveLimitsInHertz,
                    hertz => hertz <= i * (double)Sound.SampleRate / blockSize);
                if (octave >= 0 && octave < octavePowers.Length)
                    octavePowers[octave] += block[i].Magnitude * block[i].Magnitude;
            }
        }
        return octavePowers.Select(power => 10 * Math.Log10(Math.Max(power, 1e-12) / octavePowers.Max())).ToArray();
    }
}
