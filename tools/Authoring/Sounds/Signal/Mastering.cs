namespace Korvu.Authoring.Sounds.Signal;

/// <summary>
/// The last step for every sound: gives it the loudness of its category, and lowers peaks that are too high.
/// </summary>
static class Mastering
{
    /// <summary>The highest allowed peaks in dB. Encoding can raise a peak by 2 dB.</summary>
    const double MaxPeakBeforeEncoding = -3.5, MaxFilePeak = -1;

    /// <summary>A short sound must be audible within this many seconds. Otherwise players notice a delay.</summary>
    const double MaxStartDelay = 0.045;

    /// <summary>Gives the layers of a loop this loudness when they play together, and keeps their balance.</summary>
    public static void NormalizeLayers(ICollection<Clip> layers, double loudness)
    {
        var mix = new Clip(layers.First().Length);
        foreach (var layer in layers)
            mix.Add(layer);
        var gain = loudness - Loudness.GetAverage(mix);
        foreach (var layer in layers)
            LimitPeaks(layer.ApplyGain(gain), loop: true);
    }

    public static Clip NormalizeCue(Clip clip, double loudness)
    {
        clip.ApplyGain(loudness - Loudness.GetMaximum(clip));
        clip = clip.Trim();
        var excessDelay = ClipMeasurement.FindStart(clip, belowPeak: 30) - MaxStartDelay;
        if (excessDelay > 0)
        {
            var excessSamples = Clip.CountSamples(excessDelay);
            clip = clip.CopyRange(excessSamples, clip.Length - excessSamples).FadeIn(0.01);
        }
        return LimitPeaks(clip, loop: false);
    }

    /// <summary>Saves the clip. If the peaks of the file are too high, lowers the volume and saves it again.</summary>
    public static void Save(Clip clip, string path, double quality, bool mono = false)
    {
        clip.Save(path, quality, mono);
        while (ClipMeasurement.GetPeakDecibels(Clip.Load(path)) is var peak && peak > MaxFilePeak)
            clip.ApplyGain(MaxFilePeak - peak - 0.1).Save(path, quality, mono);
    }

    /// <summary>
    /// Lowers the volume around each peak that is too high. The change is smooth and starts 8 ms before the peak.
    /// </summary>
    static Clip LimitPeaks(Clip clip, bool loop)
    {
        int n = clip.Length, windowRadius = Clip.CountSamples(0.004);
        var ceiling = Decibels.ToGain(MaxPeakBeforeEncoding);
        var neededGains = new double[n];
        for (var i = 0; i < n; i++)
            neededGains[i] = Math.Min(
                1, ceiling / Math.Max(1e-9, Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i]))));
        if (neededGains.Min() >= 1)
            return clip;
        double GetGain(double[] gains, int i) => loop ? gains[(i % n + n) % n] : i < 0 || i >= n ? 1 : gains[i];

        // A sliding minimum: the lowest gain that is needed within the window around each sample.
        var lowestGains = new double[n];
        var minimumCandidates = new LinkedList<int>();
        for (var i = -windowRadius; i < n + windowRadius; i++)
        {
            while (minimumCandidates.Last is { } last && GetGain(neededGains, last.Value) >= GetGain(neededGains, i))
                minimumCandidates.RemoveLast();
            minimumCandidates.AddLast(i);
            if (minimumCandidates.First!.Value < i - 2 * windowRadius)
                minimumCandidates.RemoveFirst();
            if (i - windowRadius >= 0 && i - windowRadius < n)
                lowestGains[i - windowRadius] = GetGain(neededGains, minimumCandidates.First!.Value);
        }
        var sum = 0.0;
        for (var i = -windowRadius; i <= windowRadius; i++)
            sum += GetGain(lowestGains, i);
        for (var i = 0; i < n; i++)
        {
            var gain = (float)(sum / (2 * windowRadius + 1));
            clip.Left[i] *= gain;
            clip.Right[i] *= gain;
            sum += GetGain(lowestGains, i + windowRadius + 1) - GetGain(lowestGains, i - windowRadius);
        }
        return clip;
    }
}
