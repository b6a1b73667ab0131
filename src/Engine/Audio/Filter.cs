namespace Korvu.Engine.Audio;

/// <summary>A second-order filter. The formulas are those of the "Audio EQ Cookbook".</summary>
public sealed class Filter
{
    double b0, b1, b2, a1, a2;

    Filter(double b0, double b1, double b2, double a0, double a1, double a2) =>
        (this.b0, this.b1, this.b2, this.a1, this.a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    static (double Cosine, double Alpha) CosineAndAlpha(double hertz, double q)
    {
        var w = 2 * Math.PI * Math.Min(hertz, Sound.SampleRate * 0.49) / Sound.SampleRate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }

    public static Filter HighPass(double hertz, double q = 0.707)
    {
        var (c, a) = CosineAndAlpha(hertz, q);
        return new((1 + c) / 2, -1 - c, (1 + c) / 2, 1 + a, -2 * c, 1 - a);
    }

    public static Filter BandPass(double hertz, double q)
    {
        var (c, a) = CosineAndAlpha(hertz, q);
        return new(a, 0, -a, 1 + a, -2 * c, 1 - a);
    }

    public static Filter Bell(double hertz, double decibels, double q = 1)
    {
        var (c, a) = CosineAndAlpha(hertz, q);
        var g = Math.Pow(10, decibels / 40);
        return new(1 + a * g, -2 * c, 1 - a * g, 1 + a / g, -2 * c, 1 - a / g);
    }

    /// <summary>Raises or lowers the volume of all frequencies above the given one.</summary>
    public static Filter HighShelf(double hertz, double decibels)
    {
        var (c, a) = CosineAndAlpha(hertz, 0.707);
        double g = Math.Pow(10, decibels / 40), r = 2 * Math.Sqrt(g) * a;
        return new(g * (g + 1 + (g - 1) * c + r), -2 * g * (g - 1 + (g + 1) * c), g * (g + 1 + (g - 1) * c - r),
            g + 1 - (g - 1) * c + r, 2 * (g - 1 - (g + 1) * c), g + 1 - (g - 1) * c - r);
    }

    public static Filter FromCoefficients(double b0, double b1, double b2, double a1, double a2) =>
        new(b0, b1, b2, 1, a1, a2);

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
