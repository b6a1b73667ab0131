using Korvu.Authoring.Sounds.Cues;
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Places;

/// <summary>The ambience of each arena.</summary>
static class Arenas
{
    public static readonly Dictionary<string, Func<Scenery>> All = new()
    {
        // The town: sparrows, a workshop, water that tips a bamboo pipe, and somebody's dog.
        ["Dozid"] = () => new Scenery(1).Noise(420, 0.5, -20, 3).Noise(2400, 0.6, -34, 4)
            .Now(14, -20, (f, _) => Sparrow(f)).Now(4, -24, (f, _) => f.Hit(Bamboo, 440, 0, 0, 0.8, 1.6).Hit(Stone, 220, 0.01, -4, 0.5))
            .Now(5, -26, (f, _) => f.Hit(Wood, 294, 0, 0, 0.6).Hit(Wood, 294, 0.3, -1, 0.6).Hit(Wood, 294, 0.6, -2, 0.6))
            .Now(2, -24, (f, i) => f.Speak(i == 0 ? Cast.Hound : Cast.Terrier, "Wuff, wuff!"), 80),

        ["Island"] = () => new Scenery(2).Noise(500, 0.4, -12, 4, 0.1).Noise(2600, 0.5, -22, 4, 0.05).Noise(5200, 0.7, -34, 7)
            .Now(6, -22, (f, _) => f.Glide(1500, 1050, 0.28, 0, 0, 0.5, 0.01).Glide(1450, 980, 0.24, 0.36, -2, 0.5, 0.01).Glide(1400, 900, 0.22, 0.66, -4, 0.5, 0.01), 60)
            .Now(3, -24, (f, _) => f.Creak(0.8, 14, 22)),

        ["SnowyMountain"] = () => new Scenery(3).Noise(300, 1.2, -14, 2, 0.25).Noise(900, 5, -24, 3, 0.05).Noise(4800, 0.6, -36, 5)
            .Now(6, -26, (f, _) => f.Crackle(0.5, 6200, 18)).Now(3, -28, (f, i) => f.Hit(Metal, i == 1 ? D5 : G5, 0, 0, 0.4, 5), 90)
            .Now(1, -26, (f, _) => f.Speak(Cast.Hound, "Awoo..."), 100),

        // There is no sound in space. The ship hums to itself.
        ["Space"] = () => new Scenery(4).Noise(98, 9, -4, 2, 0.6).Noise(196, 14, -12, 3, 0.3).Noise(1500, 0.5, -38, 2)
            .Now(7, -32, (f, i) => f.Glide(i % 2 == 0 ? B6 : G6, i % 2 == 0 ? B6 : G6, 0.06, 0, 0, 0.2).Glide(E7, E7, 0.06, 0.1, 0, 0.2), 70)
            .Now(3, -32, (f, _) => f.Crackle(0.7, 1900, 60).Speak(Cast.Terrier, "Ruma ora bo", 0.15, -8), 40)
            .Now(3, -26, (f, _) => f.Air(2.5, 180, 500)),

        ["Egypt"] = () => new Scenery(5).Noise(650, 0.7, -16, 3, 0.2).Noise(5600, 0.8, -30, 4, 0.15)
            .Now(10, -34, (f, _) => f.Crackle(1.2, 7200, 38)).Now(4, -28, (f, _) => f.Rustle(0.9, 3800, 0, 0, 900))
            .Now(2, -26, (f, _) => f.Speak(Cast.Pup, "Aru, aroo..."), 90),

        ["Lightning"] = () => new Scenery(6).Noise(3400, 0.4, -22, 3, 0.6).Noise(900, 0.5, -24, 4, 0.5).Noise(220, 0.7, -20, 2, 0.2)
            .Now(26, -34, (f, _) => f.Glide(900, 1500, 0.03))
            .Now(4, -10, (f, _) => f.Air(2.6, 150, 55, 0, 10, 0.12).Air(2.2, 90, 60, 0.7, 8, 0.3).Hit(Floor, 41, 0.05, 0, 0.6, 5), 60),

        // Bees, sparrows, a flapping bed sheet, and the master at work.
        ["TorviksBackyard"] = () => new Scenery(7).Noise(500, 0.5, -24, 3).Noise(3000, 0.6, -36, 5)
            .Now(12, -21, (f, _) => Sparrow(f)).Now(5, -32, (f, _) => f.Glide(196, 220, 1.6, 0, 0, 1.2, 0.01))
            .Now(4, -22, (f, _) => f.Slap(420, 0.05).Slap(380, 0.06, 0.22, -2)).Now(3, -20, (f, _) => f.Speak(Cast.Mastiff, "Zzz..."), 20)
            .Now(3, -26, (f, _) => f.Glide(520, 700, 0.07, 0, 0, 0.8).Glide(500, 640, 0.07, 0.15, 0, 0.8).Glide(540, 980, 0.22, 0.32, 2, 0.8)),

        ["DozidGarden"] = () => new Scenery(8).Noise(1300, 0.7, -30, 5, 0.5).Noise(380, 0.6, -26, 2)
            .Now(60, -27, (f, _) => Drop(f)).Now(3, -22, (f, _) => f.Hit(Bamboo, 392, 0, 0, 0.8, 1.8).Hit(Stone, 196, 0.012, -3, 0.5), 50)
            .Now(8, -33, (f, _) => f.Crackle(1.5, 5200, 30)).Now(6, -27, (f, i) => f.Hit(Metal, new[] { G6, D6, E6 }[i % 3], 0, 0, 0.3, 3), 50).Now(5, -24, (f, _) => Sparrow(f)),
    };

    static Foley Sparrow(Foley f)
    {
        for (var chirp = 0; chirp < 4; chirp++)
            f.Glide(f.Vary(3600, 15), f.Vary(4700, 12), 0.05, f.Vary(chirp * 0.11, 8), -chirp, 0.05);
        return f;
    }

    static Foley Drop(Foley f)
    {
        var pitch = f.Vary(900, 40);
        return f.Glide(pitch, pitch * 1.7, 0.05);
    }
}
