using Korvu.Authoring.Sounds.Music;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Builds a sound from noises and tones, such as hits and rustling. Small random changes make every variant different.
/// In all methods, `at` is the start in seconds.
/// </summary>
sealed class Foley(Random random)
{
    static readonly Reverb hall = new(decaySeconds: 0.9, echoDelay: 0.012);

    readonly Clip clip = new(Clip.CountSamples(6));

    /// <summary>Changes a value randomly by up to this many percent.</summary>
    public double Vary(double value, double percent) => value * (1 + (random.NextDouble() * 2 - 1) * percent / 100);

    float GetRandomSample() => (float)(random.NextDouble() * 2 - 1);

    void AddSound(float[] sound, double at, double decibels, double pan) =>
        clip.Add(Clip.FromMono(sound), at, decibels, pan);

    /// <summary>Adds a hit on a material. A harder hit has louder overtones.</summary>
    /// <param name="hertz">The frequency of the lowest tone.</param>
    /// <param name="ring">How long the tones last. 1 is usual for the material.</param>
    public Foley Hit(Material material, double hertz, double at = 0, double decibels = 0, double hardness = 0.5,
        double ring = 1, double pan = 0)
    {
        hertz = Vary(hertz, 2.5);
        var sound = new float[Clip.CountSamples(Math.Min(3, material.FadeSeconds * ring * 8 + 0.05))];
        for (var overtone = 0; overtone < material.Overtones.Length; overtone++)
        {
            var frequency = hertz * Vary(material.Overtones[overtone], overtone == 0 ? 0 : 1.5);
            if (frequency > 16000)
                break;
            var loudness = Vary(Math.Pow(hardness, overtone * 0.8), 25);
            var fadeSeconds = material.FadeSeconds * ring / Math.Pow(material.Overtones[overtone], material.Damping);
            var phase = 0.0;
            for (var i = 0; i < sound.Length; i++)
            {
                var t = i / (double)Sound.SampleRate;
                // The tone of a drum or a floor starts higher, because the hit stretches the surface.
                phase += 2 * Math.PI * frequency * (material == Material.Drum || material == Material.Floor
                    ? 1 + 0.5 * hardness * Math.Exp(-t / 0.018)
                    : 1) / Sound.SampleRate;
                sound[i] += (float)(loudness * Math.Sin(phase) * Math.Exp(-t / fadeSeconds)
                    * Math.Min(1, t / 0.0008) * Math.Min(1, (sound.Length - i) / 2400.0));
            }
        }
        var contact = new float[Clip.CountSamples(0.03)];
        for (var i = 0; i < contact.Length; i++)
            contact[i] = (float)(GetRandomSample() * Math.Exp(-i / (Sound.SampleRate * 0.0035)) * (0.4 + hardness));
        Filter.BandPass(Vary(material.ContactHertz, 10), 0.6).Apply(contact);
        for (var i = 0; i < contact.Length && i < sound.Length; i++)
            sound[i] += contact[i];
        AddSound(sound, at, decibels, pan);
        return this;
    }

    /// <summary>Adds the sound of two soft things that hit each other, such as a paw and cloth.</summary>
    public Foley Slap(double hertz, double fadeSeconds, double at = 0, double decibels = 0, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(fadeSeconds * 5)];
        for (var i = 0; i < sound.Length; i++)
        {
            var t = i / (double)Sound.SampleRate;
            sound[i] = (float)(GetRandomSample() * (Math.Exp(-t / fadeSeconds) + 1.5 * Math.Exp(-t / 0.004))
                * Math.Min(1, t / 0.0006));
        }
        Filter.BandPass(Vary(hertz, 7), 0.7).Apply(sound);
        AddSound(sound, at, decibels, pan);
        return this;
    }

    /// <summary>Adds the sound of a thing that moves through the air.</summary>
    /// <param name="peak">The loudest moment, from 0 (start) to 1 (end).</param>
    public Foley Whoosh(double seconds, double fromHertz, double toHertz, double at = 0, double decibels = 0,
        double peak = 0.6, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        double lowPass = 0, bandPass = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            var hertz = fromHertz * Math.Pow(toHertz / fromHertz, progress);
            var filterFactor = 2 * Math.Sin(Math.PI * Math.Min(hertz, 7500) / Sound.SampleRate);
            lowPass += filterFactor * bandPass;
            bandPass += filterFactor * (GetRandomSample() - lowPass - 0.7 * bandPass);
            var volume = progress < peak ? Math.Pow(progress / peak, 2) : Math.Pow((1 - progress) / (1 - peak), 1.6);
            sound[i] = (float)(bandPass * volume);
        }
        AddSound(sound, at, decibels, pan);
        return this;
    }

    /// <summary>Adds the sound of moving paper or cloth. It consists of many tiny noises.</summary>
    /// <param name="density">The number of tiny noises per second.</param>
    public Foley Rustle(
        double seconds, double hertz, double at = 0, double decibels = 0, double density = 2500, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            var speed = Math.Sin(Math.PI * Math.Pow(progress, 0.6));
            if (random.NextDouble() < density * speed / Sound.SampleRate)
                for (int j = 0, noiseLength = random.Next(20, 90); j < noiseLength && i + j < sound.Length; j++)
                    sound[i + j] += (float)(GetRandomSample() * speed * Math.Exp(-j / 22.0));
        }
        Filter.BandPass(Vary(hertz, 8), 0.55).Apply(sound);
        Filter.HighPass(hertz / 4).Apply(sound);
        AddSound(sound, at, decibels, pan);
        return this;
    }

    /// <summary>Adds the creaking of old wood or a hinge. It consists of many clicks.</summary>
    /// <param name="from">The number of clicks per second at the start.</param>
    /// <param name="to">The number of clicks per second at the end.</param>
    public Foley Creak(double seconds, double from, double to, double at = 0, double decibels = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        var nextClick = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            if (i < nextClick)
                continue;
            sound[i] = (float)(Math.Sin(Math.PI * progress) * Vary(1, 30));
            nextClick = i + Sound.SampleRate / Vary(from * Math.Pow(to / from, progress), 7);
        }
        var combinedResonances = new float[sound.Length];
        foreach (var (hertz, sharpness, loudness) in
            new[] { (430.0, 9, 1.0), (910, 12, 0.8), (1530, 14, 0.6), (2750, 10, 0.35) })
        {
            var resonance = (float[])sound.Clone();
            Filter.BandPass(Vary(hertz, 5), sharpness).Apply(resonance);
            for (var i = 0; i < combinedResonances.Length; i++)
                combinedResonances[i] += (float)(resonance[i] * loudness * 12);
        }
        AddSound(combinedResonances, at, decibels, 0);
        return this;
    }

    /// <summary>Adds a tone with a changing pitch, like that of a bird, a bubble or a whistle.</summary>
    /// <param name="overtoneStrength">0 is a pure tone.</param>
    public Foley Glide(double fromHertz, double toHertz, double seconds, double at = 0, double decibels = 0,
        double overtoneStrength = 0.1, double vibratoStrength = 0, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds)];
        fromHertz = Vary(fromHertz, 2);
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = i / (double)sound.Length;
            var vibrato = 1 + vibratoStrength * Math.Sin(2 * Math.PI * 11 * i / Sound.SampleRate);
            phase += 2 * Math.PI * fromHertz * Math.Pow(toHertz / fromHertz, progress) * vibrato / Sound.SampleRate;
            var wave = Math.Sin(phase)
                + overtoneStrength * (Math.Sin(2 * phase) / 2 + Math.Sin(3 * phase) / 3 + Math.Sin(5 * phase) / 5);
            sound[i] = (float)(wave * Math.Min(1, progress * seconds / 0.004) * Math.Pow(1 - progress, 1.3));
        }
        AddSound(sound, at, decibels, pan);
        return this;
    }

    /// <summary>Adds crackling like that of fire, frost or sparks.</summary>
    public Foley Crackle(
        double seconds, double hertz, double cracklesPerSecond, double at = 0, double decibels = 0, double pan = 0)
    {
        var sound = new float[Clip.CountSamples(seconds + 0.05)];
        for (var t = 0.0; t < seconds; t -= Math.Log(1 - random.NextDouble()) / cracklesPerSecond)
        {
            var start = Clip.CountSamples(t);
            var loudness = Math.Pow(random.NextDouble(), 2) * (1 - t / seconds * 0.7);
            var fadeSamples = random.Next(15, 160);
            for (var i = 0; i < fadeSamples * 4 && start + i < sound.Length; i++)
                sound[start + i] += (float)(GetRandomSample() * loudness * Math.Exp(-i / (double)fadeSamples));
        }
        Filter.BandPass(hertz, 0.5).Apply(sound);
        AddSound(sound, at, decibels + 6, pan);
        return this;
    }

    /// <summary>Adds a voice that says this text.</summary>
    public Foley Speak(Speaker speaker, string text, double at = 0, double decibels = 0, double pan = 0)
    {
        AddSound(VoiceSynthesizer.Speak(speaker with { Pitch = Vary(speaker.Pitch, 5) }, text), at, decibels + 8, pan);
        return this;
    }

    /// <summary>Adds a melody of one instrument. content/README.md explains the notation of the steps.</summary>
    /// <param name="lowestNote">
    /// A note such as "G4". Each step is the first note with its name from here upwards.
    /// </param>
    public Foley Tune(string instrument, string lowestNote, double stepSeconds, string steps, double at = 0,
        double decibels = 0, string chord = "G6")
    {
        var stepCount = steps.Replace('[', ' ').Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
        return Play(FormattableString.Invariant($"""
            tempo {240 / (stepSeconds * stepCount)}
            scale G A B D E
            order X
            part one {instrument} from {lowestNote} room 35
            section X 1
            chords | {chord} |
            one | {steps} |
            """), at, decibels);
    }

    /// <summary>Adds music from a score.</summary>
    public Foley Play(string scoreText, double at = 0, double decibels = 0)
    {
        var score = Score.Parse(scoreText);
        foreach (var fault in HarmonyCheck.FindClashes(score))
            Console.WriteLine("  " + fault);
        // Rendered music is much quieter than the other sounds, so it is amplified.
        clip.Add(ScoreRenderer.Render(score, playsOnce: true)[""], at - ScoreRenderer.LeadIn, decibels + 12);
        return this;
    }

    /// <summary>Adds an echo and returns the finished sound.</summary>
    /// <param name="room">The loudness of the echo in percent.</param>
    public Clip Finish(double room = 12)
    {
        clip.ApplyFilter(Filter.HighPass(35));
        if (room > 0)
            clip.Add(hall.CreateEcho(clip).ApplyFilter(Filter.HighPass(200)), 0, Decibels.FromGain(room / 100));
        return clip;
    }
}
