namespace Korvu.Engine.Audio;

/// <summary>A second-order filter. The formulas are those of the "Audio EQ Cookbook".</summary>
public sealed class Filter
{
    double b0, b1, b2, a1, a2;

    Filter(double b0, double b1, double b2, double a0, double a1, double a2) =>
        (this.b0, this.b1, this.b2, this.a1, this.a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    static (double Cosine, double Alpha) GetCosineAndAlpha(double hertz, double q)
    {
        var angle = 2 * Math.PI * Math.Min(hertz, Sound.SampleRate * 0.49) / Sound.SampleRate;
        return (Math.Cos(angle), Math.Sin(angle) / (2 * q));
    }

    public static Filter HighPass(double hertz, double q = 0.707)
    {
        var (cosine, alpha) = GetCosineAndAlpha(hertz, q);
        return new((1 + cosine) / 2, -1 - cosine, (1 + cosine) / 2, 1 + alpha, -2 * cosine, 1 - alpha);
    }

    public static Filter BandPass(double hertz, double q)
    {
        var (cosine, alpha) = GetCosineAndAlpha(hertz, q);
        return new(alpha, 0, -alpha, 1 + alpha, -2 * cosine, 1 - alpha);
    }

    public static Filter Bell(double hertz, double decibels, double q = 1)
    {
        var (cosine, alpha) = GetCosineAndAlpha(hertz, q);
        var rootOfGain = Math.Pow(10, decibels / 40);
        return new(1 + alpha * rootOfGain, -2 * cosine, 1 - alpha * rootOfGain,
            1 + alpha / rootOfGain, -2 * cosine, 1 - alpha / rootOfGain);
    }

    public static Filter HighShelf(double hertz, double decibels)
    {
        var (cosine, alpha) = GetCosineAndAlpha(hertz, q: 0.707);
        var rootOfGain = Math.Pow(10, decibels / 40);
        var scaledAlpha = 2 * Math.Sqrt(rootOfGain) * alpha;
        return new(
            rootOfGain * (rootOfGain + 1 + (rootOfGain - 1) * cosine + scaledAlpha),
            -2 * rootOfGain * (rootOfGain - 1 + (rootOfGain + 1) * cosine),
            rootOfGain * (rootOfGain + 1 + (rootOfGain - 1) * cosine - scaledAlpha),
            rootOfGain + 1 - (rootOfGain - 1) * cosine + scaledAlpha,
            2 * (rootOfGain - 1 - (rootOfGain + 1) * cosine),
            rootOfGain + 1 - (rootOfGain - 1) * cosine - scaledAlpha);
    }

    public static Filter FromCoefficients(double b0, double b1, double b2, double a1, double a2) =>
        new(b0, b1, b2, a0: 1, a1, a2);

    /// <summary>Filters the samples of one channel in place.</summary>
    public void Apply(Span<float> samples)
    {
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            double x = samples[i], y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            // Processors are very slow with extremely small numbers.
            if (Math.Abs(y) < 1e-15)
                y = 0;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            samples[i] = (float)y;
        }
    }
}
