using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>The background sound of an arena, which plays in a loop.</summary>
sealed class Ambience(int seed)
{
    const double LoopSeconds = 36, CrossfadeSeconds = 2;

    readonly Random random = new(seed);

    public Clip Loop { get; } = new(Clip.CountSamples(LoopSeconds));

    /// <param name="lowestVolume">The volume between two swells, as a part of the full volume.</param>
    public Ambience AddNoise(double hertz, double narrowness, double decibels, int swellsPerLoop,
        double lowestVolume = 0.4)
    {
        var noise = new Clip(Clip.CountSamples(LoopSeconds + CrossfadeSeconds));
        var phase = random.NextDouble();
        foreach (var channel in noise.Channels)
        {
            for (var i = 0; i < channel.Length; i++)
                channel[i] = (float)(random.NextDouble() * 2 - 1);
            Filter.BandPass(hertz, narrowness).Apply(channel);
            for (var i = 0; i < channel.Length; i++)
            {
                var loopPosition = i / (double)Loop.SampleCount;
                var swell = 0.5 + 0.35 * Math.Sin(2 * Math.PI * (loopPosition * swellsPerLoop + phase))
                    + 0.15 * Math.Sin(2 * Math.PI * (loopPosition * (swellsPerLoop * 2 + 1) + phase * 3));
                channel[i] *= (float)(lowestVolume + (1 - lowestVolume) * swell * swell);
            }
            for (int i = 0, length = Clip.CountSamples(CrossfadeSeconds); i < length; i++)
            {
                var fadeIn = i / (double)length;
                channel[i] = (float)(channel[i] * Math.Sqrt(fadeIn)
                    + channel[Loop.SampleCount + i] * Math.Sqrt(1 - fadeIn));
            }
        }
        Loop.Add(noise.CopyRange(0, Loop.SampleCount), at: 0, decibels);
        return this;
    }

    /// <param name="createSound">Receives a builder for the sound and the index of the sound.</param>
    public Ambience AddSounds(int count, double maxDecibels, Func<SoundBuilder, int, SoundBuilder> createSound,
        double reverbPercent = 35)
    {
        for (var i = 0; i < count; i++)
        {
            var sound = createSound(new SoundBuilder(new Random(random.Next())), i).FinishWithReverb(reverbPercent);
            var startSeconds = (i + 0.15 + 0.7 * random.NextDouble()) * LoopSeconds / count;
            Loop.Add(sound, startSeconds, maxDecibels - 8 * random.NextDouble(),
                pan: random.NextDouble() * 1.4 - 0.7, loop: true);
        }
        return this;
    }
}
