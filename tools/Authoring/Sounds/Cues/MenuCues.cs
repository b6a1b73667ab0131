/*
 * Describes the sounds of the menus, deck building, purchases and discipline selection in the same
 * form as MatchCues: table entries whose lambdas compose a clip only when called. Each lambda
 * stacks timed layers on the SoundBuilder it receives and finishes with reverb, either directly or
 * through the one helper that two entries share. The static usings let the recipes name materials
 * such as Wood and pitches such as G4 without a prefix.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// The name strings have to match what the game asks for, which is why one discipline appears under
/// two spellings. Renaming an entry to tidy it up would cut the game off from its sound, so treat
/// the names as keys rather than labels.
/// </summary>
static class MenuCues
{
    /// <summary>
    /// Arguments are mostly positional here, and nearly all are numbers, so two swapped values
    /// still compile and only sound wrong. Hit takes material, hertz, at, decibels, hardness and
    /// ringFactor: Hit(Wood, G4, 0.2, -2, 0.4, 1.2) starts at 0.2 s at -2 decibels. Rustle takes
    /// seconds, hertz, at, decibels and grainsPerSecond; Whoosh takes seconds, two frequencies, at,
    /// decibels and peakPosition. RetireKorvu and ArmoryShowKorvuPanel choose by variantIndex == 0,
    /// so a third variant would reuse the second choice.
    /// </summary>
    public static readonly Cue[] All =
    [
        new("Sfx", "ShowDeckBuilder", VariantCount: 2, Loudness: -24, (sound, _) => sound.Rustle(0.3, 2600, 0, 2, 5200)
            .Hit(Wood, G4, 0.2, -2, 0.4, 1.2).Rustle(0.12, 3600, 0.28, 1, 6500)
            .Tune("koto", 4, 0.08, "D G B -", 0.24, -5).FinishWithReverb(12)),
        new("Sfx", "GameModeSelection", 3, -25, (sound, _) => sound.Hit(Bamboo, D5, 0, -2, 0.6, 1.2)
            .Hit(Drum, 147, 0.002, -5, 0.4, 0.5).Tune("koto", 4, 0.07, "D A -", 0.03, -7).FinishWithReverb(10)),
        new("Sfx", "ShowDecks", 3, -25, (sound, _) => sound.Rustle(0.1, 3300, 0, 2, 6500)
            .Rustle(0.1, 3500, 0.08, 1, 6500).Rustle(0.1, 3700, 0.16, 0, 6500).Hit(Wood, D5, 0.24, -5, 0.3)
            .FinishWithReverb(7)),
        new("Sfx", "DeckSelection", 3, -25, (sound, _) => sound.Slap(900, 0.02, 0, 3).Hit(Wood, 294, 0, -1, 0.45, 1.1)
            .Rustle(0.1, 3200, 0.02, 0, 6000).FinishWithReverb(7)),
        new("Sfx", "DeckSelect", 3, -25, (sound, _) => sound.Slap(1000, 0.018, 0, 2).Hit(Wood, 330, 0, -2, 0.4)
            .Hit(Bamboo, B5, 0.05, -9, 0.4).FinishWithReverb(7)),
        new("Sfx", "FindMatch", 2, -20, (sound, _) => sound.Hit(Drum, 73, 0, 2, 0.8, 1.8).Hit(Drum, 147, 0.16, -2, 0.6)
            .Hit(Drum, 147, 0.24, -2, 0.65).Hit(Drum, 98, 0.32, 1, 0.85, 1.5)
            .Tune("koto", 4, 0.08, "G B D' E' G' -", 0.32, 0).Speak(Speakers.Hound, "Wuff!", 0.5, -8)
            .FinishWithReverb(20)),
        new("Sfx", "AddCardToDeck", 3, -25, (sound, _) => sound.Whoosh(0.08, 700, 2200, 0, -4, 0.6)
            .Slap(1500, 0.014, 0.06, 3).Hit(Wood, G5, 0.062, -8, 0.35).FinishWithReverb(6)),
        new("Sfx", "ShowDeckBuildCard", 3, -27, (sound, _) => sound.Rustle(0.14, 3100, 0, 2, 5600)
            .Hit(Bamboo, G5, 0.09, -9, 0.4).FinishWithReverb(7)),
        new("Sfx", "DeckBuilding_EquipCard", 3, -24, (sound, _) => sound.Slap(1300, 0.016, 0, 4)
            .Hit(Wood, D5, 0.002, -4, 0.4).Tune("koto", 4, 0.07, "D' G' -", 0.02, -6).FinishWithReverb(9)),
        new("Sfx", "DeckBuilding_UnEquipCard", 3, -26, (sound, _) => sound.Rustle(0.12, 2900, 0, 2, 5600)
            .Whoosh(0.12, 2000, 700, 0.02, -5, 0.4).Hit(Wood, G4, 0.1, -5, 0.25).FinishWithReverb(7)),
        new("Sfx", "Forge_MassBurn", 2, -19, (sound, _) => sound.Whoosh(0.9, 300, 1800, 0, -1, 0.35)
            .Crackle(1.4, 2600, 55, 0.1, 2).Rustle(0.5, 2400, 0, 0, 3800).Slap(300, 0.09, 0.05, 5)
            .Tune("celesta", 5, 0.1, "B G' D' B' -", 0.75, -6).FinishWithReverb(16)),
        new("Sfx", "RetireKorvu", 2, -21,
            (sound, variantIndex) => sound.Speak(Speakers.Pup, variantIndex == 0 ? "Awoo..." : "Ruu mora...", 0, -2)
                .Tune("koto", 4, 0.2, "D' B A G -", 0.25, -3).Hit(Wood, 262, 1.1, -5, 0.4, 1.3)
                .FinishWithReverb(20)),
        new("Sfx", "ArmoryShowKorvuPanel", 2, -24, (sound, variantIndex) => sound.Rustle(0.2, 1500, 0, 0, 2600)
            .Hit(Wood, G4, 0.14, -4, 0.35)
            .Speak(variantIndex == 0 ? Speakers.Terrier : Speakers.Pup, "Ruff?", 0.16, -7).FinishWithReverb(9)),
        new("Sfx", "PurchaseIAP", 2, -20, (sound, _) => sound.Hit(Wood, 262, 0, -3, 0.5)
            .Hit(Metal, B6, 0.05, -7, 0.6, 0.3).Hit(Metal, D6, 0.11, -9, 0.6, 0.35).Hit(Metal, E7, 0.18, -7, 0.7, 0.9)
            .Tune("celesta", 5, 0.08, "G B D' G' -", 0.2, -2).FinishWithReverb(16)),
        new("Sfx", "Select_Raderidaz", 2, -20, (sound, _) => sound.Hit(Drum, 147, 0, 0, 0.6)
            .Hit(Metal, 1865, 0.14, -13, 0.7, 0.12).Hit(Drum, 196, 0.2, -3, 0.5).Hit(Metal, 1865, 0.27, -11, 0.7, 0.2)
            .Tune("shamisen", 4, 0.09, "D' B D' G' -", 0.06, 0).FinishWithReverb(16)),
        new("Sfx", "Select_Taekwondoje", 2, -20, (sound, _) => sound.Whoosh(0.16, 500, 2400, 0, 4, 0.8)
            .Slap(1500, 0.02, 0.15, 10).Hit(Wood, 262, 0.15, 1, 0.8, 1.4).Speak(Speakers.Terrier, "Ha!", 0.12, -4)
            .Tune("flute", 4, 0.09, "E' B' -", 0.2, -3).FinishWithReverb(15)),
        new("Sfx", "Select_BiteThai", 2, -20, (sound, _) => sound.Hit(Drum, 98, 0, 2, 0.8, 1.4)
            .Hit(Drum, 98, 0.13, 0, 0.7).Crackle(0.7, 2400, 45, 0.1, 0).Speak(Speakers.Mastiff, "Rrow!", 0.12, 0)
            .Tune("celli", 2, 0.25, "E G", 0.1, -2).FinishWithReverb(15)),
        new("Sfx", "Select_WoofChun", 2, -20, (sound, _) => sound.Hit(Metal, G4, 0, -6, 0.35, 4)
            .Hit(Metal, D6, 0.01, -16, 0.3, 2).Tune("koto", 4, 0.16, "G D' -", 0.15, -1)
            .Speak(Speakers.Hound, "Woo", 0.35, -12).FinishWithReverb(24)),
        new("Sfx", "Select_Grellkai", 2, -20, (sound, _) => sound.Hit(WoodenFloor, 65, 0, 3, 0.8, 2)
            .Hit(Drum, 65, 0.01, 3, 0.8, 1.8).Hit(Stone, 196, 0.02, -1, 0.7)
            .Speak(Speakers.Mastiff, "Grroff!", 0.16, 1).Tune("horns", 2, 0.25, "G D'", 0.1, -2)
            .FinishWithReverb(18)),
        // The game uses both spellings of this discipline.
        new("Sfx", "Select_ShyJitsu", 2, -21, (sound, _) => CreateShyJitsuSound(sound)),
        new("Sfx", "Select_Shyjitsyu", 2, -21, (sound, _) => CreateShyJitsuSound(sound)),
    ];

    /// <summary>
    /// Composes the whole clip for both spellings, so the two entries cannot drift apart in sound;
    /// their variant count and loudness are still written twice and need to be kept equal. Unlike
    /// the helpers in MatchCues it applies the reverb itself and returns a finished clip, so
    /// callers cannot add layers afterwards. The whoosh peaks at 0.3 * 0.85 = 0.255 s, just ahead
    /// of the metal hit at 0.27, and the tune and voice follow at 0.3 and 0.55.
    /// </summary>
    static Signal.Clip CreateShyJitsuSound(SoundBuilder sound) => sound.Whoosh(0.3, 400, 3000, 0, -2, 0.85)
        .Hit(Metal, E7, 0.27, -12, 0.5, 0.3).Rustle(0.3, 1400, 0.02, -2, 2200)
        .Tune("shakuhachi", 4, 0.2, "/E' -", 0.3, -2).Speak(Speakers.Pup, "Ip?", 0.55, -11)
        .FinishWithReverb(18);
}
