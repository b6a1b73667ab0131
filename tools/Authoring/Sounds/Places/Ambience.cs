using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>Creates the background sound of an arena, as a loop.</summary>
sealed class Ambience(int seed)
{
    const double LoopSeconds = 36, OverlapSeconds = 2;

    readonly Random random = new(seed);

    public Clip Clip { get; } = new(Clip.CountSamples(LoopSeconds));

    /// <summary>Adds the sound of wind or water, which becomes louder and softer again.</summary>
    /// <param name="swellCount">How often the sound becomes louder in one loop.</param>
    /// <param name="lowestVolume">The volume at the softest moments, from 0 to 1.</param>
    public Ambience AddNoise(double hertz, double sharpness, double decibels, int swellCount,
        double lowestVolume = 0.4)
    {
        var noise = new Clip(Clip.CountSamples(LoopSeconds + OverlapSeconds));
        var phase = random.NextDouble();
        foreach (var side in noise.Sides)
        {
            for (var i = 0; i < side.Length; i++)
                side[i] = (float)(random.NextDouble() * 2 - 1);
            Filter.BandPass(hertz, sharpness).Apply(side);
            for (var i = 0; i < side.Length; i++)
            {
                var loopPosition = i / (double)Clip.Length;
                // Two waves together sound less regular than one.
                var loudness = 0.5 + 0.35 * Math.Sin(2 * Math.PI * (loopPosition * swellCount + phase))
                    + 0.15 * Math.Sin(2 * Math.PI * (loopPosition * (swellCount * 2 + 1) + phase * 3));
                side[i] *= (float)(lowestVolume + (1 - lowestVolume) * loudness * loudness);
            }
            // What follows the end of the loop fades out over its beginning, so that the sound does not jump.
            // The square roots keep the loudness constant.
            for (int i = 0, length = Clip.CountSamples(OverlapSeconds); i < length; i++)
            {
                var share = i / (double)length;
                side[i] = (float)(side[i] * Math.Sqrt(share) + side[Clip.Length + i] * Math.Sqrt(1 - share));
            }
        }
        Clip.Add(noise.CopyRange(0, Clip.Length), 0, decibels);
        return this;
    }

    /// <summary>Adds a sound several times, at random moments, positions and distances.</summary>
    /// <param name="createSound">Fills an empty sound. Also receives the sound's index.</param>
    /// <param name="room">The amount of echo in percent.</param>
    public Ambience AddSounds(int count, double decibels, Func<Foley, int, Foley> createSound, double room = 35)
    {
        for (var i = 0; i < count; i++)
        {
            var sound = createSound(new Foley(new Random(random.Next())), i).Finish(room);
            var at = (i + 0.15 + 0.7 * random.NextDouble()) * LoopSeconds / count;
            Clip.Add(sound, at, decibels - 8 * random.NextDouble(), random.NextDouble() * 1.4 - 0.7, loop: true);
        }
        return this;
    }
}
