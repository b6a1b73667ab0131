namespace Korvu.Authoring.Sounds.Signal;

/// <summary>The last step for every sound: it gets the loudness of its category, and no peak is too high.</summary>
static class Master
{
    /// <summary>The highest peaks in dB: before encoding, which may add 2 dB, and in the finished file.</summary>
    const double Ceiling = -3.5, Highest = -1;

    /// <summary>Brings all layers together to this loudness. Their balance stays the same.</summary>
    public static void Music(ICollection<Clip> layers, double loudness)
    {
        var all = new Clip(layers.First().Length);
        foreach (var layer in layers)
            all.Add(layer);
        var gain = loudness - Loudness.Integrated(all);
        foreach (var layer in layers)
            Limit(layer.Gain(gain), loop: true);
    }

    /// <summary>A cue that cannot be heard within this many seconds seems late to a player.</summary>
    const double Latest = 0.045;

    public static Clip Cue(Clip clip, double loudness)
    {
        clip.Gain(loudness - Loudness.Loudest(clip));
        clip = clip.Trim();
        var late = Measure.Start(clip, belowPeak: 30) - Latest;
        if (late > 0)
            clip = clip.Cut(Clip.Samples(late), clip.Length - Clip.Samples(late)).FadeIn(0.01);
        return Limit(clip, loop: false);
    }

    /// <summary>Writes a cue or a voice, and checks the finished file.</summary>
    public static void Save(Clip clip, string path, double quality, bool mono = false)
    {
        clip.Save(path, quality, mono);
        while (Measure.Peak(Clip.Load(path)) is var peak && peak > Highest)
            clip.Gain(Highest - peak - 0.1).Save(path, quality, mono);
    }

    /// <summary>Lowers peaks. It starts 4 ms before each of them, and changes the volume smoothly.</summary>
    static Clip Limit(Clip clip, bool loop)
    {
        int n = clip.Length, ahead = Clip.Samples(0.004);
        var ceiling = Decibels.ToGain(Ceiling);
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
