namespace Korvu.Authoring.Sounds.Signal;

/// <summary>
/// The last step for every sound: gives it the loudness of its category, and lowers peaks that are too high.
/// </summary>
static class Mastering
{
    /// <summary>The highest allowed peaks in dB. Encoding can raise the peaks by 2 dB.</summary>
    const double MaxPeakBeforeEncoding = -3.5, MaxFilePeak = -1;

    /// <summary>Gives all layers together this loudness. Their balance stays the same.</summary>
    public static void NormalizeLayers(ICollection<Clip> layers, double loudness)
    {
        var all = new Clip(layers.First().Length);
        foreach (var layer in layers)
            all.Add(layer);
        var gain = loudness - Loudness.GetIntegrated(all);
        foreach (var layer in layers)
            Limit(layer.ApplyGain(gain), loop: true);
    }

    /// <summary>A short sound must be audible within this many seconds. Otherwise players notice a delay.</summary>
    const double MaxStartDelay = 0.045;

    public static Clip NormalizeCue(Clip clip, double loudness)
    {
        clip.ApplyGain(loudness - Loudness.GetLoudestMoment(clip));
        clip = clip.Trim();
        var excess = ClipMeasurement.FindStart(clip, belowPeak: 30) - MaxStartDelay;
        if (excess > 0)
            clip = clip.Cut(Clip.CountSamples(excess), clip.Length - Clip.CountSamples(excess)).FadeIn(0.01);
        return Limit(clip, loop: false);
    }

    /// <summary>Writes the file, and repeats this with a lower volume until its peaks are low enough.</summary>
    public static void Save(Clip clip, string path, double quality, bool mono = false)
    {
        clip.Save(path, quality, mono);
        while (ClipMeasurement.GetPeak(Clip.Load(path)) is var peak && peak > MaxFilePeak)
            clip.ApplyGain(MaxFilePeak - peak - 0.1).Save(path, quality, mono);
    }

    /// <summary>
    /// Lowers the volume around each peak that is too high. The change is smooth and starts 4 ms before the peak.
    /// </summary>
    static Clip Limit(Clip clip, bool loop)
    {
        int n = clip.Length, ahead = Clip.CountSamples(0.004);
        var ceiling = Decibels.ToGain(MaxPeakBeforeEncoding);
        var needed = new double[n];
        for (var i = 0; i < n; i++)
            needed[i] = Math.Min(
                1, ceiling / Math.Max(1e-9, Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i]))));
        if (needed.Min() >= 1)
            return clip;
        double At(double[] a, int i) => loop ? a[(i % n + n) % n] : i < 0 || i >= n ? 1 : a[i];

        var lowest = new double[n];
        var window = new LinkedList<int>();
        for (var i = -ahead; i < n + ahead; i++)
        {
            while (window.Last is { } last && At(needed, last.Value) >= At(needed, i))
                window.RemoveLast();
            window.AddLast(i);
            if (window.First!.Value < i - 2 * ahead)
                window.RemoveFirst();
            if (i - ahead >= 0 && i - ahead < n)
                lowest[i - ahead] = At(needed, window.First!.Value);
        }
        var sum = 0.0;
        for (var i = -ahead; i <= ahead; i++)
            sum += At(lowest, i);
        for (var i = 0; i < n; i++)
        {
            var gain = (float)(sum / (2 * ahead + 1));
            clip.Left[i] *= gain;
            clip.Right[i] *= gain;
            sum += At(lowest, i + ahead + 1) - At(lowest, i - ahead);
        }
        return clip;
    }
}
