/*
 * Synthesizes sound effects by mixing layers into one six-second clip. Each layer method renders
 * its sound, mixes it into the clip at its own start, loudness and usually pan, and returns the
 * builder so that calls can be chained. Most of them fill a mono buffer with tones or noise, while
 * Tune writes a small score and hands it to Play. The methods share one random generator, so the
 * order of calls decides which variations a layer gets. FinishWithReverb comes last, because its
 * filter and echo cover only what is already in the clip.
 */
using Korvu.Authoring.Sounds.Music;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>Builds a sound from noises and tones. In all methods, `at` is the start in seconds.</summary>
sealed class SoundBuilder(Random random)
{
    static readonly Reverb hallReverb = new(decaySeconds: 0.9, delaySeconds: 0.012);

    /// <summary>
    /// Collects the layers. FinishWithReverb returns this same object, so a layer added afterwards
    /// would still change the finished clip, without any echo.
    /// </summary>
    readonly Clip clip = new(Clip.CountSamples(seconds: 6));

    /// <summary>
    /// Picks evenly from the range around the value: 200 varied by 2.5 percent lies between 195 and
    /// 205. Even with 0 percent a random number is used up, which shifts the later ones.
    /// </summary>
    public double Vary(double value, double percent) => value * (1 + (random.NextDouble() * 2 - 1) * percent / 100);

    float GetRandomSample() => (float)(random.NextDouble() * 2 - 1);

    void AddSound(float[] sound, double at, double decibels, double pan) =>
        clip.Add(Clip.FromMono(sound), at, decibels, pan);

    /// <param name="ringFactor">Multiplies the duration of the tones.</param>
    public SoundBuilder Hit(Material material, double hertz, double at = 0, double decibels = 0, double hardness = 0.5,
        double ringFactor = 1, double pan = 0)
    {
        hertz = Vary(hertz, percent: 2.5);
        // Eight time constants let a tone fade to about 0.03 percent. A time constant of 0.2 s
        // gives 1.65 s, and long rings are cut at 3 s.
        var sound = new float[Clip.CountSamples(Math.Min(3, material.FadeTimeConstant * ringFactor * 8 + 0.05))];
        for (var toneIndex = 0; toneIndex < material.ToneRatios.Length; toneIndex++)
        {
            // The lowest tone keeps the pitch that was varied above. The others stray a little
            // from their exact ratios, so that no two hits ring quite alike.
            var frequency = hertz * Vary(material.ToneRatios[toneIndex], percent: toneIndex == 0 ? 0 : 1.5);
            // This ends the loop instead of skipping one tone, so it relies on ratios in ascending
            // order.
            if (frequency > 16000)
                break;
            // Hardness from 0 to 1 sets how bright the hit is. The first tone stays near 1 as its
            // exponent is 0, but at hardness 0.5 the third gets 0.5^1.6, about 0.33.
            var loudness = Vary(Math.Pow(hardness, toneIndex * 0.8), percent: 25);
            // With positive damping, higher tones die away sooner: at damping 0.5, a ratio of 4
            // halves the time.
            var fadeTimeConstant =
                material.FadeTimeConstant * ringFactor / Math.Pow(material.ToneRatios[toneIndex], material.Damping);
            var phase = 0.0;
            for (var i = 0; i < sound.Length; i++)
            {
                var time = i / (double)Sound.SampleRate;
                // Struck skins and floors start sharp and settle within a few hundredths of a
                // second. At hardness 0.5 the factor falls from 1.25 to about 1.09 after 18 ms.
                var pitchFactor = material == Material.Drum || material == Material.WoodenFloor
                    ? 1 + 0.5 * hardness * Math.Exp(-time / 0.018)
                    : 1;
                // Summing up the phase keeps the wave continuous while the frequency changes.
                // Computing it from time alone would bend the pitch wrongly.
                phase += 2 * Math.PI * frequency * pitchFactor / Sound.SampleRate;
                // The last two factors fade in over 0.8 ms and out over the last 2400 samples,
                // since a sudden edge would be heard as a click.
                sound[i] += (float)(loudness * Math.Sin(phase) * Math.Exp(-time / fadeTimeConstant)
                    * Math.Min(1, time / 0.0008) * Math.Min(1, (sound.Length - i) / 2400.0));
            }
        }
        // The short noise of the impact itself. It does not depend on ringFactor, so a damped hit
        // keeps its full attack.
        var contactNoise = new float[Clip.CountSamples(0.03)];
        for (var i = 0; i < contactNoise.Length; i++)
            contactNoise[i] =
                (float)(GetRandomSample() * Math.Exp(-i / (Sound.SampleRate * 0.0035)) * (0.4 + hardness));
        Filter.BandPass(Vary(material.ContactNoiseCenterHertz, percent: 10), q: 0.6).Apply(contactNoise);
        for (var i = 0; i < contactNoise.Length && i < sound.Length; i++)
            sound[i] += contactNoise[i];
        AddSound(sound, at, decibels, pan);
        return this;
    }

    public SoundBuilder Slap(double hertz, double fadeTimeConstant, double at = 0, double decibels = 0, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(fadeTimeConstant * 5)];
        for (var i = 0; i < sound.Length; i++)
        {
            var time = i / (double)Sound.SampleRate;
            // The second term adds a crack of about 4 ms, which makes the start 2.5 times as
            // strong as the slower fade alone.
            sound[i] = (float)(GetRandomSample() * (Math.Exp(-time / fadeTimeConstant) + 1.5 * Math.Exp(-time / 0.004))
                * Math.Min(1, time / 0.0006));
        }
        Filter.BandPass(Vary(hertz, percent: 7), q: 0.7).Apply(sound);
        AddSound(sound, at, decibels, pan);
        return this;
    }

    /// <param name="peakPosition">The loudest moment, from 0 (start) to 1 (end).</param>
    public SoundBuilder Whoosh(double seconds, double fromHertz, double toHertz, double at = 0, double decibels = 0,
        double peakPosition = 0.6, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        // State of a filter that runs sample by sample, because its center moves all the time.
        // Both values must survive from one sample to the next.
        double lowPassOutput = 0, bandPassOutput = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            // Moves by equal ratios, as pitch is heard: from 200 to 3200 Hz it passes 800 Hz
            // halfway. Both ends must be above zero.
            var hertz = fromHertz * Math.Pow(toHertz / fromHertz, progress);
            // Such a filter becomes unstable when this factor grows too large, hence the limit on
            // the frequency.
            var filterFactor = 2 * Math.Sin(Math.PI * Math.Min(hertz, 7500) / Sound.SampleRate);
            lowPassOutput += filterFactor * bandPassOutput;
            bandPassOutput += filterFactor * (GetRandomSample() - lowPassOutput - 0.7 * bandPassOutput);
            // Progress stays below 1, so a peak at 0 or 1 uses only one branch and never divides
            // by zero. With the peak at 0.6, the volume is 0.25 at progress 0.3.
            var volume = progress < peakPosition
                ? Math.Pow(progress / peakPosition, 2)
                : Math.Pow((1 - progress) / (1 - peakPosition), 1.6);
            sound[i] = (float)(bandPassOutput * volume);
        }
        AddSound(sound, at, decibels, pan);
        return this;
    }

    public SoundBuilder Rustle(double seconds, double hertz, double at = 0, double decibels = 0,
        double grainsPerSecond = 2500, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            // The exponent moves the peak forward to about 31 percent of the duration, leaving a
            // longer fade.
            var intensity = Math.Sin(Math.PI * Math.Pow(progress, 0.6));
            // Decides for each sample whether a grain starts there. At full intensity this
            // averages grainsPerSecond, and grains that overlap add up.
            if (random.NextDouble() < grainsPerSecond * intensity / Sound.SampleRate)
                for (int j = 0, sampleCount = random.Next(20, 90); j < sampleCount && i + j < sound.Length; j++)
                    sound[i + j] += (float)(GetRandomSample() * intensity * Math.Exp(-j / 22.0));
        }
        Filter.BandPass(Vary(hertz, percent: 8), q: 0.55).Apply(sound);
        Filter.HighPass(hertz / 4).Apply(sound);
        AddSound(sound, at, decibels, pan);
        return this;
    }

    public SoundBuilder Creak(
        double seconds, double fromClicksPerSecond, double toClicksPerSecond, double at = 0, double decibels = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        // May lie between two samples. The click then falls on the next whole sample, and the
        // following gap counts from there.
        var nextClickPosition = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            if (i < nextClickPosition)
                continue;
            // A click is a single sample, which the resonances below turn into a ringing knock.
            // The sine makes clicks swell and fade over the creak.
            sound[i] = (float)(Math.Sin(Math.PI * progress) * Vary(1, percent: 30));
            // The click rate glides by equal ratios: from 20 to 80 per second it is 40 halfway, a
            // gap of about 25 ms.
            nextClickPosition = i + Sound.SampleRate / Vary(
                fromClicksPerSecond * Math.Pow(toClicksPerSecond / fromClicksPerSecond, progress), percent: 7);
        }
        var combinedResonances = new float[sound.Length];
        foreach (var (hertz, sharpness, loudness) in
            new[] { (430.0, 9, 1.0), (910, 12, 0.8), (1530, 14, 0.6), (2750, 10, 0.35) })
        {
            // Filters change the array in place, so each resonance needs its own copy of the dry
            // clicks. Otherwise they would run in series and cancel most of the sound.
            var resonance = (float[])sound.Clone();
            Filter.BandPass(Vary(hertz, percent: 5), sharpness).Apply(resonance);
            for (var i = 0; i < combinedResonances.Length; i++)
                combinedResonances[i] += (float)(resonance[i] * loudness * 12);
        }
        AddSound(combinedResonances, at, decibels, pan: 0);
        return this;
    }

    public SoundBuilder Glide(double fromHertz, double toHertz, double seconds, double at = 0, double decibels = 0,
        double overtoneStrength = 0.1, double vibratoStrength = 0, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        // Only the start is varied. The ratio below uses the varied value, so the glide still
        // heads for exactly toHertz.
        fromHertz = Vary(fromHertz, percent: 2);
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            // Sways 11 times per second; a strength of 0.02 moves the pitch by 2 percent either
            // way.
            var vibrato = 1 + vibratoStrength * Math.Sin(2 * Math.PI * 11 * i / Sound.SampleRate);
            phase += 2 * Math.PI * fromHertz * Math.Pow(toHertz / fromHertz, progress) * vibrato / Sound.SampleRate;
            var wave = Math.Sin(phase)
                + overtoneStrength * (Math.Sin(2 * phase) / 2 + Math.Sin(3 * phase) / 3 + Math.Sin(5 * phase) / 5);
            sound[i] = (float)(wave * Math.Min(1, progress * seconds / 0.004) * Math.Pow(1 - progress, 1.3));
        }
        AddSound(sound, at, decibels, pan);
        return this;
    }

    public SoundBuilder Crackle(
        double seconds, double hertz, double cracklesPerSecond, double at = 0, double decibels = 0, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds + 0.05)];
        // Draws random gaps that average 1 / cracklesPerSecond, as for independent events: at 20
        // per second, a draw of 0.5 gives about 35 ms. Subtracting from 1 avoids the logarithm of
        // zero. The first crackle comes at once.
        for (var time = 0.0; time < seconds; time -= Math.Log(1 - random.NextDouble()) / cracklesPerSecond)
        {
            var start = Clip.CountSamples(time);
            // Squaring makes quiet crackles more common than loud ones. The second factor falls
            // from 1 to 0.3 towards the end.
            var loudness = Math.Pow(random.NextDouble(), 2) * (1 - time / seconds * 0.7);
            var timeConstantInSamples = random.Next(15, 160);
            for (var i = 0; i < timeConstantInSamples * 4 && start + i < sound.Length; i++)
                sound[start + i] +=
                    (float)(GetRandomSample() * loudness * Math.Exp(-i / (double)timeConstantInSamples));
        }
        Filter.BandPass(hertz, q: 0.5).Apply(sound);
        AddSound(sound, at, decibels + 6, pan);
        return this;
    }

    public SoundBuilder Speak(Speaker speaker, string text, double at = 0, double decibels = 0, double pan = 0)
    {
        // Works on a copy, since speakers are shared between sounds.
        var variedSpeaker = speaker with { Pitch = Vary(speaker.Pitch, percent: 5) };
        AddSound(VoiceSynthesizer.Synthesize(variedSpeaker, text), at, decibels + 8, pan);
        return this;
    }

    /// <param name="steps">
    /// Notes and rests of <c>stepSeconds</c> each. content/README.md explains the notation. Brackets are not supported.
    /// </param>
    public SoundBuilder Tune(string instrumentName, int octave, double stepSeconds, string steps, double at = 0,
        double decibels = 0)
    {
        // All steps together form one bar of four beats. Eight steps of 0.25 s last 2 s, which
        // gives a tempo of 120. There must be at least one step.
        var barSeconds = stepSeconds * steps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
        return Play(FormattableString.Invariant($"""
            beats 4
            tempo {4 * 60 / barSeconds}
            scale G A B D E
            order X
            part one {instrumentName} from C{octave} room 35
            section X 1
            chords | G6 |
            one | {steps} |
            """), at, decibels);
    }

    public SoundBuilder Play(string scoreText, double at = 0, double decibels = 0)
    {
        var score = Score.Parse(scoreText);
        // Clashes are only printed; the music is rendered all the same.
        foreach (var clash in HarmonyCheck.FindClashes(score))
            Console.WriteLine("  " + clash);
        const string unnamedLayer = "";
        var music = ScoreRenderer.Render(score, playsOnce: true)[unnamedLayer];
        // The rendered music has a lead-in before its first beat. Starting earlier by that much
        // puts the beat itself at the requested time, so the start is negative when `at` is 0.
        clip.Add(music, at - ScoreRenderer.LeadInSeconds, decibels + 12);
        return this;
    }

    public Clip FinishWithReverb(double reverbPercent = 12)
    {
        // Must precede the echo, which is made from the filtered clip.
        clip.ApplyFilter(Filter.HighPass(35));
        // Zero has no finite value in decibels, so it skips the echo. The default of 12 percent is
        // about -18 dB.
        if (reverbPercent > 0)
            clip.Add(hallReverb.CreateEcho(clip).ApplyFilter(Filter.HighPass(200)),
                decibels: Decibels.FromGain(reverbPercent / 100));
        return clip;
    }
}
