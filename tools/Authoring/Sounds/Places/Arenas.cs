using Korvu.Authoring.Sounds.Cues;
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>The background sounds of each arena. Some do not fit their names: Space is a toy theatre.</summary>
static class Arenas
{
    static readonly string[] Whispers = ["Mora rum?", "Shh.", "Oba wo la.", "Hm, hm.", "Ruma?"];

    public static readonly Dictionary<string, Func<Ambience>> All = new()
    {
        // The town: sparrows, a workshop, a bamboo fountain and dogs.
        ["Dozid"] = () => new Ambience(1).AddNoise(420, 0.5, -20, 3).AddNoise(2400, 0.6, -34, 4)
            .AddSounds(14, -20, (f, _) => AddSparrow(f))
            .AddSounds(4, -24, (f, _) => f.Hit(Bamboo, 440, 0, 0, 0.8, 1.6).Hit(Stone, 220, 0.01, -4, 0.5))
            .AddSounds(5, -26, (f, _) => f.Hit(Wood, 294, 0, 0, 0.6).Hit(Wood, 294, 0.3, -1, 0.6)
                .Hit(Wood, 294, 0.6, -2, 0.6))
            .AddSounds(2, -24, (f, i) => f.Speak(i == 0 ? Speakers.Hound : Speakers.Terrier, "Wuff, wuff!"), 80),

        ["Island"] = () => new Ambience(2).AddNoise(500, 0.4, -12, 4, 0.1).AddNoise(2600, 0.5, -22, 4, 0.05)
            .AddNoise(5200, 0.7, -34, 7)
            .AddSounds(6, -22, (f, _) => f.Glide(1500, 1050, 0.28, 0, 0, 0.5, 0.01)
                .Glide(1450, 980, 0.24, 0.36, -2, 0.5, 0.01).Glide(1400, 900, 0.22, 0.66, -4, 0.5, 0.01), 60)
            .AddSounds(3, -24, (f, _) => f.Creak(0.8, 14, 22)),

        ["SnowyMountain"] = () => new Ambience(3).AddNoise(300, 1.2, -14, 2, 0.25).AddNoise(900, 5, -24, 3, 0.05)
            .AddNoise(4800, 0.6, -36, 5)
            .AddSounds(6, -26, (f, _) => f.Crackle(0.5, 6200, 18))
            .AddSounds(3, -28, (f, i) => f.Hit(Metal, i == 1 ? D5 : G5, 0, 0, 0.4, 5), 90)
            .AddSounds(1, -26, (f, _) => f.Speak(Speakers.Hound, "Awoo..."), 100),

        // The toy theatre: ropes, boards and a whispering audience.
        ["Space"] = () => new Ambience(4).AddNoise(260, 0.7, -22, 3, 0.4).AddNoise(1200, 0.6, -34, 4)
            .AddSounds(16, -26, (f, i) => f.Speak(
                i % 3 == 0 ? Speakers.Hound : i % 3 == 1 ? Speakers.Terrier : Speakers.Pup,
                Whispers[i % Whispers.Length]), 90)
            .AddSounds(4, -25, (f, _) => f.Creak(0.7, 16, 34))
            .AddSounds(3, -28, (f, _) => f.Rustle(0.9, 1100, 0, 0, 2600))
            .AddSounds(2, -28, (f, _) => f.Hit(Floor, 147, 0, 0, 0.4)),

        // The kitchen: boiling soup, a knife and pans.
        ["Egypt"] = () => new Ambience(5).AddNoise(3800, 0.4, -31, 5, 0.5).AddNoise(420, 0.8, -27, 3, 0.5)
            .AddSounds(90, -29, (f, _) => AddBubble(f), 12).AddSounds(6, -27, (f, _) => AddChopping(f), 18)
            .AddSounds(4, -34, (f, _) => f.Hit(Metal, f.Vary(620, 20), 0, 0, 0.5, 1.4))
            .AddSounds(3, -29, (f, _) => f.Air(1.3, 4200, 6500, 0, 0, 0.3))
            .AddSounds(2, -27, (f, i) =>
                f.Speak(i == 0 ? Speakers.Mastiff : Speakers.Terrier, i == 0 ? "Borra ru!" : "Wa!"), 60),

        // The harbour at night: water under planks, ropes and fireworks.
        ["Lightning"] = () => new Ambience(6).AddNoise(420, 0.5, -20, 7, 0.15).AddNoise(1700, 0.6, -30, 9, 0.1)
            .AddNoise(5200, 3, -42, 2, 0.7)
            .AddSounds(9, -24, (f, _) => f.Glide(240, 420, 0.09).Glide(300, 520, 0.08, 0.13, -3))
            .AddSounds(6, -25, (f, _) => f.Creak(1, 9, 17))
            .AddSounds(4, -22, (f, _) => f.Air(0.9, 900, 2600, 0, -10, 0.7).Slap(260, 0.09, 1.1, 2)
                .Crackle(1, 3600, 40, 1.2, -8), 100)
            .AddSounds(2, -27, (f, _) => f.Speak(Speakers.Pup, "Ooora!", 0, 0), 100),

        // The old dojo: sparrows, a chime at the window, wood and the snoring master.
        ["TorviksBackyard"] = () => new Ambience(7).AddNoise(500, 0.5, -25, 3).AddNoise(3000, 0.6, -37, 5)
            .AddSounds(9, -24, (f, _) => AddSparrow(f), 60)
            .AddSounds(5, -31, (f, i) => f.Hit(Metal, new[] { G6, D6, B6 }[i % 3], 0, 0, 0.3, 3), 50)
            .AddSounds(3, -27, (f, _) => f.Hit(Wood, 247, 0, 0, 0.3, 1.5))
            .AddSounds(4, -20, (f, _) => f.Speak(Speakers.Mastiff, "Zzz..."), 25),

        ["DozidGarden"] = () => new Ambience(8).AddNoise(1300, 0.7, -30, 5, 0.5).AddNoise(380, 0.6, -26, 2)
            .AddSounds(60, -27, (f, _) => AddDrop(f))
            .AddSounds(3, -22, (f, _) => f.Hit(Bamboo, 392, 0, 0, 0.8, 1.8).Hit(Stone, 196, 0.012, -3, 0.5), 50)
            .AddSounds(8, -33, (f, _) => f.Crackle(1.5, 5200, 30))
            .AddSounds(6, -27, (f, i) => f.Hit(Metal, new[] { G6, D6, E6 }[i % 3], 0, 0, 0.3, 3), 50)
            .AddSounds(5, -24, (f, _) => AddSparrow(f)),
    };

    static Foley AddSparrow(Foley f)
    {
        for (var chirp = 0; chirp < 4; chirp++)
            f.Glide(f.Vary(3600, 15), f.Vary(4700, 12), 0.05, f.Vary(chirp * 0.11, 8), -chirp, 0.05);
        return f;
    }

    static Foley AddDrop(Foley f)
    {
        var pitch = f.Vary(900, 40);
        return f.Glide(pitch, pitch * 1.7, 0.05);
    }

    static Foley AddBubble(Foley f)
    {
        var pitch = f.Vary(330, 45);
        return f.Glide(pitch, pitch * 1.9, 0.045);
    }

    static Foley AddChopping(Foley f)
    {
        for (var cut = 0; cut < 9; cut++)
            f.Hit(Wood, 523, f.Vary(cut * 0.13, 3), -cut % 3, 0.6, 0.8).Slap(3000, 0.008, cut * 0.13, -4);
        return f;
    }
}
