/*
 * Builds a synthetic stereo impulse response once and convolves clips with it to get their echo.
 * The constructor adds decaying noise in five frequency bands, then a few single reflections, and
 * finally scales the whole to a fixed energy. CreateEcho reuses that response for each clip, one
 * channel at a time, through Fourier transforms.
 */
using System.Numerics;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>Creates the echo of sounds in a wooden hall.</summary>
sealed class Reverb
{
    /// <summary>The echo of a single click, from which the echoes of all sounds are calculated.</summary>
    readonly Clip impulseResponse;

    /// <param name="decaySeconds">How long an echo of medium pitch takes to fade by 60 dB.</param>
    /// <param name="delaySeconds">How long after a sound its dense echo begins.</param>
    public Reverb(double decaySeconds, double delaySeconds)
    {
        // The fixed seed gives the same hall on every run. Adding or reordering random draws
        // changes the sound.
        var random = new Random(5);
        impulseResponse = new Clip(Clip.CountSamples(delaySeconds + decaySeconds * 1.3));
        foreach (var (hertz, decayTimeFactor, level) in new[] { (180.0, 1.15, 0.5), (500, 1.1, 0.8), (1400, 1.0, 0.8),
            (3600, 0.7, 0.55), (8000, 0.42, 0.3) })
            foreach (var side in impulseResponse.Channels)
            {
                var noise = new float[side.Length];
                for (var i = Clip.CountSamples(delaySeconds); i < noise.Length; i++)
                    noise[i] = (float)(random.NextDouble() * 2 - 1);
                Filter.BandPass(hertz, q: 0.8).Apply(noise);
                for (var i = 0; i < noise.Length; i++)
                {
                    // The level rises over 30 ms and then falls to a thousandth, which is 60 dB,
                    // after decaySeconds * decayTimeFactor. High bands fade sooner.
                    var echoTime = i / (double)Sound.SampleRate - delaySeconds;
                    if (echoTime > 0)
                        side[i] += (float)(noise[i] * level * Math.Min(1, echoTime / 0.03)
                            * Math.Pow(10, -3 * echoTime / (decaySeconds * decayTimeFactor)));
                }
            }
        foreach (var side in impulseResponse.Channels)
            for (var i = 0; i < 7; i++)
            {
                // The last reflection can come at almost 3.6 * delaySeconds. It stays inside the
                // response if delaySeconds is below half of decaySeconds.
                var reflectionTime = delaySeconds * (0.6 + i * 0.45 + random.NextDouble() * 0.3);
                side[Clip.CountSamples(reflectionTime)] += (float)((i % 2 == 0 ? 1 : -1) * 2.2 / (i + 2));
            }
        // Scales the mean energy per channel to 1, so that halls with different decay times give
        // echoes of similar strength. An energy of 4 needs about -6 dB.
        var power = impulseResponse.Channels.Sum(side => side.Sum(sample => (double)sample * sample)) / 2;
        impulseResponse.ApplyGain(-10 * Math.Log10(power));
    }

    /// <summary>
    /// Returns the echo without the sound itself, longer than the clip by the whole response so
    /// that it can fade out.
    /// </summary>
    public Clip CreateEcho(Clip clip)
    {
        var echo = new Clip(clip.SampleCount + impulseResponse.SampleCount);
        for (var i = 0; i < 2; i++)
            Convolve(clip.Channels[i], impulseResponse.Channels[i], echo.Channels[i]);
        return echo;
    }

    static void Convolve(float[] sound, float[] response, float[] result)
    {
        var blockSize = 1;
        while (blockSize < response.Length * 2)
            blockSize *= 2;
        // Leaves room for the tail of each block, which would otherwise wrap around to its start.
        // A response of 3000 samples gives blocks of 8192 with 5192 samples of sound.
        var soundSamplesPerBlock = blockSize - response.Length;
        var responseSpectrum = new Complex[blockSize];
        for (var i = 0; i < response.Length; i++)
            responseSpectrum[i] = response[i];
        Fourier.Transform(responseSpectrum);
        for (var start = 0; start < sound.Length; start += soundSamplesPerBlock)
        {
            var block = new Complex[blockSize];
            for (var i = 0; i < soundSamplesPerBlock && start + i < sound.Length; i++)
                block[i] = sound[start + i];
            Fourier.Transform(block);
            // Conjugating before a second forward transform gives the inverse, apart from the
            // division by blockSize below.
            for (var i = 0; i < blockSize; i++)
                block[i] = Complex.Conjugate(block[i] * responseSpectrum[i]);
            Fourier.Transform(block);
            // Tails overlap the next block, so they are added, and result must start out silent.
            for (var i = 0; i < blockSize && start + i < result.Length; i++)
                result[start + i] += (float)(block[i].Real / blockSize);
        }
    }
}
