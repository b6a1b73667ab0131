using System.Numerics;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Creates the echo of sounds in a wooden hall.</summary>
sealed class Reverb
{
    readonly Clip echo;

    /// <param name="seconds">How long the echo takes to fade by 60 dB in the middle range.</param>
    /// <param name="distance">The seconds until the first reflection.</param>
    public Reverb(double seconds, double distance)
    {
        var random = new Random(5);
        echo = new Clip(Clip.CountSamples(distance + seconds * 1.3));
        // High sounds fade faster than low ones.
        foreach (var (hertz, share, level) in new[] { (180.0, 1.15, 0.5), (500, 1.1, 0.8), (1400, 1.0, 0.8),
            (3600, 0.7, 0.55), (8000, 0.42, 0.3) })
            foreach (var side in echo.Sides)
            {
                var noise = new float[side.Length];
                for (var i = Clip.CountSamples(distance); i < noise.Length; i++)
                    noise[i] = (float)(random.NextDouble() * 2 - 1);
                Filter.BandPass(hertz, 0.8).Apply(noise);
                for (var i = 0; i < noise.Length; i++)
                {
                    var t = i / (double)Sound.Rate - distance;
                    if (t > 0)
                        side[i] += (float)(noise[i] * level * Math.Min(1, t / 0.03) * Math.Pow(
                            10, -3 * t / (seconds * share)));
                }
            }
        foreach (var side in echo.Sides)
            for (var wall = 0; wall < 7; wall++)
                side[Clip.CountSamples(distance * (0.6 + wall * 0.45 + random.NextDouble(
                    ) * 0.3))] += (float)((wall % 2 == 0 ? 1 : -1) * 2.2 / (wall + 2));
        var power = echo.Sides.Sum(side => side.Sum(x => (double)x * x)) / 2;
        echo.ApplyGain(-10 * Math.Log10(power));
    }

    /// <summary>Returns only the echo of the clip. It is longer than the clip.</summary>
    public Clip CreateEcho(Clip clip)
    {
        var heard = new Clip(clip.Length + echo.Length);
        for (var side = 0; side < 2; side++)
            Convolve(clip.Sides[side], echo.Sides[side], heard.Sides[side]);
        return heard;
    }

    static void Convolve(float[] sound, float[] echo, float[] heard)
    {
        var size = 1;
        while (size < echo.Length * 2)
            size *= 2;
        var step = size - echo.Length;
        var response = new Complex[size];
        for (var i = 0; i < echo.Length; i++)
            response[i] = echo[i];
        Fourier.Transform(response);
        for (var start = 0; start < sound.Length; start += step)
        {
            var block = new Complex[size];
            for (var i = 0; i < step && start + i < sound.Length; i++)
                block[i] = sound[start + i];
            Fourier.Transform(block);
            for (var i = 0; i < size; i++)
                block[i] = Complex.Conjugate(block[i] * response[i]);
            Fourier.Transform(block);
            for (var i = 0; i < size && start + i < heard.Length; i++)
                heard[start + i] += (float)(block[i].Real / size);
        }
    }
}
