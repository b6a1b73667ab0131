using Korvu.Authoring.Sounds.Cues;
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>
/// The background sounds of each arena. The names of some arenas are misleading: "Space" is a toy theatre.
/// </summary>
static class Arenas
{
    static readonly string[] Whispers = ["Mora rum?", "Shh.", "Oba wo la.", "Hm, hm.", "Ruma?"];

    public static readonly Dictionary<string, Func<Ambience>> All = new()
    {
        // The town: sparrows, a workshop, a bamboo fountain and dogs.
        ["Dozid"] = () => new Ambience(1).AddNoise(420, 0.5, -20, 3).AddNoise(2400, 0.6, -34, 4)
            .AddSounds(14, -20, (sound, _) => AddSparrow(sound))
            .AddSounds(4, -24, (sound, _) => sound.Hit(Bamboo, 440, 0, 0, 0.8, 1.6).Hit(Stone, 220, 0.01, -4, 0.5))
            .AddSounds(5, -26, (sound, _) => sound.Hit(Wood, 294, 0, 0, 0.6).Hit(Wood, 294, 0.3, -1, 0.6)
                .Hit(Wood, 294, 0.6, -2, 0.6))
            .AddSounds(2, -24, (sound, i) =>
                sound.Speak(i == 0 ? Speakers.Hound : Speakers.Terrier, "Wuff, wuff!"), 80),

        ["Island"] = () => new Ambience(2).AddNoise(500, 0.4, -12, 4, 0.1).AddNoise(2600, 0.5, -22, 4, 0.05)
            .AddNoise(5200, 0.7, -34, 7)
            .AddSounds(6, -22, (sound, _) => sound.Glide(1500, 1050, 0.28, 0, 0, 0.5, 0.01)
                .Glide(1450, 980, 0.24, 0.36, -2, 0.5, 0.01).Glide(1400, 900, 0.22, 0.66, -4, 0.5, 0.01), 60)
            .AddSounds(3, -24, (sound, _) => sound.Creak(0.8, 14, 22)),

        ["SnowyMountain"] = () => new Ambience(3).AddNoise(300, 1.2, -14, 2, 0.25).AddNoise(900, 5, -24, 3, 0.05)
            .AddNoise(4800, 0.6, -36, 5)
            .AddSounds(6, -26, (sound, _) => sound.Crackle(0.5, 6200, 18))
            .AddSounds(3, -28, (sound, i) => sound.Hit(Metal, i == 1 ? D5 : G5, 0, 0, 0.4, 5), 90)
            .AddSounds(1, -26, (sound, _) => sound.Speak(Speakers.Hound, "Awoo..."), 100),

        // The toy theatre: ropes, boards and a whispering audience.
        ["Space"] = () => new Ambience(4).AddNoise(260, 0.7, -22, 3, 0.4).AddNoise(1200, 0.6, -34, 4)
            .AddSounds(16, -26, (sound, i) => sound.Speak(
                i % 3 == 0 ? Speakers.Hound : i % 3 == 1 ? Speakers.Terrier : Speakers.Pup,
                Whispers[i % Whispers.Length]), 90)
            .AddSounds(4, -25, (sound, _) => sound.Creak(0.7, 16, 34))
            .AddSounds(3, -28, (sound, _) => sound.Rustle(0.9, 1100, 0, 0, 2600))
            .AddSounds(2, -28, (sound, _) => sound.Hit(Floor, 147, 0, 0, 0.4)),

        // The kitchen: boiling soup, a knife and pans.
        ["Egypt"] = () => new Ambience(5).AddNoise(3800, 0.4, -31, 5, 0.5).AddNoise(420, 0.8, -27, 3, 0.5)
            .AddSounds(90, -29, (sound, _) => AddBubble(sound), 12)
            .AddSounds(6, -27, (sound, _) => AddChopping(sound), 18)
            .AddSounds(4, -34, (sound, _) => sound.Hit(Metal, sound.Vary(620, 20), 0, 0, 0.5, 1.4))
            .AddSounds(3, -29, (sound, _) => sound.Whoosh(1.3, 4200, 6500, 0, 0, 0.3))
            .AddSounds(2, -27, (sound, i) =>
                sound.Speak(i == 0 ? Speakers.Mastiff : Speakers.Terrier, i == 0 ? "Borra ru!" : "Wa!"), 60),

        // The harbour at night: water under planks, ropes and fireworks.
        ["Lightning"] = () => new Ambience(6).AddNoise(420, 0.5, -20, 7, 0.15).AddNoise(1700, 0.6, -30, 9, 0.1)
            .AddNoise(5200, 3, -42, 2, 0.7)
            .AddSounds(9, -24, (sound, _) => sound.Glide(240, 420, 0.09).Glide(300, 520, 0.08, 0.13, -3))
            .AddSounds(6, -25, (sound, _) => sound.Creak(1, 9, 17))
            .AddSounds(4, -22, (sound, _) => sound.Whoosh(0.9, 900, 2600, 0, -10, 0.7).Slap(260, 0.09, 1.1, 2)
                .Crackle(1, 3600, 40, 1.2, -8), 100)
            .AddSounds(2, -27, (sound, _) => sound.Speak(Speakers.Pup, "Ooora!", 0, 0), 100),

        // The old dojo: sparrows, a chime at the window, wood and the snoring master.
        ["TorviksBackyard"] = () => new Ambience(7).AddNoise(500, 0.5, -25, 3).AddNoise(3000, 0.6, -37, 5)
            .AddSounds(9, -24, (sound, _) => AddSparrow(sound), 60)
            .AddSounds(5, -31, (sound, i) => sound.Hit(Metal, new[] { G6, D6, B6 }[i % 3], 0, 0, 0.3, 3), 50)
            .AddSounds(3, -27, (sound, _) => sound.Hit(Wood, 247, 0, 0, 0.3, 1.5))
            .AddSounds(4, -20, (sound, _) => sound.Speak(Speakers.Mastiff, "Zzz..."), 25),

        ["DozidGarden"] = () => new Ambience(8).AddNoise(1300, 0.7, -30, 5, 0.5).AddNoise(380, 0.6, -26, 2)
            .AddSounds(60, -27, (sound, _) => AddDrop(sound))
            .AddSounds(3, -22, (sound, _) =>
                sound.Hit(Bamboo, 392, 0, 0, 0.8, 1.8).Hit(Stone, 196, 0.012, -3, 0.5), 50)
            .AddSounds(8, -33, (sound, _) => sound.Crackle(1.5, 5200, 30))
            .AddSounds(6, -27, (sound, i) => sound.Hit(Metal, new[] { G6, D6, E6 }[i % 3], 0, 0, 0.3, 3), 50)
            .AddSounds(5, -24, (sound, _) => AddSparrow(sound)),
    };

    static Foley AddSparrow(Foley sound)
    {
        for (var chirp = 0; chirp < 4; chirp++)
            sound.Glide(sound.Vary(3600, 15), sound.Vary(4700, 12), 0.05, sound.Vary(chirp * 0.11, 8), -chirp, 0.05);
        return sound;
    }

    static Foley AddDrop(Foley sound)
    {
        var pitch = sound.Vary(900, 40);
        return sound.Glide(pitch, pitch * 1.7, 0.05);
    }

    static Foley AddBubble(Foley sound)
    {
        var pitch = sound.Vary(330, 45);
        return sound.Glide(pitch, pitch * 1.9, 0.045);
    }

    static Foley AddChopping(Foley sound)
    {
        for (var cut = 0; cut < 9; cut++)
            sound.Hit(Wood, 523, sound.Vary(cut * 0.13, 3), -cut % 3, 0.6, 0.8).Slap(3000, 0.008, cut * 0.13, -4);
        return sound;
    }
}
