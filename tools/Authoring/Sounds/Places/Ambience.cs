using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>Creates the background sound of an arena, as a loop.</summary>
sealed class Ambience(int seed)
{
    const double Seconds = 36, Overlap = 2;

    readonly Random random = new(seed);

    public Clip Clip { get; } = new(Clip.CountSamples(Seconds));

    /// <summary>Adds wind or water that rises and falls.</summary>
    /// <param name="swells">How often it rises in one loop.</param>
    /// <param name="calm">The lowest volume between two rises, from 0 to 1.</param>
    public Ambience AddNoise(double hertz, double width, double decibels, int swells, double calm = 0.4)
    {
        var both = new Clip(Clip.CountSamples(Seconds + Overlap));
        var start = random.NextDouble();
        foreach (var side in both.Sides)
        {
            for (var i = 0; i < side.Length; i++)
                side[i] = (float)(random.NextDouble() * 2 - 1);
            Filter.BandPass(hertz, width).Apply(side);
            for (var i = 0; i < side.Length; i++)
            {
                var round = i / (double)Clip.Length;
                // A sum of two waves sounds less regular. Both repeat a whole number of times in the loop.
                var swell = 0.5 + 0.35 * Math.Sin(2 * Math.PI * (round * swells + start))
                    + 0.15 * Math.Sin(2 * Math.PI * (round * (swells * 2 + 1) + start * 3));
                side[i] *= (float)(calm + (1 - calm) * swell * swell);
            }
            // Blends the end into the beginning. The square roots keep the loudness constant.
            for (int i = 0, length = Clip.CountSamples(Overlap); i < length; i++)
            {
                var share = i / (double)length;
                side[i] = (float)(side[i] * Math.Sqrt(share) + side[Clip.Length + i] * Math.Sqrt(1 - share));
            }
        }
        Clip.Add(both.Cut(0, Clip.Length), 0, decibels);
        return this;
    }

    /// <summary>Adds a sound several times, at random times, positions and distances.</summary>
    public Ambience AddSounds(int times, double decibels, Func<Foley, int, Foley> make, double room = 35)
    {
        for (var i = 0; i < times; i++)
        {
            var sound = make(new Foley(new Random(random.Next())), i).Finish(room);
            var at = (i + 0.15 + 0.7 * random.NextDouble()) * Seconds / times;
            Clip.Add(sound, at, decibels - 8 * random.NextDouble(), random.NextDouble() * 1.4 - 0.7, loop: true);
        }
        return this;
    }
}
