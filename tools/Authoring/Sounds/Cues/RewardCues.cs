using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Sounds of rewards. In the names, EOR ("end of round") stands for the results after a match, and Zozove for a
/// currency.
/// </summary>
static class RewardCues
{
    public static readonly Cue[] All =
    [
        new("Sfx", "SoftCurrencyReceive", 3, -25, (f, _) => f.Hit(Metal, B6, decibels: -5, hardness: 0.65, ring: 0.35)
            .Hit(Metal, E7, f.Vary(0.075, 12), -2, 0.7, 1.1).Hit(Wood, 420, 0, -12, 0.4).Finish(10)),
        new("Sfx", "FlyoutTick", 4, -31,
            (f, take) => f.Hit(Metal, take % 2 == 0 ? B6 : E7, 0, -4, 0.55, 0.25).Finish(8)),
        new("Sfx", "BoostFlyoutTick", 4, -31,
            (f, take) => f.Hit(Ice, take % 2 == 0 ? G6 : B6, 0, -4, 0.5, 0.6).Finish(10)),
        new("Sfx", "Claim_Reward", 3, -20, (f, take) => f.Slap(1100, 0.02, 0, 3).Hit(Wood, 330, 0, -3, 0.45)
            .Tune("celesta", "G5", 0.07, new[] { "G B D' G' -", "D G B D' -", "B D' E' G' -" }[take], 0.03, 0)
            .Hit(Metal, E7, 0.3, -11, 0.6, 0.9).Finish(16)),

        new("Sfx", "StartLootBoxSequence", 2, -19, (f, take) => f.Hit(Metal, 1175, 0, -12, 0.8, 0.12)
            .Hit(Wood, 260, 0.012, -5, 0.7).Creak(f.Vary(0.5, 10), 34, 95, 0.1, 0).Hit(Floor, 105, 0.62, -1, 0.6, 1.4)
            .Whoosh(0.7, 500, 4200, 0.45, -15, 0.7).Play(CreateChestScore(take), 0.66, 0).Finish(24)),

        // A chest or a pack shakes and opens, and then each card turns over.
        .. CreateForRarities("CardOpening_Shake", 3, -24, (f, _, material) => f.Hit(Wood, 233, 0, -2, 0.5)
            .Hit(Wood, 262, f.Vary(0.09, 12), -2, 0.5).Hit(material, B6, 0.05, -13, 0.5, 0.3)
            .Rustle(0.2, 1700, 0, -1, 2600).Finish(10)),
        .. CreateForRarities("CardOpening_Open", 2, -19, (f, _, material) => f.Rustle(0.25, 3000, 0, 3, 6500)
            .Whoosh(0.5, 400, 3600, 0.05, -3, 0.5).Hit(material, G5, 0.24, -8, 0.6, 3).Hit(Drum, 98, 0.24, -1, 0.6)
            .Tune("koto", "G4", 0.07, "G B D' G' B' -", 0.22, 0).Finish(20)),
        // The pitch rises with each card.
        .. CreateForRarities("CardOpening_Flip", 5, -24, (f, take, material) => f.Rustle(0.07, 3600, 0, 2, 7500)
            .Slap(1500, 0.012, 0.05, 1).Hit(material, new[] { G5, A5, B5, D6, E6 }[take], 0.055, -6, 0.4, 1.2)
            .Finish(12)),

        // A new creature is revealed, one trait after the other.
        new("Sfx", "TraitReveal_Button", 3, -24, (f, _) => f.Hit(Drum, 147, 0, -3, 0.5, 0.6)
            .Glide(300, 900, 0.22, 0.01, -10).Hit(Wood, G5, 0, -6, 0.4).Finish(12)),
        new("Sfx", "RevealTrait_Common", 3, -22, (f, take) => f.Whoosh(0.2, 400, 1800, 0, -3, 0.8)
            .Hit(Wood, 330, 0.18, -3, 0.5)
            .Tune("koto", "G4", 0.08, new[] { "G D' -", "A D' -", "B G' -" }[take], 0.18, 0).Finish(14)),
        new("Sfx", "RevealTrait_Rare", 3, -20, (f, take) => f.Whoosh(0.25, 350, 2200, 0, -3, 0.85)
            .Hit(Drum, 147, 0.22, -2, 0.6)
            .Tune("koto", "G4", 0.07, new[] { "G B D' -", "D G A -", "B D' G' -" }[take], 0.22, 0)
            .Tune("celesta", "G5", 0.07, "D' G' -", 0.36, -5).Finish(18)),
        new("Sfx", "RevealTrait_Epic", 2, -18, (f, take) => f.Whoosh(0.45, 250, 2900, 0, -3, 0.92)
            .Hit(Drum, 82, 0.42, 2, 0.8, 2).Hit(Metal, G5, 0.42, -13, 0.5, 4)
            .Tune("horns", "G3", 0.12, take == 0 ? "G D' G' - - -" : "D G B' - - -", 0.42, 0)
            .Tune("celesta", "G5", 0.06, "G B D' G' B' -", 0.5, -3).Finish(22)),
        new("Sfx", "RevealTrait_Legendary", 2, -16, (f, take) => f.Whoosh(0.75, 180, 3600, 0, -7, 0.94)
            .Hit(Drum, 55, 0.72, 3, 0.9, 3).Hit(Floor, 82, 0.725, 0, 0.8, 2).Hit(Metal, 784, 0.72, -15, 0.6, 5)
            .Play(CreateLegendaryScore(take), 0, 1).Finish(26)),
        // Particles fly around the trait.
        new("Sfx", "PFX_TraitReveal_Common", 2, -31, (f, _) => f.Rustle(0.3, 2600, 0.15, 0, 1500).Finish(12)),
        new("Sfx", "PFX_TraitReveal_Rare", 2, -29, (f, _) => f.Crackle(0.6, 5200, 26, 0.2, 0)
            .Hit(Ice, B6, 0.25, -12, 0.4).Finish(20)),
        new("Sfx", "PFX_TraitReveal_Epic", 2, -27, (f, _) => f.Crackle(1.0, 5600, 34, 0.4, 0)
            .Hit(Ice, D6, 0.5, -10, 0.4, 2).Hit(Ice, B6, 0.7, -12, 0.4, 2).Finish(26)),
        new("Sfx", "PFX_TraitReveal_Legendary", 2, -25, (f, _) => f.Crackle(1.8, 6000, 44, 0.7, 0)
            .Hit(Ice, G6, 0.9, -10, 0.4, 3).Hit(Ice, B6, 1.15, -11, 0.4, 3).Hit(Ice, E7, 1.4, -12, 0.4, 3).Finish(30)),

        // The results after a match.
        new("Sfx", "ShowPostBattleResults", 2, -21, (f, _) => f.Rustle(0.35, 1900, 0, 2, 3800)
            .Hit(Wood, 262, 0.26, 0, 0.6, 1.4).Hit(Drum, 98, 0.27, -1, 0.6, 1.2)
            .Tune("koto", "G4", 0.1, "D G -", 0.28, -3).Finish(16)),
        new("Sfx", "EORStingerWin", 2, -16, (f, take) => f.Play(CreateVictoryScore(take)).Finish(0)),
        new("Sfx", "EORStingerLose", 2, -18, (f, take) => f.Play(CreateDefeatScore(take)).Finish(0)),
        new("Sfx", "EORRewardPop", 3, -23, (f, take) => f.Glide(280, 760, 0.08, 0, -1).Slap(1400, 0.014, 0.06, 2)
            .Tune("celesta", "G5", 0.06, new[] { "G D' -", "B G' -", "D B -" }[take], 0.06, -4).Finish(12)),
        new("Sfx", "EORLevelUp", 2, -16, (f, take) => f.Hit(Drum, 73, 0, 2, 0.8, 1.8)
            .Play(CreateLevelUpScore(take), 0, 1).Finish(20)),
        new("Sfx", "XPTick", 1, -30, (f, _) => f.Hit(Bamboo, G5, 0, -3, 0.4, 0.7).Finish(5)),
        new("Sfx", "XPBonusTick", 3, -29, (f, _) => f.Hit(Bamboo, B5, 0, -3, 0.4, 0.7)
            .Hit(Ice, B6, 0.002, -12, 0.3, 0.5).Finish(7)),
        new("Sfx", "XPLevelUpTick", 2, -22, (f, _) => f.Hit(Drum, 147, 0, -1, 0.6)
            .Tune("koto", "G4", 0.06, "G B D' G' -", 0.01, 0).Hit(Metal, B6, 0.2, -12, 0.6, 0.8).Finish(14)),
        new("Sfx", "Reward_EORXPUnlock", 2, -21, (f, _) => f.Glide(260, 700, 0.1, 0, -4)
            .Tune("koto", "G4", 0.08, "D G B D' -", 0.06, 0).Finish(14)),
        new("Sfx", "Reward_EORZozoveUnlock", 2, -21, (f, _) => f.Hit(Metal, B6, 0, -4, 0.65, 0.4)
            .Hit(Metal, E7, 0.07, -5, 0.7, 0.5).Hit(Metal, B6, 0.13, -6, 0.65, 0.5).Hit(Metal, E7, 0.2, -4, 0.7, 1.2)
            .Tune("celesta", "G5", 0.07, "D' G' -", 0.2, -3).Finish(14)),
        new("Sfx", "Reward_EORCardUnlock", 2, -21, (f, _) => f.Rustle(0.1, 3400, 0, 3, 7000).Slap(1400, 0.015, 0.08, 4)
            .Tune("harp", "G4", 0.06, "G B D' G' B' -", 0.08, 0).Finish(16)),
        new("Sfx", "Reward_EORChestUnlock", 2, -20, (f, _) => f.Hit(Floor, 105, 0, 1, 0.7, 1.4)
            .Hit(Wood, 233, 0.004, 0, 0.6, 1.4).Hit(Metal, D6, 0.05, -11, 0.7, 0.3)
            .Tune("koto", "G4", 0.09, "G D' G' -", 0.12, 0).Finish(16)),
        new("Sfx", "Reward_EORDisciplineUnlock", 2, -17, (f, _) => f.Hit(Metal, 196, 0, -3, 0.5, 7)
            .Hit(Metal, G4, 0.004, -9, 0.4, 5).Hit(Drum, 73, 0, 2, 0.8, 1.8)
            .Tune("horns", "G3", 0.16, "G D' E' G' - -", 0.2, 0).Speak(Speakers.Hound, "Wuff!", 0.95, -8).Finish(24)),
    ];

    /// <summary>
    /// Creates a sound in three versions: bamboo for common cards, metal for rare ones, and ice for foil.
    /// </summary>
    static IEnumerable<Cue> CreateForRarities(
        string id, int takeCount, double loudness, Func<Foley, int, Material, Signal.Clip> createTake)
    {
        foreach (var (rarity, material) in new[] { ("Common", Bamboo), ("Rare", Metal), ("Foil", Ice) })
            yield return new Cue(
                "Sfx", $"{id}_{rarity}", takeCount, loudness, (f, take) => createTake(f, take, material));
    }

    static string CreateChestScore(int take) => $"""
        tempo 150
        order X
        part koto koto from G4 level 0 pan -15 room 40
        part celesta celesta from G5 level -5 pan 25 room 50
        part strings quick-strings from B3 level -6 room 50
        section X 2
        chords | {(take == 0 ? "Cmaj7" : "Em7")} | G6 |
        koto | [G A B D] [E G' A' B'] D'' - | - - - - |
        celesta | . . . [B D E G'] | B' - - - |
        strings | c - - - | c! - - . |
        """;

    /// <summary>The music for a legendary trait, which appears after two beats (0.72 seconds).</summary>
    static string CreateLegendaryScore(int take) => $"""
        tempo 167
        order X
        part toms taiko level -3 room 35
        part horns horns from G3 level 1 pan -15 room 45
        part strings quick-strings from G4 level -2 pan 15 room 50
        part bells bells from G4 level -6 room 50
        part koto taisho-koto from G4 level -4 pan 20 room 40
        part celesta celesta from G5 level -9 pan 30 room 60
        part cymbals cymbals level -9 pan -25 room 40
        section X 3
        chords | {(take == 0 ? "Eb F" : "C D")} Gadd9 Gadd9 | Gadd9 | Gadd9 |
        toms | [o? o?] [o o] x! . | . | . |
        horns | c c G+D'+G'! - | - - - - | - . . . |
        strings | c c B+D+G'! - | - - - - | - - . . |
        bells | . . G! - | - - - - | . |
        koto | . . [G A B D] [E G' A' B'] | D'' - - - | . |
        celesta | . | {(take == 0 ? "[D G' B' D''] [B' G' D' B] [D' G' B' D''] -" : "[B D G' B'] [A' G' D B] [D G' B' D''] -")} | . |
        cymbals | . . x! - | - - - - | . |
        """;

    /// <summary>The end of the game's theme, with barking.</summary>
    static string CreateVictoryScore(int take) => $"""
        tempo 132
        swing 54
        scale G A B D E
        order X
        part flute flute from G5 level 0 pan 10 room 40
        part koto koto from G4 level 0 pan -15 room 35
        part horns horns from G3 level -2 pan -20 room 45
        part strings quick-strings from B3 level -4 pan 20 room 45
        part bass bass from A1 level -3 room 6
        part taiko taiko level -2 room 35
        part claps claps level -9 pan 10 room 35
        part cymbals cymbals level -12 pan -25 room 40
        part bark bark level -6 pan -10 room 35
        section X 3
        chords | {(take == 0 ? "C D" : "Eb F")} | G | G |
        flute | [G' -] [E D] {(take == 0 ? "[B D] [B A]" : "[F G'] [A' F]")} | {(take == 0 ? "G" : "B'")} - - . | . |
        koto = flute
        horns | c - c - | G+B+D'! - - . | . |
        strings | c - c - | c! - - . | . |
        bass | 1 5 1 5 | 1! - - . | . |
        taiko | x o x [o o] | x! . . [x o!] | . |
        claps | . . . . | . . . [x x] | . |
        cymbals | . | x - - - | - - . . |
        bark | . | . . . [x! o!] | . |
        """;

    /// <summary>The end of the game's theme, with wrong last notes.</summary>
    static string CreateDefeatScore(int take) => $"""
        tempo 124
        scale G A B D E
        order X
        part bassoon bassoon from G3 level 0 pan 10 room 40
        part koto koto from G3 level -4 pan -20 room 40
        part strings quick-strings from B3 level -7 pan 15 room 50
        part bass bass from A1 level -3 room 8
        part blocks blocks level -8 pan 25 room 40
        part taiko taiko level -5 room 40
        part bark bark level -9 pan -10 room 45
        section X 3
        chords | {(take == 0 ? "Am7 D" : "C6 Bm7")} | Em | Em |
        bassoon | [G' -] [E' D'] {(take == 0 ? "[A D'] [A F#]" : "[B D'] [B F#]")} | E - - . | . |
        koto | 1 5 1 5 | 1 - - - | . |
        strings | c - c - | c? - - - | - . . . |
        bass | 1 - 1 - | 1 - - . | . |
        taiko | . | x . . . | . |
        blocks | . | . . [. x] [x o] | o . . . |
        bark | . | . | . [. o?] . . |
        """;

    static string CreateLevelUpScore(int take) => $"""
        tempo 150
        scale G A B D E
        order X
        part trumpet trumpet from G4 level 0 pan 8 room 40
        part koto koto from G4 level -3 pan -20 room 35
        part horns horns from G3 level -3 pan -15 room 45
        part strings quick-strings from B3 level -5 pan 20 room 45
        part celesta celesta from G5 level -9 pan 30 room 50
        part taiko taiko level -3 room 35
        part cymbals cymbals level -12 pan -25 room 40
        section X 2
        chords | {(take == 0 ? "C D G G" : "Em D G G")} | G |
        trumpet | [G A] [A D'] G'! - | - - . . |
        koto | [G B] [D' A] [G B] [D' G'] | B' - - . |
        horns | c c c! - | - - . . |
        strings | c c c! - | - - - . |
        celesta | . . [G B] [D' G'] | [B' D''] - - . |
        taiko | x [o o] x! . | . |
        cymbals | . . x! - | - - - . |
        """;
}
