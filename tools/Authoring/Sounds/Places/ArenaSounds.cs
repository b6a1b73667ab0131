using Korvu.Authoring.Sounds.Cues;
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>The background sounds of each arena. Some arenas are not what their names say.</summary>
static class ArenaSounds
{
    static readonly string[] Whispers = ["Mora rum?", "Shh.", "Oba wo la.", "Hm, hm.", "Ruma?"];

    public static readonly Dictionary<string, Func<Ambience>> All = new()
    {
        ["Dozid"] = () => new Ambience(seed: 1)
            .AddNoise(hertz: 420, narrowness: 0.5, decibels: -20, swellsPerLoop: 3).AddNoise(2400, 0.6, -34, 4)
            .AddSounds(count: 14, maxDecibels: -20, (sound, _) => AddSparrow(sound))
            .AddSounds(4, -24, (sound, _) => sound.Hit(Bamboo, hertz: 440, hardness: 0.8, ringFactor: 1.6)
                .Hit(Stone, 220, at: 0.01, decibels: -4))
            .AddSounds(5, -26, (sound, _) => sound.Hit(Wood, 294, hardness: 0.6)
                .Hit(Wood, 294, at: 0.3, decibels: -1, hardness: 0.6)
                .Hit(Wood, 294, at: 0.6, decibels: -2, hardness: 0.6))
            .AddSounds(2, -24, (sound, i) =>
                sound.Speak(i == 0 ? Speakers.Hound : Speakers.Terrier, "Wuff, wuff!"), reverbPercent: 80),

        ["Island"] = () => new Ambience(seed: 2)
            .AddNoise(500, 0.4, -12, 4, lowestVolume: 0.1).AddNoise(2600, 0.5, -22, 4, lowestVolume: 0.05)
            .AddNoise(5200, 0.7, -34, 7)
            .AddSounds(6, -22, (sound, _) => sound
                .Glide(fromHertz: 1500, toHertz: 1050, seconds: 0.28, overtoneStrength: 0.5, vibratoStrength: 0.01)
                .Glide(1450, 980, 0.24, at: 0.36, decibels: -2, overtoneStrength: 0.5, vibratoStrength: 0.01)
                .Glide(1400, 900, 0.22, at: 0.66, decibels: -4, overtoneStrength: 0.5, vibratoStrength: 0.01),
                reverbPercent: 60)
            .AddSounds(3, -24, (sound, _) =>
                sound.Creak(seconds: 0.8, fromClicksPerSecond: 14, toClicksPerSecond: 22)),

        ["SnowyMountain"] = () => new Ambience(seed: 3)
            .AddNoise(300, 1.2, -14, 2, lowestVolume: 0.25).AddNoise(900, 5, -24, 3, lowestVolume: 0.05)
            .AddNoise(4800, 0.6, -36, 5)
            .AddSounds(6, -26, (sound, _) => sound.Crackle(seconds: 0.5, hertz: 6200, cracklesPerSecond: 18))
            .AddSounds(3, -28, (sound, i) => sound.Hit(Metal, i == 1 ? D5 : G5, hardness: 0.4, ringFactor: 5),
                reverbPercent: 90)
            .AddSounds(1, -26, (sound, _) => sound.Speak(Speakers.Hound, "Awoo..."), reverbPercent: 100),

        // A toy theatre.
        ["Space"] = () => new Ambience(seed: 4).AddNoise(260, 0.7, -22, 3).AddNoise(1200, 0.6, -34, 4)
            .AddSounds(16, -26, (sound, i) => sound.Speak(
                i % 3 == 0 ? Speakers.Hound : i % 3 == 1 ? Speakers.Terrier : Speakers.Pup,
                Whispers[i % Whispers.Length]), reverbPercent: 90)
            .AddSounds(4, -25, (sound, _) => sound.Creak(0.7, 16, 34))
            .AddSounds(3, -28, (sound, _) => sound.Rustle(seconds: 0.9, hertz: 1100, grainsPerSecond: 2600))
            .AddSounds(2, -28, (sound, _) => sound.Hit(WoodenFloor, 147, hardness: 0.4)),

        // A kitchen.
        ["Egypt"] = () => new Ambience(seed: 5)
            .AddNoise(3800, 0.4, -31, 5, lowestVolume: 0.5).AddNoise(420, 0.8, -27, 3, lowestVolume: 0.5)
            .AddSounds(90, -29, (sound, _) => AddBubble(sound), reverbPercent: 12)
            .AddSounds(6, -27, (sound, _) => AddChoppingKnife(sound), reverbPercent: 18)
            .AddSounds(4, -34, (sound, _) => sound.Hit(Metal, sound.Vary(620, percent: 20), ringFactor: 1.4))
            .AddSounds(3, -29, (sound, _) =>
                sound.Whoosh(seconds: 1.3, fromHertz: 4200, toHertz: 6500, peakPosition: 0.3))
            .AddSounds(2, -27, (sound, i) =>
                sound.Speak(i == 0 ? Speakers.Mastiff : Speakers.Terrier, i == 0 ? "Borra ru!" : "Wa!"),
                reverbPercent: 60),

        // A harbour at night.
        ["Lightning"] = () => new Ambience(seed: 6)
            .AddNoise(420, 0.5, -20, 7, lowestVolume: 0.15).AddNoise(1700, 0.6, -30, 9, lowestVolume: 0.1)
            .AddNoise(5200, 3, -42, 2, lowestVolume: 0.7)
            .AddSounds(9, -24, (sound, _) => sound.Glide(240, 420, 0.09).Glide(300, 520, 0.08, at: 0.13, decibels: -3))
            .AddSounds(6, -25, (sound, _) => sound.Creak(1, 9, 17))
            .AddSounds(4, -22, (sound, _) => sound.Whoosh(0.9, 900, 2600, decibels: -10, peakPosition: 0.7)
                .Slap(hertz: 260, fadeTimeConstant: 0.09, at: 1.1, decibels: 2)
                .Crackle(1, 3600, 40, at: 1.2, decibels: -8), reverbPercent: 100)
            .AddSounds(2, -27, (sound, _) => sound.Speak(Speakers.Pup, "Ooora!"), reverbPercent: 100),

        // An old dojo.
        ["TorviksBackyard"] = () => new Ambience(seed: 7).AddNoise(500, 0.5, -25, 3).AddNoise(3000, 0.6, -37, 5)
            .AddSounds(9, -24, (sound, _) => AddSparrow(sound), reverbPercent: 60)
            .AddSounds(5, -31, (sound, i) =>
                sound.Hit(Metal, new[] { G6, D6, B6 }[i % 3], hardness: 0.3, ringFactor: 3), reverbPercent: 50)
            .AddSounds(3, -27, (sound, _) => sound.Hit(Wood, 247, hardness: 0.3, ringFactor: 1.5))
            .AddSounds(4, -20, (sound, _) => sound.Speak(Speakers.Mastiff, "Zzz..."), reverbPercent: 25),

        ["DozidGarden"] = () => new Ambience(seed: 8)
            .AddNoise(1300, 0.7, -30, 5, lowestVolume: 0.5).AddNoise(380, 0.6, -26, 2)
            .AddSounds(60, -27, (sound, _) => AddWaterDrop(sound))
            .AddSounds(3, -22, (sound, _) =>
                sound.Hit(Bamboo, 392, hardness: 0.8, ringFactor: 1.8).Hit(Stone, 196, at: 0.012, decibels: -3),
                reverbPercent: 50)
            .AddSounds(8, -33, (sound, _) => sound.Crackle(1.5, 5200, 30))
            .AddSounds(6, -27, (sound, i) =>
                sound.Hit(Metal, new[] { G6, D6, E6 }[i % 3], hardness: 0.3, ringFactor: 3), reverbPercent: 50)
            .AddSounds(5, -24, (sound, _) => AddSparrow(sound)),
    };

    static SoundBuilder AddSparrow(SoundBuilder sound)
    {
        for (var chirp = 0; chirp < 4; chirp++)
            sound.Glide(sound.Vary(3600, percent: 15), sound.Vary(4700, percent: 12), 0.05,
                at: sound.Vary(chirp * 0.11, percent: 8), decibels: -chirp, overtoneStrength: 0.05);
        return sound;
    }

    static SoundBuilder AddWaterDrop(SoundBuilder sound)
    {
        var hertz = sound.Vary(900, percent: 40);
        return sound.Glide(hertz, hertz * 1.7, 0.05);
    }

    static SoundBuilder AddBubble(SoundBuilder sound)
    {
        var hertz = sound.Vary(330, percent: 45);
        return sound.Glide(hertz, hertz * 1.9, 0.045);
    }

    static SoundBuilder AddChoppingKnife(SoundBuilder sound)
    {
        for (var cut = 0; cut < 9; cut++)
            sound.Hit(Wood, 523, at: sound.Vary(cut * 0.13, percent: 3), decibels: -cut % 3, hardness: 0.6,
                    ringFactor: 0.8)
                .Slap(3000, 0.008, at: cut * 0.13, decibels: -4);
        return sound;
    }
}
