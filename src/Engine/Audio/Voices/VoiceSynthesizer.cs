namespace Korvu.Engine.Audio.Voices;

/// <summary>Turns a text into the speech of a Korvu.</summary>
public static class VoiceSynthesizer
{
    const double AverageSpeechVolume = 0.075;

    /// <summary>The voice during one millisecond. F1 to F3 are the frequencies at which the mouth resonates.</summary>
    readonly record struct VoiceState(double PitchInHertz, double ToneVolume, double BreathVolume, double Growl,
        double F1, double F2, double F3);

    static readonly Dictionary<char, (double F1, double F2, double F3)> mouthShapeByLetter = new()
    {
        ['a'] = (780, 1250, 2550), ['e'] = (520, 1750, 2550), ['i'] = (330, 2150, 2900), ['o'] = (510, 880, 2450),
        ['u'] = (350, 780, 2300),
        ['m'] = (260, 950, 2200), ['r'] = (420, 1100, 1650), ['w'] = (300, 650, 2200), ['y'] = (290, 2050, 2800),
        ['h'] = (600, 1300, 2500), [' '] = (450, 1300, 2500),
    };

    /// <summary>Returns mono samples.</summary>
    public static float[] Synthesize(Speaker speaker, string text)
    {
        var states = new List<VoiceState>();
        foreach (var syllable in Language.Translate(text))
            states.AddRange(CreateStates(speaker, syllable));
        var silence = default(VoiceState) with { F1 = 450, F2 = 1300, F3 = 2500, PitchInHertz = speaker.Pitch };
        states.AddRange(Enumerable.Repeat(silence, count: 60));
        return CreateSamples(speaker, states);
    }

    static IEnumerable<VoiceState> CreateStates(Speaker speaker, Syllable syllable)
    {
        var restingMouth = mouthShapeByLetter[' '];
        if (syllable.Kind == SyllableKind.Pause)
        {
            for (var i = 0; i < 125 * syllable.LengthFactor; i++)
                yield return new(speaker.Pitch, ToneVolume: 0, BreathVolume: 0, Growl: 0,
                    restingMouth.F1, restingMouth.F2, restingMouth.F3);
            yield break;
        }
        if (syllable.Kind == SyllableKind.Snore)
        {
            const int inhaleMilliseconds = 780, exhaleMilliseconds = 620;
            for (var i = 0; i < inhaleMilliseconds; i++)
                yield return new(
                    PitchInHertz: 27 + 9 * Math.Sin(i / 250.0),
                    ToneVolume: 4.5 * Math.Sin(Math.PI * i / inhaleMilliseconds),
                    BreathVolume: 1.8 * Math.Sin(Math.PI * i / inhaleMilliseconds),
                    Growl: 0.6, F1: 420 + i * 0.15, F2: 1150, F3: 2100);
            for (var i = 0; i < exhaleMilliseconds; i++)
                yield return new(
                    PitchInHertz: speaker.Pitch * 0.8,
                    ToneVolume: 0.12 * Math.Sin(Math.PI * i / exhaleMilliseconds),
                    BreathVolume: i < 130 ? 0 : 1.8 * Math.Sin(Math.PI * (i - 130) / 490),
                    Growl: 0, F1: 330, F2: 1050 - i * 0.6, F3: 2200);
            yield break;
        }

        var isBark = syllable.Kind == SyllableKind.Bark;
        var stateCount = (int)(isBark ? 190 : 1000 / speaker.SyllablesPerSecond * syllable.LengthFactor);
        var onsetShape = mouthShapeByLetter[isBark ? 'w' : syllable.Consonant];
        var vowelShape = mouthShapeByLetter[isBark ? 'a' : syllable.Vowel];
        var onsetFraction = syllable.Consonant switch { 'm' => 0.38, 'r' => 0.34, 'w' => 0.26, 'y' => 0.24, _ => 0.14 };
        for (var i = 0; i < stateCount; i++)
        {
            var progress = i / (double)stateCount;
            var mouthOpening = SmoothStep(isBark ? progress / 0.3 : (progress - onsetFraction * 0.35) / onsetFraction);
            var mouthClosing =
                isBark ? SmoothStep((progress - 0.5) / 0.4) : 0.35 * SmoothStep((progress - 0.75) / 0.25);
            var endShape = mouthShapeByLetter[isBark ? 'u' : ' '];
            double Mix(double onset, double vowel, double end) =>
                (onset + (vowel - onset) * mouthOpening) * (1 - mouthClosing) + end * mouthClosing;
            // In thirds of MelodySemitones.
            var pitchOffset = isBark
                ? syllable.PitchOffset + 7 * Math.Sin(Math.PI * Math.Min(1, progress * 1.5)) - 8 * progress
                : syllable.PitchOffset + (syllable.EndPitchOffset - syllable.PitchOffset) * progress * progress
                    + 0.7 * Math.Sin(Math.PI * progress);
            var pitchOffsetInSemitones = pitchOffset * speaker.MelodySemitones / 3;
            var envelope = Math.Min(1, progress / (isBark ? 0.06 : 0.16))
                * Math.Min(1, (1 - progress) / (isBark ? 0.45 : 0.3));
            var onsetVolume = syllable.Consonant is 'm' or 'r' && !isBark ? 0.45 + 0.55 * mouthOpening : 1;
            var isTrill = syllable.Consonant == 'r' && !isBark && progress < onsetFraction;
            var trillVolume = isTrill ? 0.55 + 0.45 * Math.Sin(i * 2 * Math.PI / 38) : 1;
            var extraBreathVolume = 0.0;
            if ((syllable.EndsWithBreath || isBark) && progress > 0.8)
                extraBreathVolume = 0.5 * Math.Sin(Math.PI * (progress - 0.8) / 0.2);
            else if (syllable.Consonant == 'h' && progress < 0.2)
                extraBreathVolume = 0.45 * Math.Sin(Math.PI * progress / 0.2);
            yield return new(
                PitchInHertz: speaker.Pitch * Math.Pow(2, pitchOffsetInSemitones / 12),
                ToneVolume: syllable.VolumeFactor * (0.08 + 0.92 * envelope) * onsetVolume * trillVolume
                    * (isBark ? envelope : 1),
                BreathVolume: speaker.Breath * envelope * 0.5 + extraBreathVolume,
                Growl: isBark ? Math.Min(1, speaker.Growl + 0.3) : speaker.Growl,
                F1: Mix(onsetShape.F1, vowelShape.F1, endShape.F1),
                F2: Mix(onsetShape.F2, vowelShape.F2, endShape.F2),
                F3: Mix(onsetShape.F3, vowelShape.F3, endShape.F3));
        }
    }

    static double SmoothStep(double x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    static float[] CreateSamples(Speaker speaker, List<VoiceState> states)
    {
        const int samplesPerState = Sound.SampleRate / 1000;
        var random = new Random(Seed: 7);
        var samples = new float[states.Count * samplesPerState];
        double phase = 0, lastVocalCordOpening = 0, pulseVolume = 1, pulseRateFactor = 1, pitchDrift = 0;
        var pulseCount = 0;
        var fixedResonanceCount = (int)((21000 * speaker.Size - 3500) / 1050);
        var resonances = new Resonance[3 + fixedResonanceCount];
        for (var r = 3; r < resonances.Length; r++)
            resonances[r].Tune((3500 + (r - 3) * 1050) / speaker.Size, bandwidthInHertz: (220 + r * 60) / speaker.Size);
        for (var i = 0; i < samples.Length; i++)
        {
            var stateIndex = i / samplesPerState;
            var progress = i % samplesPerState / (double)samplesPerState;
            var (state, nextState) = (states[stateIndex], states[Math.Min(stateIndex + 1, states.Count - 1)]);
            double Interpolate(double a, double b) => a + (b - a) * progress;
            if (i % samplesPerState == 0)
            {
                resonances[0].Tune(state.F1 / speaker.Size, bandwidthInHertz: 90 / speaker.Size);
                resonances[1].Tune(state.F2 / speaker.Size, bandwidthInHertz: 110 / speaker.Size);
                resonances[2].Tune(state.F3 / speaker.Size, bandwidthInHertz: 170 / speaker.Size);
                pitchDrift = pitchDrift * 0.99 + (random.NextDouble() - 0.5) * 0.0015;
            }
            phase += Interpolate(state.PitchInHertz, nextState.PitchInHertz) * pulseRateFactor * (1 + pitchDrift)
                / Sound.SampleRate;
            if (phase >= 1)
            {
                phase -= 1;
                pulseCount++;
                pulseRateFactor = 1 + (random.NextDouble() - 0.5) * (0.012 + 0.09 * state.Growl);
                pulseVolume = (1 - (pulseCount % 2) * 0.75 * state.Growl)
                    * (1 - random.NextDouble() * (0.06 + 0.35 * state.Growl));
            }
            var vocalCordOpening = phase < 0.42 ? 0.5 - 0.5 * Math.Cos(Math.PI * phase / 0.42)
                : phase < 0.62 ? Math.Cos(Math.PI / 2 * (phase - 0.42) / 0.2) : 0;
            vocalCordOpening *= pulseVolume;
            var tone = (vocalCordOpening - lastVocalCordOpening) * 9;
            lastVocalCordOpening = vocalCordOpening;
            var breath = (random.NextDouble() * 2 - 1) * Interpolate(state.BreathVolume, nextState.BreathVolume)
                * (0.35 + 0.65 * vocalCordOpening) * 0.22;
            var sample = tone * Interpolate(state.ToneVolume, nextState.ToneVolume) + breath;
            for (var r = 0; r < resonances.Length; r++)
                sample = resonances[r].Process(sample);
            samples[i] = (float)sample;
        }
        Filter.HighPass(speaker.Pitch * 0.6).Apply(samples);
        Filter.HighShelf(hertz: 2200, decibels: 7).Apply(samples);
        EvenOutVolume(samples);
        return samples;
    }

    static void EvenOutVolume(float[] samples)
    {
        const double smoothing = 1 / (Sound.SampleRate * 0.03);
        double recentPower = 0, spokenPowerSum = 0;
        var spokenSampleCount = 1;
        var typicalVolume = Math.Max(1e-6, samples.Max(Math.Abs) / 3);
        for (var i = 0; i < samples.Length; i++)
        {
            recentPower += (samples[i] * samples[i] - recentPower) * smoothing;
            samples[i] *= (float)Math.Pow((Math.Sqrt(recentPower) + typicalVolume * 0.03) / typicalVolume, -0.3);
            var isPause = recentPower < typicalVolume * typicalVolume * 0.02;
            if (isPause)
                continue;
            spokenPowerSum += samples[i] * samples[i];
            spokenSampleCount++;
        }
        var gain = (float)(AverageSpeechVolume / Math.Sqrt(spokenPowerSum / spokenSampleCount + 1e-12));
        foreach (ref var sample in samples.AsSpan())
            sample *= gain;
    }
}
