using System.Numerics;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Creates the echo of sounds in a wooden hall.</summary>
sealed class Reverb
{
    /// <summary>The echo of a single click. The echoes of all other sounds are calculated from it.</summary>
    readonly Clip clickEcho;

    /// <param name="decaySeconds">How long an echo of medium pitch takes to fade by 60 dB.</param>
    /// <param name="echoDelay">About how many seconds pass until the echo starts.</param>
    public Reverb(double decaySeconds, double echoDelay)
    {
        var random = new Random(5);
        clickEcho = new Clip(Clip.CountSamples(echoDelay + decaySeconds * 1.3));
        // High sounds fade faster than low ones.
        foreach (var (hertz, relativeDuration, level) in new[] { (180.0, 1.15, 0.5), (500, 1.1, 0.8), (1400, 1.0, 0.8),
            (3600, 0.7, 0.55), (8000, 0.42, 0.3) })
            foreach (var side in clickEcho.Sides)
            {
                var noise = new float[side.Length];
                for (var i = Clip.CountSamples(echoDelay); i < noise.Length; i++)
                    noise[i] = (float)(random.NextDouble() * 2 - 1);
                Filter.BandPass(hertz, 0.8).Apply(noise);
                for (var i = 0; i < noise.Length; i++)
                {
                    var t = i / (double)Sound.SampleRate - echoDelay;
                    if (t > 0)
                        side[i] += (float)(noise[i] * level * Math.Min(1, t / 0.03)
                            * Math.Pow(10, -3 * t / (decaySeconds * relativeDuration)));
                }
            }
        foreach (var side in clickEcho.Sides)
            for (var reflection = 0; reflection < 7; reflection++)
            {
                var delay = echoDelay * (0.6 + reflection * 0.45 + random.NextDouble() * 0.3);
                side[Clip.CountSamples(delay)] += (float)((reflection % 2 == 0 ? 1 : -1) * 2.2 / (reflection + 2));
            }
        var power = clickEcho.Sides.Sum(side => side.Sum(x => (double)x * x)) / 2;
        clickEcho.ApplyGain(-10 * Math.Log10(power));
    }

    /// <summary>Returns only the echo, which is longer than the clip.</summary>
    public Clip CreateEcho(Clip clip)
    {
        var result = new Clip(clip.Length + clickEcho.Length);
        for (var side = 0; side < 2; side++)
            Convolve(clip.Sides[side], clickEcho.Sides[side], result.Sides[side]);
        return result;
    }

    static void Convolve(float[] sound, float[] echo, float[] result)
    {
        var size = 1;
        while (size < echo.Length * 2)
            size *= 2;
        var step = size - echo.Length;
        var spectrum = new Complex[size];
        for (var i = 0; i < echo.Length; i++)
            spectrum[i] = echo[i];
        Fourier.Transform(spectrum);
        for (var start = 0; start < sound.Length; start += step)
        {
            var block = new Complex[size];
            for (var i = 0; i < step && start + i < sound.Length; i++)
                block[i] = sound[start + i];
            Fourier.Transform(block);
            for (var i = 0; i < size; i++)
                block[i] = Complex.Conjugate(block[i] * spectrum[i]);
            Fourier.Transform(block);
            for (var i = 0; i < size && start + i < result.Length; i++)
                result[start + i] += (float)(block[i].Real / size);
        }
    }
}
