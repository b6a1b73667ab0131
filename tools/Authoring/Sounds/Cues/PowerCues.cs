using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>Sounds of the creatures' powers. Players should recognise each power by its sound.</summary>
static class PowerCues
{
    public static readonly Cue[] All =
    [
        CreateCue("DimensionalShift", (f, _) => f.Glide(240, 1900, 0.45, 0, -4, 0.3, 0.05)
            .Glide(1900, 240, 0.5, 0.45, -4, 0.3, 0.05).Whoosh(0.9, 300, 3400, 0, -4, 0.5).Hit(Metal, G5, 0.45, -9, 0.5, 4)
            .Finish(32)),
        CreateCue("SmokeBomb", (f, _) => f.Slap(500, 0.05, 0, 13).Hit(Drum, 98, 0, 0, 0.7)
            .Whoosh(0.9, 2600, 900, 0.03, 6, 0.08).Rustle(0.4, 1500, 0.3, -2, 2200).Finish(14)),
        CreateCue("UnleashHell", (f, _) => f.Whoosh(0.7, 160, 900, 0, 4, 0.5).Crackle(1.2, 1900, 60, 0.15, 4)
            .Speak(Speakers.Mastiff, "Grrorra!", 0.1, 2).Hit(Drum, 62, 0.45, 4, 0.9, 2).Finish(18)),
        CreateCue("AncientInstincts", (f, _) => f.Speak(Speakers.Hound, "Awoo...", 0, 2).Hit(Drum, 82, 0.1, 1, 0.7, 1.5)
            .Hit(Drum, 82, 0.4, 0, 0.65, 1.4).Hit(Drum, 110, 0.55, 0, 0.65).Hit(Drum, 82, 0.7, 2, 0.8, 1.6).Finish(24)),
        CreateCue("FastDevelopment", (f, _) => f.Creak(0.5, 40, 190, 0, -3).Glide(190, 780, 0.5, 0.05, -7)
            .Tune("kalimba", "G4", 0.07, "G B D' G' B' -", 0.3, 1).Slap(1200, 0.02, 0.55, 3).Finish(14)),
        CreateCue("LickingWounds", (f, _) => AddLicks(f).Tune("harp", "G4", 0.1, "G B D' G' -", 0.35, 0).Finish(14)),
        CreateCue("Coaching", (f, take) => f.Glide(2250, 2300, 0.12, 0, -5, 0.15, 0.03)
            .Glide(2250, 2330, 0.34, 0.17, -3, 0.15, 0.03).Slap(1500, 0.015, 0.6, 9).Slap(1500, 0.015, 0.75, 9)
            .Speak(Speakers.Hound, take == 0 ? "Ruff, ruff!" : "Hop, hop!", 0.55, -2).Finish(14)),
        CreateCue("InsiderTrading", (f, _) => f.Rustle(0.16, 3200, 0, 2, 6000).Hit(Wood, 262, 0.17, -2, 0.5)
            .Hit(Metal, B6, 0.2, -3, 0.7, 1.2).Hit(Metal, E7, 0.3, -8, 0.6, 0.4).Hit(Metal, B6, 0.36, -9, 0.6, 0.4)
            .Hit(Metal, E7, 0.43, -9, 0.6, 0.5).Speak(Speakers.Terrier, "Hm-hm.", 0.45, -7).Finish(12)),
        CreateCue("RoughSeas", (f, _) => f.Whoosh(1.1, 250, 1500, 0, 7, 0.45).Whoosh(0.9, 1600, 500, 0.35, 5, 0.3)
            .Creak(0.5, 28, 60, 0.1, -5).Rustle(0.5, 3000, 0.45, 2, 5200).Hit(Floor, 65, 0.42, 2, 0.7, 1.6).Finish(18)),
        CreateCue("SwiftHealing", (f, _) => f.Tune("harp", "G4", 0.05, "G A B D' E' G' A' B' D'' -", 0, 1)
            .Tune("celesta", "G5", 0.09, "D' G' -", 0.4, -4).Whoosh(0.6, 800, 3600, 0, -9, 0.7).Finish(22)),
        CreateCue("RelaxingMoment", (f, _) => AddBubbles(f).Speak(Speakers.Hound, "Aaah...", 0.35, 0).Finish(18)),
        CreateCue("KatanaSlice", (f, _) => f.Hit(Metal, G6, 0, -12, 0.7, 0.6).Whoosh(0.16, 900, 6500, 0.18, 5, 0.6)
            .Whoosh(0.16, 6000, 900, 0.3, 4, 0.4).Hit(Metal, B6, 0.28, -5, 0.85, 1.6)
            .Slap(2400, 0.016, 0.28, 9).Finish(16)),
        CreateCue("CyberneticBoost", (f, _) => f.Glide(G5, G5, 0.07, 0, -5, 0.8).Glide(B5, B5, 0.07, 0.08, -5, 0.8)
            .Glide(D6, D6, 0.07, 0.16, -5, 0.8).Glide(98, 784, 0.5, 0.24, -3, 0.9).Crackle(0.4, 4200, 50, 0.3, -2)
            .Hit(Metal, D6, 0.7, -8, 0.6, 0.7).Finish(12)),
        CreateCue("QuickStudy", (f, _) => f.Rustle(0.1, 3400, 0, 3, 7000).Rustle(0.1, 3600, 0.11, 3, 7000)
            .Rustle(0.09, 3800, 0.21, 3, 7000).Rustle(0.08, 4000, 0.3, 3, 7000).Slap(700, 0.03, 0.42, 9)
            .Hit(Metal, G6, 0.5, -4, 0.55, 1.3).Finish(10)),
        CreateCue("Lasso", (f, _) => f.Whoosh(0.2, 400, 1300, 0, 2, 0.5, -0.4).Whoosh(0.19, 450, 1500, 0.18, 3, 0.5, 0.4)
            .Whoosh(0.17, 500, 1800, 0.34, 4, 0.5, -0.2).Slap(1300, 0.02, 0.52, 11).Creak(0.2, 90, 170, 0.54, -2)
            .Finish(12)),
        CreateCue("Slapstick", (f, _) => f.Slap(1700, 0.018, 0, 14).Glide(500, 1700, 0.24, 0.08, -3, 0.1, 0.02)
            .Glide(1700, 350, 0.32, 0.32, -3, 0.1, 0.02).Hit(Wood, 330, 0.66, 3, 0.8, 1.6)
            .Speak(Speakers.Terrier, "Ow!", 0.7, -4).Finish(12)),
        CreateCue("ButlerService", (f, _) => f.Hit(Metal, D6, 0, -2, 0.55, 1.8).Hit(Metal, D6, 0.16, -4, 0.5, 1.8)
            .Hit(Ice, G5, 0.42, -4, 0.5, 1.2).Speak(Speakers.Hound, "Mora, rum.", 0.45, -2).Finish(14)),
        CreateCue("Fireball", (f, _) => f.Whoosh(0.5, 250, 1900, 0, 2, 0.9).Crackle(0.9, 2100, 55, 0.1, 3)
            .Slap(420, 0.07, 0.5, 15).Hit(Drum, 62, 0.5, 4, 0.95, 2).Whoosh(0.6, 1600, 200, 0.5, 4, 0.06).Finish(18)),
        CreateCue("StandGuard", (f, _) => f.Hit(Wood, 196, 0, 2, 0.8, 1.8).Hit(Wood, 220, 0.12, 2, 0.8, 1.8)
            .Hit(Metal, 523, 0.13, -8, 0.6, 0.8).Hit(Floor, 82, 0.13, 2, 0.8, 1.5)
            .Tune("horns", "G2", 0.3, "G -", 0.14, 0, "G").Finish(16)),
        CreateCue("FrostfireBlast", (f, _) => f.Crackle(0.5, 6500, 60, 0, 4).Hit(Ice, G6, 0.1, -4, 0.6, 1.4)
            .Hit(Ice, B6, 0.2, -5, 0.6, 1.4).Whoosh(0.5, 300, 2500, 0.05, 2, 0.85).Slap(600, 0.05, 0.5, 13)
            .Hit(Drum, 73, 0.5, 3, 0.9, 1.8).Crackle(0.7, 2200, 50, 0.5, 3).Finish(20)),
        CreateCue("LifeOfTheParty", (f, _) => f.Glide(420, 640, 0.4, 0, 0, 1.4, 0.02).Slap(900, 0.02, 0.42, 12)
            .Rustle(0.5, 4200, 0.44, 3, 3400).Slap(1500, 0.014, 0.55, 8).Slap(1500, 0.014, 0.7, 8)
            .Speak(Speakers.Pup, "Ruffa wuff!", 0.5, 0).Finish(14)),

        // The game plays these two sounds together: a great fireball, and the creature that breathes it.
        new("Sfx", "FireBallActivate", 2, -17, (f, _) => f.Whoosh(0.8, 200, 2300, 0, 4, 0.85)
            .Crackle(1.3, 2100, 65, 0.05, 4).Hit(Drum, 55, 0.68, 4, 0.9, 2.4).Slap(380, 0.08, 0.68, 14).Finish(20)),
        new("Voice", "DogVOFireBallActivate", 3, -19,
            (f, take) => f.Speak(Speakers.Mastiff, new[] { "Grraaa!", "Horra wuff!", "Rrraow!" }[take]).Finish(18)),
    ];

    static Cue CreateCue(string name, Func<Foley, int, Signal.Clip> createTake) =>
        new("Sfx", "KorvuAbilities_" + name, 2, -18, createTake);

    static Foley AddLicks(Foley f)
    {
        for (var lick = 0; lick < 3; lick++)
            f.Slap(2300, 0.03, lick * 0.17, 4).Glide(500, 1300, 0.09, lick * 0.17, -8);
        return f;
    }

    static Foley AddBubbles(Foley f)
    {
        for (var bubble = 0; bubble < 12; bubble++)
        {
            var pitch = f.Vary(520, 45);
            f.Glide(pitch, pitch * 1.8, 0.06, f.Vary(bubble * 0.08, 25), -7, pan: bubble % 3 * 0.3 - 0.3);
        }
        return f.Whoosh(1, 500, 900, 0, -8, 0.4);
    }
}
