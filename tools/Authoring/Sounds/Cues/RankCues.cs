using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Sounds for a change of the player's rank. A rank consists of a belt, a degree and stars. In the names, EOR ("end of
/// round") stands for the results after a match.
/// </summary>
static class RankCues
{
    public static readonly Cue[] All =
    [
        new("Sfx", "ANM_RankNew_On", 2, -23, (f, _) => f.Rustle(0.3, 1700, 0, 2, 3400).Hit(Wood, G4, 0.2, -3, 0.4, 1.2)
            .Tune("koto", "G4", 0.1, "D G -", 0.22, -4).Finish(14)),
        new("Sfx", "UpgradeDegree", 2, -19, (f, _) => AddFanfare(f, "G B D' G' - -").Finish(20)),
        new("Sfx", "UpgradeDegreeTwoStars", 2, -18, (f, _) => AddFanfare(f, "G B D' G' B' D'' - -")
            .Hit(Metal, E7, 0.75, -8, 0.7, 1).Finish(22)),
        new("Sfx", "UpgradeBelt", 2, -17, (f, _) => AddBelt(f).Tune("horns", "G3", 0.16, "G D' G' - - -", 0.55, 1)
            .Tune("celesta", "G5", 0.07, "G B D' G' B' -", 0.9, -4).Finish(24)),
        new("Sfx", "UpgradeBeltTwoStars", 2, -16, (f, _) => AddBelt(f)
            .Tune("horns", "G3", 0.14, "G B D' G' - - -", 0.55, 1)
            .Tune("celesta", "G5", 0.06, "G B D' G' B' D'' -", 0.95, -3).Hit(Metal, G4, 0.97, -8, 0.5, 5).Finish(26)),
        new("Sfx", "EOR_BeltChange", 2, -21, (f, _) => f.Rustle(0.35, 1300, 0, 4, 3400).Slap(900, 0.03, 0.3, 7)
            .Hit(Drum, 147, 0.3, -4, 0.5).Finish(12)),
        new("Sfx", "EOR_Star_1", 2, -22, (f, _) => f.Hit(Metal, G6, 0, -4, 0.6, 1.2).Hit(Ice, B6, 0.01, -8, 0.4, 1.5)
            .Finish(16)),
        new("Sfx", "EOR_Star_2", 2, -22, (f, _) => f.Hit(Metal, B6, 0, -4, 0.6, 1.2).Hit(Ice, E7, 0.01, -8, 0.4, 1.5)
            .Finish(16)),
        new("Sfx", "EOR_Add", 3, -25, (f, _) => f.Glide(400, 900, 0.09, 0, -3).Hit(Wood, G5, 0.05, -5, 0.4).Finish(9)),
        new("Sfx", "EOR_Remove", 3, -26,
            (f, _) => f.Glide(700, 320, 0.12, 0, -3).Hit(Wood, G4, 0.07, -5, 0.3).Finish(9)),
        new("Sfx", "EOR_GainStar", 3, -21, (f, _) => f.Whoosh(0.2, 800, 4200, 0, -7, 0.8).Hit(Metal, D6, 0.17, -4, 0.65, 1)
            .Hit(Metal, G6, 0.23, -3, 0.65, 1.5).Hit(Wood, 330, 0.17, -6, 0.5).Finish(18)),
        new("Sfx", "EOR_LoseStar", 3, -23, (f, _) => f.Hit(Metal, G5, 0, -5, 0.5, 0.5)
            .Hit(Metal, 1480, 0.09, -10, 0.5, 0.25).Glide(600, 220, 0.3, 0.1, -8).Hit(Floor, 140, 0.4, -5, 0.4)
            .Finish(12)),
    ];

    static Foley AddFanfare(Foley f, string steps) => f.Hit(Drum, 98, 0, 1, 0.7, 1.4)
        .Tune("koto", "G4", 0.09, steps, 0.02, 0).Tune("flute", "G5", 0.09, steps, 0.02, -6);

    /// <summary>Adds the sound of a belt that is tied, and a drum after it.</summary>
    static Foley AddBelt(Foley f) => f.Rustle(0.35, 1300, 0, 3, 3400).Slap(900, 0.03, 0.35, 8)
        .Hit(Drum, 73, 0.55, 3, 0.85, 2).Hit(Drum, 147, 0.36, -3, 0.5);
}
