namespace Korvu.Engine.Audio.Voices;

/// <summary>A resonator that amplifies one frequency, like air in a tube.</summary>
struct Resonance
{
    double a, b, c, y1, y2;

    public void Tune(double hertz, double bandwidth)
    {
        var r = Math.Exp(-Math.PI * bandwidth / Sound.SampleRate);
        (b, c) = (2 * r * Math.Cos(2 * Math.PI * hertz / Sound.SampleRate), -r * r);
        a = 1 - b - c;
    }

    public double Process(double x)
    {
        var y = a * x + b * y1 + c * y2;
        (y2, y1) = (y1, y);
        return y;
    }
}
