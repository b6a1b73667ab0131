/*
 * Brings sounds to a target loudness and keeps their peaks under a ceiling. The layers of a loop
 * are changed in place, while a cue may be replaced by a shorter clip, so callers must use the
 * returned one. Both paths end in LimitPeaks, which has to follow the gain because the gain can
 * create new peaks. Save then decodes the written file, since encoding can change the peaks again.
 */
namespace Korvu.Authoring.Sounds.Signal;

static class Mastering
{
    /// <summary>Lower than <see cref="MaxPeakDecibelsInFile"/>, because encoding can raise peaks.</summary>
    const double MaxPeakDecibelsBeforeEncoding = -3.5;

    const double MaxPeakDecibelsInFile = -1;

    /// <summary>Players notice a longer delay.</summary>
    const double MaxSecondsUntilAudible = 0.045;

    public static void NormalizeLoop(ICollection<Clip> layers, double targetLoudness)
    {
        var mix = new Clip(layers.First().SampleCount);
        foreach (var layer in layers)
            mix.Add(layer);
        // One gain, measured on the mix, goes to all layers. Separate measurements would pull
        // quiet layers up to loud ones.
        var decibels = targetLoudness - Loudness.GetAverage(mix);
        foreach (var layer in layers)
            LimitPeaks(layer.ApplyGain(decibels), isLoop: true);
    }

    /// <summary>Also removes the silence at both ends and shortens a long quiet start.</summary>
    public static Clip NormalizeCue(Clip clip, double targetLoudness)
    {
        clip.ApplyGain(targetLoudness - Loudness.GetMaximum(clip));
        clip = clip.Trim();
        // Runs after Trim, so that silence at the start does not count as delay. A cue that
        // becomes audible after 0.105 s loses its first 0.06 s.
        var excessSeconds = ClipMeasurement.GetSecondsUntilAudible(clip, decibelsBelowPeak: 30)
            - MaxSecondsUntilAudible;
        if (excessSeconds > 0)
        {
            var excessSampleCount = Clip.CountSamples(excessSeconds);
            // The cut can land in the middle of a wave, so a short fade keeps the new start from
            // clicking.
            clip = clip.CopyRange(excessSampleCount, clip.SampleCount - excessSampleCount).FadeIn(seconds: 0.01);
        }
        return LimitPeaks(clip, isLoop: false);
    }

    public static void Save(Clip clip, string path, double quality, bool mono = false)
    {
        clip.Save(path, quality, mono);
        // Encodes again until the decoded peak fits. A peak of -0.4 dB lowers the clip by 0.7 dB,
        // of which 0.1 dB is a margin. The caller's clip gets quieter too.
        while (ClipMeasurement.GetPeakDecibels(Clip.Load(path)) is var peakDecibels
            && peakDecibels > MaxPeakDecibelsInFile)
            clip.ApplyGain(MaxPeakDecibelsInFile - peakDecibels - 0.1).Save(path, quality, mono);
    }

    static Clip LimitPeaks(Clip clip, bool isLoop)
    {
        int length = clip.SampleCount, windowRadius = Clip.CountSamples(0.004);
        var maxAmplitude = Decibels.ToGain(MaxPeakDecibelsBeforeEncoding);
        var maxGains = new double[length];
        for (var i = 0; i < length; i++)
            maxGains[i] = Math.Min(
                1, maxAmplitude / Math.Max(1e-9, Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i]))));
        if (maxGains.Min() >= 1)
            return clip;
        // Windows reach past both ends. In a loop of 10 samples, index -3 reads 7, so the gain
        // stays continuous across the seam. Otherwise, the outside asks for no reduction.
        double GetGain(double[] gains, int i) =>
            isLoop ? gains[(i % length + length) % length] : i < 0 || i >= length ? 1 : gains[i];

        // Finds the lowest gain in the window around each sample.
        var lowestNearbyGains = new double[length];
        var candidateIndexes = new LinkedList<int>();
        for (var i = -windowRadius; i < length + windowRadius; i++)
        {
            // A later gain that is equal or lower makes earlier candidates useless. The rest rise
            // from first to last, so the first is the minimum from i - 2 * windowRadius to i, a
            // window centred on i - windowRadius.
            while (candidateIndexes.Last is { } last && GetGain(maxGains, last.Value) >= GetGain(maxGains, i))
                candidateIndexes.RemoveLast();
            candidateIndexes.AddLast(i);
            if (candidateIndexes.First!.Value < i - 2 * windowRadius)
                candidateIndexes.RemoveFirst();
            if (i - windowRadius >= 0 && i - windowRadius < length)
                lowestNearbyGains[i - windowRadius] = GetGain(maxGains, candidateIndexes.First!.Value);
        }
        // Averaging the minimums turns steps into ramps. In a loop, each averaged window contains
        // the current sample, so the mean does not exceed what that sample allows.
        var windowSum = 0.0;
        for (var i = -windowRadius; i <= windowRadius; i++)
            windowSum += GetGain(lowestNearbyGains, i);
        for (var i = 0; i < length; i++)
        {
            var gain = (float)(windowSum / (2 * windowRadius + 1));
            clip.Left[i] *= gain;
            clip.Right[i] *= gain;
            windowSum +=
                GetGain(lowestNearbyGains, i + windowRadius + 1) - GetGain(lowestNearbyGains, i - windowRadius);
        }
        return clip;
    }
}
