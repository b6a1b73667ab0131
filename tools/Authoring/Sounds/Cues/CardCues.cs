using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// The sounds of cards. Each card has the sounds of a material, such as wood or fire: one for its attacks, and one for
/// playing it.
/// </summary>
static class CardCues
{
    public static readonly Cue[] All =
    [
        .. CreateMaterialCues("Paw",
            f => f.Slap(1400, 0.02, 0, 9).Slap(600, 0.03, 0.002, 7).Rustle(0.08, 1600, 0, 0, 3000),
            (f, take) => f.Speak(Speakers.Terrier, take == 0 ? "Wuff!" : "Ruff!").Slap(900, 0.02, 0, 0)),
        .. CreateMaterialCues("Claw", f => f.Whoosh(0.1, 1800, 5200, 0, 7, 0.4).Whoosh(0.1, 2000, 5600, 0.035, 6, 0.4)
            .Whoosh(0.1, 2200, 6000, 0.07, 5, 0.4).Slap(2600, 0.014, 0.02, 8),
            (f, take) => f.Speak(Speakers.Hound, take == 0 ? "Grrr!" : "Rrow!").Slap(1900, 0.015, 0.05, 2)),
        .. CreateMaterialCues("Wood", f => f.Hit(Bamboo, 587, 0, 2, 0.9, 1.4).Hit(Wood, 392, 0.004, 1, 0.8, 1.3)
            .Slap(1800, 0.012, 0, 4),
            (f, _) => f.Hit(Wood, G4, 0, 0, 0.6, 1.3).Hit(Bamboo, G5, 0.09, -2, 0.6, 1.2)
                .Hit(Bamboo, D6, 0.17, -4, 0.5)),
        .. CreateMaterialCues("Blade", f => f.Whoosh(0.09, 1400, 7000, 0, 5, 0.7).Hit(Metal, B6, 0.05, -4, 0.9, 1)
            .Hit(Metal, 1480, 0.052, -7, 0.8, 0.7).Slap(2800, 0.01, 0.05, 6),
            (f, _) => f.Whoosh(0.22, 1200, 6000, 0, 0, 0.8).Hit(Metal, D6, 0.18, -5, 0.6, 2)),
        .. CreateMaterialCues("Metal", f => f.Hit(Metal, 740, 0, -3, 0.8, 0.7).Hit(Metal, 1109, 0.006, -6, 0.8, 0.5)
            .Hit(Wood, 330, 0, 1, 0.7).Slap(1500, 0.015, 0, 5),
            (f, _) => f.Hit(Metal, G5, 0, -4, 0.6, 1.4).Hit(Wood, 294, 0.004, -2, 0.5)
                .Hit(Metal, D6, 0.12, -8, 0.5, 1)),
        .. CreateMaterialCues("Fire",
            f => f.Whoosh(0.28, 500, 2400, 0, 6, 0.2).Crackle(0.4, 2400, 70, 0, 5).Slap(800, 0.03, 0, 8),
            (f, _) => f.Whoosh(0.5, 300, 1800, 0, 2, 0.6).Crackle(0.7, 2400, 50, 0.05, 3)),
        .. CreateMaterialCues("Ice",
            f => f.Hit(Ice, G6, 0, -2, 0.7).Hit(Ice, 1865, 0.012, -4, 0.7).Crackle(0.25, 6500, 80, 0, 4)
                .Slap(2800, 0.012, 0, 5),
            (f, _) => f.Crackle(0.4, 6500, 40, 0, 0).Hit(Ice, D6, 0.05, -3, 0.4, 2).Hit(Ice, G6, 0.16, -4, 0.4, 2)
                .Hit(Ice, B6, 0.27, -5, 0.4, 2)),
        .. CreateMaterialCues("Water",
            f => f.Slap(1500, 0.05, 0, 9).Whoosh(0.25, 2600, 700, 0, 5, 0.1).Glide(500, 1100, 0.07, 0.06, -4)
                .Glide(700, 1500, 0.05, 0.13, -7),
            (f, _) => f.Glide(420, 980, 0.08, 0, -1).Glide(560, 1250, 0.07, 0.12, -3)
                .Whoosh(0.5, 700, 1900, 0.05, 0, 0.5)),
        .. CreateMaterialCues("Stone", f => f.Hit(Stone, 220, 0, 4, 0.9, 1.6).Hit(Stone, 330, 0.014, 2, 0.8, 1.3)
            .Slap(900, 0.02, 0, 8).Rustle(0.25, 1300, 0.03, 1, 1300),
            (f, _) => f.Hit(Stone, 196, 0, 3, 0.7, 1.6).Rustle(0.4, 1100, 0.02, 2, 1700).Hit(Floor, 98, 0.01, 0, 0.6)),
        .. CreateMaterialCues("Spark", f => f.Crackle(0.22, 4600, 160, 0, 8).Glide(1700, 240, 0.12, 0, -2, 1.2)
            .Slap(3200, 0.012, 0, 7),
            (f, _) => f.Glide(220, 1400, 0.3, 0, -4, 1.1).Crackle(0.5, 4800, 70, 0.05, 3)),
        .. CreateMaterialCues("Magic", f => f.Glide(900, 2600, 0.16, 0, -3, 0.2, 0.04).Hit(Ice, B6, 0.05, -5, 0.5, 1.4)
            .Slap(1800, 0.016, 0, 5).Whoosh(0.2, 900, 3800, 0, 1, 0.4),
            (f, take) => f.Whoosh(0.35, 600, 3600, 0, -4, 0.7)
                .Tune("celesta", "G5", 0.06, take == 0 ? "G D' B' G'' -" : "D G' A' D'' -", 0.08, 1)),
        .. CreateMaterialCues("Leaf",
            f => f.Rustle(0.2, 3000, 0, 6, 4200).Slap(2000, 0.016, 0, 7).Whoosh(0.12, 900, 2600, 0, 2, 0.5),
            (f, take) => f.Rustle(0.35, 3200, 0, 2, 3200)
                .Tune("kalimba", "G4", 0.08, take == 0 ? "D' G' -" : "B D' -", 0.08, 0)),
        .. CreateMaterialCues("Sweet",
            f => f.Glide(300, 900, 0.08, 0, 0).Slap(1100, 0.018, 0, 7).Glide(900, 380, 0.12, 0.08, -4),
            (f, _) => f.Glide(300, 760, 0.08, 0, 0).Glide(420, 1020, 0.08, 0.1, -1).Slap(1500, 0.012, 0.18, 4)),
        .. CreateMaterialCues("Wind", f => f.Whoosh(0.3, 700, 3000, 0, 8, 0.35).Slap(1600, 0.018, 0.03, 6),
            (f, _) => f.Whoosh(0.6, 400, 2100, 0, 2, 0.5, -0.3).Whoosh(0.5, 600, 2600, 0.15, 0, 0.5, 0.3)),
        .. CreateMaterialCues("Cloth",
            f => f.Slap(1100, 0.024, 0, 9).Rustle(0.14, 2100, 0, 5, 4200).Whoosh(0.1, 900, 2200, 0, 3, 0.6),
            (f, _) => f.Rustle(0.25, 2000, 0, 4, 3800).Slap(1200, 0.02, 0.18, 5).Hit(Wood, G4, 0.18, -8, 0.4)),
        .. CreateMaterialCues("Shadow", f => f.Whoosh(0.2, 2600, 500, 0, 6, 0.5).Slap(1300, 0.02, 0.08, 7)
            .Glide(620, 190, 0.3, 0.04, -7, 0.4, 0.03),
            (f, _) => f.Whoosh(0.5, 1900, 400, 0, 2, 0.6).Glide(330, 247, 0.6, 0, -7, 0.3, 0.02)
                .Hit(Ice, E5, 0.25, -10, 0.3, 2)),
        .. CreateMaterialCues("Coin", f => f.Hit(Metal, B6, 0, -4, 0.8, 0.4).Hit(Metal, 2349, 0.03, -6, 0.8, 0.4)
            .Slap(1700, 0.016, 0, 7).Hit(Wood, 392, 0, -2, 0.6),
            (f, _) => f.Hit(Metal, B6, 0, -3, 0.6, 0.8).Hit(Metal, E7, 0.08, -4, 0.6, 0.9)),
        .. CreateMaterialCues("Music", f => f.Hit(Drum, 247, 0, 0, 0.8, 0.7).Hit(Metal, 3100, 0, -8, 0.8, 0.12)
            .Hit(Metal, 3300, 0.05, -10, 0.8, 0.12).Slap(1600, 0.014, 0, 6),
            (f, take) => f.Hit(Drum, 196, 0, -4, 0.6)
                .Tune("shamisen", "G4", 0.08, take == 0 ? "G B D' -" : "D' B G' -", 0.02, 1)),
    ];

    static IEnumerable<Cue> CreateMaterialCues(string name, Func<Foley, Foley> attack, Func<Foley, int, Foley> play) =>
    [
        new("Cards", "Attack" + name, 3, -20, (f, _) => attack(f).Finish(9)),
        new("Cards", "Play" + name, 2, -23, (f, take) => play(f, take).Finish(14)),
    ];
}
