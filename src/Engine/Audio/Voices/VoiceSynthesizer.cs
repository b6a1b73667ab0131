namespace Korvu.Engine.Audio.Voices;

/// <summary>
/// Synthesises the voices of creatures. Pulses of air and the noise of breath pass through several resonators, which
/// change with the shape of the mouth.
/// </summary>
public static class VoiceSynthesizer
{
    /// <summary>The average volume of speech.</summary>
    const double Loudness = 0.075;

    /// <summary>
    /// The state of the voice during one millisecond. F1 to F3 are the frequencies of the first three resonators.
    /// </summary>
    readonly record struct VoiceState(double Pitch, double ToneVolume, double BreathVolume, double Growl,
        double F1, double F2, double F3);

    static readonly Dictionary<char, (double F1, double F2, double F3)> mouthShapes = new()
    {
        ['a'] = (780, 1250, 2550), ['e'] = (520, 1750, 2550), ['i'] = (330, 2150, 2900), ['o'] = (510, 880, 2450),
        ['u'] = (350, 780, 2300),
        // Consonants, and the resting mouth.
        ['m'] = (260, 950, 2200), ['r'] = (420, 1100, 1650), ['w'] = (300, 650, 2200), ['y'] = (290, 2050, 2800),
        ['h'] = (600, 1300, 2500), [' '] = (450, 1300, 2500),
    };

    /// <summary>Returns a spoken text as samples for one channel.</summary>
    public static float[] Speak(Speaker speaker, string text)
    {
        var states = new List<VoiceState>();
        foreach (var syllable in Language.Translate(text))
            states.AddRange(CreateStates(speaker, syllable));
        states.AddRange(Enumerable.Repeat(
            default(VoiceState) with { F1 = 450, F2 = 1300, F3 = 2500, Pitch = speaker.Pitch }, 60));
        return Synthesize(speaker, states);
    }

    static IEnumerable<VoiceState> CreateStates(Speaker speaker, Syllable syllable)
    {
        var restingMouth = mouthShapes[' '];
        if (syllable.Kind == SyllableKind.Pause)
        {
            for (var i = 0; i < 125 * syllable.Length; i++)
                yield return new(speaker.Pitch, 0, 0, 0, restingMouth.F1, restingMouth.F2, restingMouth.F3);
            yield break;
        }
        if (syllable.Kind == SyllableKind.Snore)
        {
            // A rattling breath in, and a sigh out.
            for (var i = 0; i < 780; i++)
                yield return new(27 + 9 * Math.Sin(i / 250.0), 4.5 * Math.Sin(Math.PI * i / 780),
                    1.8 * Math.Sin(Math.PI * i / 780), 0.6, 420 + i * 0.15, 1150, 2100);
            for (var i = 0; i < 620; i++)
                yield return new(speaker.Pitch * 0.8, 0.12 * Math.Sin(Math.PI * i / 620),
                    i < 130 ? 0 : 1.8 * Math.Sin(Math.PI * (i - 130) / 490), 0, 330, 1050 - i * 0.6, 2200);
            yield break;
        }

        var isBark = syllable.Kind == SyllableKind.Bark;
        var stateCount = (int)(isBark ? 190 : 1000 / speaker.Pace * syllable.Length);
        var onsetShape = mouthShapes[isBark ? 'w' : syllable.Onset];
        var vowelShape = mouthShapes[isBark ? 'a' : syllable.Vowel];
        var onsetFraction = syllable.Onset switch { 'm' => 0.38, 'r' => 0.34, 'w' => 0.26, 'y' => 0.24, _ => 0.14 };
        for (var i = 0; i < stateCount; i++)
        {
            var progress = i / (double)stateCount;
            var mouthOpening = Smooth(isBark ? progress / 0.3 : (progress - onsetFraction * 0.35) / onsetFraction);
            // A bark ends with a closing mouth, from "a" to "u".
            var mouthClosing = isBark ? Smooth((progress - 0.5) / 0.4) : 0.35 * Smooth((progress - 0.75) / 0.25);
            var endShape = mouthShapes[isBark ? 'u' : ' '];
            double Mix(double onset, double vowel, double end) =>
                (onset + (vowel - onset) * mouthOpening) * (1 - mouthClosing) + end * mouthClosing;
            var pitchOffset = isBark
                ? syllable.PitchOffset + 7 * Math.Sin(Math.PI * Math.Min(1, progress * 1.5)) - 8 * progress
                : syllable.PitchOffset + (syllable.EndPitchOffset - syllable.PitchOffset) * progress * progress
                    + 0.7 * Math.Sin(Math.PI * progress);
            var envelope = Math.Min(1, progress / (isBark ? 0.06 : 0.16))
                * Math.Min(1, (1 - progress) / (isBark ? 0.45 : 0.3));
            var onsetVolume = syllable.Onset is 'm' or 'r' && !isBark ? 0.45 + 0.55 * mouthOpening : 1;
            var isTrill = syllable.Onset == 'r' && !isBark && progress < onsetFraction;
            var trill = isTrill ? 0.55 + 0.45 * Math.Sin(i * 2 * Math.PI / 38) : 1;
            var breathNoise = 0.0;
            if ((syllable.EndsWithBreath || isBark) && progress > 0.8)
                breathNoise = 0.5 * Math.Sin(Math.PI * (progress - 0.8) / 0.2);
            else if (syllable.Onset == 'h' && progress < 0.2)
                breathNoise = 0.45 * Math.Sin(Math.PI * progress / 0.2);
            yield return new(speaker.Pitch * Math.Pow(2, pitchOffset * speaker.Melody / 3 / 12),
                syllable.Volume * (0.08 + 0.92 * envelope) * onsetVolume * trill * (isBark ? envelope : 1),
                speaker.Breath * envelope * 0.5 + breathNoise,
                isBark ? Math.Min(1, speaker.Growl + 0.3) : speaker.Growl,
                Mix(onsetShape.F1, vowelShape.F1, endShape.F1),
                Mix(onsetShape.F2, vowelShape.F2, endShape.F2),
                Mix(onsetShape.F3, vowelShape.F3, endShape.F3));
        }
    }

    static double Smooth(double x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    static float[] Synthesize(Speaker speaker, List<VoiceState> states)
    {
        const int samplesPerState = Sound.SampleRate / 1000;
        var random = new Random(7);
        var sound = new float[states.Count * samplesPerState];
        double phase = 0, lastOpening = 0, pulseVolume = 1, pulseRate = 1, pitchDrift = 0;
        var pulseCount = 0;
        // The first three resonators change with the mouth. The others only depend on the size of the creature.
        var resonances = new Resonance[3 + (int)((21000 * speaker.Size - 3500) / 1050)];
        for (var r = 3; r < resonances.Length; r++)
            resonances[r].Tune((3500 + (r - 3) * 1050) / speaker.Size, (220 + r * 60) / speaker.Size);
        for (var i = 0; i < sound.Length; i++)
        {
            var stateIndex = i / samplesPerState;
            var progress = i % samplesPerState / (double)samplesPerState;
            var (state, nextState) = (states[stateIndex], states[Math.Min(stateIndex + 1, states.Count - 1)]);
            double Between(double a, double b) => a + (b - a) * progress;
            if (i % samplesPerState == 0)
            {
                resonances[0].Tune(state.F1 / speaker.Size, 90 / speaker.Size);
                resonances[1].Tune(state.F2 / speaker.Size, 110 / speaker.Size);
                resonances[2].Tune(state.F3 / speaker.Size, 170 / speaker.Size);
                pitchDrift = pitchDrift * 0.99 + (random.NextDouble() - 0.5) * 0.0015;
            }
            phase += Between(state.Pitch, nextState.Pitch) * pulseRate * (1 + pitchDrift) / Sound.SampleRate;
            if (phase >= 1)
            {
                phase -= 1;
                pulseCount++;
                // The length of each pulse varies slightly. In a growl, every second pulse is quieter.
                pulseRate = 1 + (random.NextDouble() - 0.5) * (0.012 + 0.09 * state.Growl);
                pulseVolume = (1 - (pulseCount % 2) * 0.75 * state.Growl)
                    * (1 - random.NextDouble() * (0.06 + 0.35 * state.Growl));
            }
            // The vocal cords open slowly and close quickly.
            var opening = phase < 0.42 ? 0.5 - 0.5 * Math.Cos(Math.PI * phase / 0.42)
                : phase < 0.62 ? Math.Cos(Math.PI / 2 * (phase - 0.42) / 0.2) : 0;
            opening *= pulseVolume;
            var tone = (opening - lastOpening) * 9;
            lastOpening = opening;
            var breath = (random.NextDouble() * 2 - 1) * Between(state.BreathVolume, nextState.BreathVolume)
                * (0.35 + 0.65 * opening) * 0.22;
            var sample = tone * Between(state.ToneVolume, nextState.ToneVolume) + breath;
            for (var r = 0; r < resonances.Length; r++)
                sample = resonances[r].Process(sample);
            sound[i] = (float)sample;
        }
        Filter.HighPass(speaker.Pitch * 0.6).Apply(sound);
        Filter.HighShelf(2200, 7).Apply(sound);
        EvenOutVolume(sound);
        return sound;
    }

    /// <summary>Reduces the difference between quiet and loud parts, and gives all speakers the same volume.</summary>
    static void EvenOutVolume(float[] sound)
    {
        const double smoothing = 1 / (Sound.SampleRate * 0.03);
        double power = 0, spokenPower = 0;
        var spokenCount = 1;
        var typicalVolume = Math.Max(1e-6, sound.Max(Math.Abs) / 3);
        for (var i = 0; i < sound.Length; i++)
        {
            power += (sound[i] * sound[i] - power) * smoothing;
            sound[i] *= (float)Math.Pow((Math.Sqrt(power) + typicalVolume * 0.03) / typicalVolume, -0.3);
            // Pauses do not count towards the average volume.
            if (power < typicalVolume * typicalVolume * 0.02)
                continue;
            spokenPower += sound[i] * sound[i];
            spokenCount++;
        }
        var gain = (float)(Loudness / Math.Sqrt(spokenPower / spokenCount + 1e-12));
        foreach (ref var sample in sound.AsSpan())
            sample *= gain;
    }
}
