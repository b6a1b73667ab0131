/*
 * Declares the sounds for currency, chests, cards, traits, experience and match results as a table
 * of cues. Short cues are layered directly on a SoundBuilder; longer ones also pass a score,
 * written as text by one of the music methods, to Play. The variant index travels from the cue's
 * function into the recipe and on into the score, where it picks notes or chords.
 * CreateForCardKinds turns one recipe into three cues that differ in material. FinishWithReverb
 * closes each recipe and yields its clip, so it has to come last.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// The music methods are pure functions from a variant index to text, so a score can be changed
/// without touching any state. What must be kept is its timing against the layers around Play,
/// since the tempo is written in the score and the `at` values are written in the table.
/// </summary>
static class RewardCues
{
    /// <summary>
    /// An array indexed by variantIndex must have as many entries as the cue has variants:
    /// Claim_Reward has three of each, CardOpening_Flip five. Raising only the count would make the
    /// last index fail. FlyoutTick has no such limit, as the remainder by 2 gives B6 for indexes 0
    /// and 2 and E7 for 1 and 3. The two result stingers finish with 0 percent reverb because their
    /// scores set a room value for each part, yet the call is still needed to get the clip.
    /// </summary>
    public static readonly Cue[] All =
    [
        new("Sfx", "SoftCurrencyReceive", VariantCount: 3, Loudness: -25, (sound, _) => sound
            .Hit(Metal, hertz: B6, decibels: -5, hardness: 0.65, ringFactor: 0.35)
            .Hit(Metal, hertz: E7, at: sound.Vary(0.075, percent: 12), decibels: -2, hardness: 0.7, ringFactor: 1.1)
            .Hit(Wood, hertz: 420, decibels: -12, hardness: 0.4)
            .FinishWithReverb(reverbPercent: 10)),
        new("Sfx", "FlyoutTick", VariantCount: 4, Loudness: -31, (sound, variantIndex) => sound
            .Hit(Metal, hertz: variantIndex % 2 == 0 ? B6 : E7, decibels: -4, hardness: 0.55, ringFactor: 0.25)
            .FinishWithReverb(reverbPercent: 8)),
        new("Sfx", "BoostFlyoutTick", VariantCount: 4, Loudness: -31, (sound, variantIndex) => sound
            .Hit(Ice, hertz: variantIndex % 2 == 0 ? G6 : B6, decibels: -4, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 10)),
        new("Sfx", "Claim_Reward", VariantCount: 3, Loudness: -20, (sound, variantIndex) => sound
            .Slap(hertz: 1100, fadeTimeConstant: 0.02, decibels: 3)
            .Hit(Wood, hertz: 330, decibels: -3, hardness: 0.45)
            .Tune("celesta", octave: 5, stepSeconds: 0.07,
                steps: new[] { "G B D' G' -", "D G B D' -", "B D' E' G' -" }[variantIndex], at: 0.03)
            .Hit(Metal, hertz: E7, at: 0.3, decibels: -11, hardness: 0.6, ringFactor: 0.9)
            .FinishWithReverb(reverbPercent: 16)),

        new("Sfx", "StartLootBoxSequence", VariantCount: 2, Loudness: -19, (sound, variantIndex) => sound
            .Hit(Metal, hertz: 1175, decibels: -12, hardness: 0.8, ringFactor: 0.12)
            .Hit(Wood, hertz: 260, at: 0.012, decibels: -5, hardness: 0.7)
            .Creak(seconds: sound.Vary(0.5, percent: 10), fromClicksPerSecond: 34, toClicksPerSecond: 95, at: 0.1)
            .Hit(WoodenFloor, hertz: 105, at: 0.62, decibels: -1, hardness: 0.6, ringFactor: 1.4)
            .Whoosh(seconds: 0.7, fromHertz: 500, toHertz: 4200, at: 0.45, decibels: -15, peakPosition: 0.7)
            .Play(CreateChestMusic(variantIndex), at: 0.66)
            .FinishWithReverb(reverbPercent: 24)),

        .. CreateForCardKinds("CardOpening_Shake", variantCount: 3, loudness: -24, (sound, _, material) => sound
            .Hit(Wood, hertz: 233, decibels: -2)
            .Hit(Wood, hertz: 262, at: sound.Vary(0.09, percent: 12), decibels: -2)
            .Hit(material, hertz: B6, at: 0.05, decibels: -13, ringFactor: 0.3)
            .Rustle(seconds: 0.2, hertz: 1700, decibels: -1, grainsPerSecond: 2600)
            .FinishWithReverb(reverbPercent: 10)),
        .. CreateForCardKinds("CardOpening_Open", variantCount: 2, loudness: -19, (sound, _, material) => sound
            .Rustle(seconds: 0.25, hertz: 3000, decibels: 3, grainsPerSecond: 6500)
            .Whoosh(seconds: 0.5, fromHertz: 400, toHertz: 3600, at: 0.05, decibels: -3, peakPosition: 0.5)
            .Hit(material, hertz: G5, at: 0.24, decibels: -8, hardness: 0.6, ringFactor: 3)
            .Hit(Drum, hertz: 98, at: 0.24, decibels: -1, hardness: 0.6)
            .Tune("koto", octave: 4, stepSeconds: 0.07, steps: "G B D' G' B' -", at: 0.22)
            .FinishWithReverb(reverbPercent: 20)),
        // The game plays these variants in order, so that the pitch rises with each card.
        .. CreateForCardKinds("CardOpening_Flip", variantCount: 5, loudness: -24,
            (sound, variantIndex, material) => sound
                .Rustle(seconds: 0.07, hertz: 3600, decibels: 2, grainsPerSecond: 7500)
                .Slap(hertz: 1500, fadeTimeConstant: 0.012, at: 0.05, decibels: 1)
                .Hit(material,
                    hertz: new[] { G5, A5, B5, D6, E6 }[variantIndex], at: 0.055, decibels: -6,
                    hardness: 0.4, ringFactor: 1.2)
                .FinishWithReverb(reverbPercent: 12)),

        new("Sfx", "TraitReveal_Button", VariantCount: 3, Loudness: -24, (sound, _) => sound
            .Hit(Drum, hertz: 147, decibels: -3, ringFactor: 0.6)
            .Glide(fromHertz: 300, toHertz: 900, seconds: 0.22, at: 0.01, decibels: -10)
            .Hit(Wood, hertz: G5, decibels: -6, hardness: 0.4)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "RevealTrait_Common", VariantCount: 3, Loudness: -22, (sound, variantIndex) => sound
            .Whoosh(seconds: 0.2, fromHertz: 400, toHertz: 1800, decibels: -3, peakPosition: 0.8)
            .Hit(Wood, hertz: 330, at: 0.18, decibels: -3)
            .Tune("koto", octave: 4, stepSeconds: 0.08,
                steps: new[] { "G D' -", "A D' -", "B G' -" }[variantIndex], at: 0.18)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "RevealTrait_Rare", VariantCount: 3, Loudness: -20, (sound, variantIndex) => sound
            .Whoosh(seconds: 0.25, fromHertz: 350, toHertz: 2200, decibels: -3, peakPosition: 0.85)
            .Hit(Drum, hertz: 147, at: 0.22, decibels: -2, hardness: 0.6)
            .Tune("koto", octave: 4, stepSeconds: 0.07,
                steps: new[] { "G B D' -", "D G A -", "B D' G' -" }[variantIndex], at: 0.22)
            .Tune("celesta", octave: 5, stepSeconds: 0.07, steps: "D' G' -", at: 0.36, decibels: -5)
            .FinishWithReverb(reverbPercent: 18)),
        new("Sfx", "RevealTrait_Epic", VariantCount: 2, Loudness: -18, (sound, variantIndex) => sound
            .Whoosh(seconds: 0.45, fromHertz: 250, toHertz: 2900, decibels: -3, peakPosition: 0.92)
            .Hit(Drum, hertz: 82, at: 0.42, decibels: 2, hardness: 0.8, ringFactor: 2)
            .Hit(Metal, hertz: G5, at: 0.42, decibels: -13, ringFactor: 4)
            .Tune("horns", octave: 3, stepSeconds: 0.12,
                steps: variantIndex == 0 ? "G D' G' - - -" : "D G B' - - -", at: 0.42)
            .Tune("celesta", octave: 5, stepSeconds: 0.06,
                steps: "G B D' G' B' -", at: 0.5, decibels: -3)
            .FinishWithReverb(reverbPercent: 22)),
        new("Sfx", "RevealTrait_Legendary", VariantCount: 2, Loudness: -16, (sound, variantIndex) => sound
            .Whoosh(seconds: 0.75, fromHertz: 180, toHertz: 3600, decibels: -7, peakPosition: 0.94)
            .Hit(Drum, hertz: 55, at: 0.72, decibels: 3, hardness: 0.9, ringFactor: 3)
            .Hit(WoodenFloor, hertz: 82, at: 0.725, hardness: 0.8, ringFactor: 2)
            .Hit(Metal, hertz: 784, at: 0.72, decibels: -15, hardness: 0.6, ringFactor: 5)
            .Play(CreateLegendaryTraitMusic(variantIndex), decibels: 1)
            .FinishWithReverb(reverbPercent: 26)),
        new("Sfx", "PFX_TraitReveal_Common", VariantCount: 2, Loudness: -31, (sound, _) => sound
            .Rustle(seconds: 0.3, hertz: 2600, at: 0.15, grainsPerSecond: 1500)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "PFX_TraitReveal_Rare", VariantCount: 2, Loudness: -29, (sound, _) => sound
            .Crackle(seconds: 0.6, hertz: 5200, cracklesPerSecond: 26, at: 0.2)
            .Hit(Ice, hertz: B6, at: 0.25, decibels: -12, hardness: 0.4)
            .FinishWithReverb(reverbPercent: 20)),
        new("Sfx", "PFX_TraitReveal_Epic", VariantCount: 2, Loudness: -27, (sound, _) => sound
            .Crackle(seconds: 1.0, hertz: 5600, cracklesPerSecond: 34, at: 0.4)
            .Hit(Ice, hertz: D6, at: 0.5, decibels: -10, hardness: 0.4, ringFactor: 2)
            .Hit(Ice, hertz: B6, at: 0.7, decibels: -12, hardness: 0.4, ringFactor: 2)
            .FinishWithReverb(reverbPercent: 26)),
        new("Sfx", "PFX_TraitReveal_Legendary", VariantCount: 2, Loudness: -25, (sound, _) => sound
            .Crackle(seconds: 1.8, hertz: 6000, cracklesPerSecond: 44, at: 0.7)
            .Hit(Ice, hertz: G6, at: 0.9, decibels: -10, hardness: 0.4, ringFactor: 3)
            .Hit(Ice, hertz: B6, at: 1.15, decibels: -11, hardness: 0.4, ringFactor: 3)
            .Hit(Ice, hertz: E7, at: 1.4, decibels: -12, hardness: 0.4, ringFactor: 3)
            .FinishWithReverb(reverbPercent: 30)),

        new("Sfx", "ShowPostBattleResults", VariantCount: 2, Loudness: -21, (sound, _) => sound
            .Rustle(seconds: 0.35, hertz: 1900, decibels: 2, grainsPerSecond: 3800)
            .Hit(Wood, hertz: 262, at: 0.26, hardness: 0.6, ringFactor: 1.4)
            .Hit(Drum, hertz: 98, at: 0.27, decibels: -1, hardness: 0.6, ringFactor: 1.2)
            .Tune("koto", octave: 4, stepSeconds: 0.1, steps: "D G -", at: 0.28, decibels: -3)
            .FinishWithReverb(reverbPercent: 16)),
        // EOR ("end of round") stands for the results after a match.
        new("Sfx", "EORStingerWin", VariantCount: 2, Loudness: -16, (sound, variantIndex) => sound
            .Play(CreateVictoryMusic(variantIndex))
            .FinishWithReverb(reverbPercent: 0)),
        new("Sfx", "EORStingerLose", VariantCount: 2, Loudness: -18, (sound, variantIndex) => sound
            .Play(CreateDefeatMusic(variantIndex))
            .FinishWithReverb(reverbPercent: 0)),
        new("Sfx", "EORRewardPop", VariantCount: 3, Loudness: -23, (sound, variantIndex) => sound
            .Glide(fromHertz: 280, toHertz: 760, seconds: 0.08, decibels: -1)
            .Slap(hertz: 1400, fadeTimeConstant: 0.014, at: 0.06, decibels: 2)
            .Tune("celesta", octave: 5, stepSeconds: 0.06,
                steps: new[] { "G D' -", "B G' -", "D B -" }[variantIndex], at: 0.06, decibels: -4)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "EORLevelUp", VariantCount: 2, Loudness: -16, (sound, variantIndex) => sound
            .Hit(Drum, hertz: 73, decibels: 2, hardness: 0.8, ringFactor: 1.8)
            .Play(CreateLevelUpMusic(variantIndex), decibels: 1)
            .FinishWithReverb(reverbPercent: 20)),
        new("Sfx", "XPTick", VariantCount: 1, Loudness: -30, (sound, _) => sound
            .Hit(Bamboo, hertz: G5, decibels: -3, hardness: 0.4, ringFactor: 0.7)
            .FinishWithReverb(reverbPercent: 5)),
        new("Sfx", "XPBonusTick", VariantCount: 3, Loudness: -29, (sound, _) => sound
            .Hit(Bamboo, hertz: B5, decibels: -3, hardness: 0.4, ringFactor: 0.7)
            .Hit(Ice, hertz: B6, at: 0.002, decibels: -12, hardness: 0.3, ringFactor: 0.5)
            .FinishWithReverb(reverbPercent: 7)),
        new("Sfx", "XPLevelUpTick", VariantCount: 2, Loudness: -22, (sound, _) => sound
            .Hit(Drum, hertz: 147, decibels: -1, hardness: 0.6)
            .Tune("koto", octave: 4, stepSeconds: 0.06, steps: "G B D' G' -", at: 0.01)
            .Hit(Metal, hertz: B6, at: 0.2, decibels: -12, hardness: 0.6, ringFactor: 0.8)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "Reward_EORXPUnlock", VariantCount: 2, Loudness: -21, (sound, _) => sound
            .Glide(fromHertz: 260, toHertz: 700, seconds: 0.1, decibels: -4)
            .Tune("koto", octave: 4, stepSeconds: 0.08, steps: "D G B D' -", at: 0.06)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "Reward_EORZozoveUnlock", VariantCount: 2, Loudness: -21, (sound, _) => sound
            .Hit(Metal, hertz: B6, decibels: -4, hardness: 0.65, ringFactor: 0.4)
            .Hit(Metal, hertz: E7, at: 0.07, decibels: -5, hardness: 0.7, ringFactor: 0.5)
            .Hit(Metal, hertz: B6, at: 0.13, decibels: -6, hardness: 0.65, ringFactor: 0.5)
            .Hit(Metal, hertz: E7, at: 0.2, decibels: -4, hardness: 0.7, ringFactor: 1.2)
            .Tune("celesta", octave: 5, stepSeconds: 0.07, steps: "D' G' -", at: 0.2, decibels: -3)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "Reward_EORCardUnlock", VariantCount: 2, Loudness: -21, (sound, _) => sound
            .Rustle(seconds: 0.1, hertz: 3400, decibels: 3, grainsPerSecond: 7000)
            .Slap(hertz: 1400, fadeTimeConstant: 0.015, at: 0.08, decibels: 4)
            .Tune("harp", octave: 4, stepSeconds: 0.06, steps: "G B D' G' B' -", at: 0.08)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "Reward_EORChestUnlock", VariantCount: 2, Loudness: -20, (sound, _) => sound
            .Hit(WoodenFloor, hertz: 105, decibels: 1, hardness: 0.7, ringFactor: 1.4)
            .Hit(Wood, hertz: 233, at: 0.004, hardness: 0.6, ringFactor: 1.4)
            .Hit(Metal, hertz: D6, at: 0.05, decibels: -11, hardness: 0.7, ringFactor: 0.3)
            .Tune("koto", octave: 4, stepSeconds: 0.09, steps: "G D' G' -", at: 0.12)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "Reward_EORDisciplineUnlock", VariantCount: 2, Loudness: -17, (sound, _) => sound
            .Hit(Metal, hertz: 196, decibels: -3, ringFactor: 7)
            .Hit(Metal, hertz: G4, at: 0.004, decibels: -9, hardness: 0.4, ringFactor: 5)
            .Hit(Drum, hertz: 73, decibels: 2, hardness: 0.8, ringFactor: 1.8)
            .Tune("horns", octave: 3, stepSeconds: 0.16, steps: "G D' E' G' - -", at: 0.2)
            .Speak(Speakers.Hound, "Wuff!", at: 0.95, decibels: -8)
            .FinishWithReverb(reverbPercent: 24)),
    ];

    /// <summary>
    /// Yields one cue per card kind from a single recipe, in the order Common, Rare, Foil. The id
    /// gains the kind as a suffix, so "CardOpening_Flip" gives "CardOpening_Flip_Common",
    /// "CardOpening_Flip_Rare" and "CardOpening_Flip_Foil"; count and loudness are the same for all
    /// three. As an iterator it does nothing until it is enumerated, which the spread in the table
    /// does while the array is being built. The recipe takes the material as a third argument, and
    /// the lambda here reduces it to the two arguments that a cue's function accepts.
    /// </summary>
    static IEnumerable<Cue> CreateForCardKinds(
        string id, int variantCount, double loudness, Func<SoundBuilder, int, Material, Signal.Clip> createVariant)
    {
        // This list is the one place that ties a kind to its material; a new pair adds a cue to
        // each of the three card groups. The loop variables are fresh in each pass, so each lambda
        // keeps its own material although it runs long after the loop has ended.
        foreach (var (cardKind, material) in new[] { ("Common", Bamboo), ("Rare", Metal), ("Foil", Ice) })
            yield return new Cue(
                "Sfx", $"{id}_{cardKind}", variantCount, loudness,
                (sound, variantIndex) => createVariant(sound, variantIndex, material));
    }

    /// <summary>
    /// Two bars of music for the opening chest. At tempo 150 a beat lasts 60 / 150 = 0.4 seconds
    /// and a bar of four beats 1.6. StartLootBoxSequence plays it at 0.66, just after the floor hit
    /// at 0.62, so the second bar begins at about 2.26 seconds. Only the first chord depends on the
    /// variant, Cmaj7 for 0 and Em7 otherwise; the notes written out for koto and celesta are the
    /// same for both, so any change to them has to suit either chord.
    /// </summary>
    static string CreateChestMusic(int variantIndex) => $"""
        tempo 150
        order X
        part koto koto from G4 level 0 pan -15 room 40
        part celesta celesta from G5 level -5 pan 25 room 50
        part strings quick-strings from B3 level -6 room 50
        section X 2
        chords | {(variantIndex == 0 ? "Cmaj7" : "Em7")} | G6 |
        koto | [G A B D] [E G' A' B'] D'' - | - - - - |
        celesta | . . . [B D E G'] | B' - - - |
        strings | c - - - | c! - - . |
        """;

    /// <summary>The trait appears after two beats (0.72 seconds).</summary>
    static string CreateLegendaryTraitMusic(int variantIndex)
    {
        // Each string fills one whole bar of the celesta line: three groups of four notes, one
        // group to a beat, and a hold for the fourth beat. A replacement needs the same four
        // entries to keep the bar in step with the other parts. Index 0 takes the first run and
        // any other index the second, so more variants would repeat the second one.
        var celestaNotes = variantIndex == 0
            ? "[D G' B' D''] [B' G' D' B] [D' G' B' D''] -"
            : "[B D G' B'] [A' G' D B] [D G' B' D''] -";
        // The first two beats build up, and toms, horns, strings, bells and cymbals strike on the
        // third. Two beats at tempo 167 take 2 * 60 / 167 = 0.719 seconds, which is why
        // RevealTrait_Legendary places its drum and metal hits at 0.72 and ends its whoosh at
        // 0.75. A new tempo, or a longer build-up, would pull the accent in the score away from
        // those hits unless their times are worked out again. The variants differ in the two
        // chords of the build-up and in the celesta run of the second bar; the strike itself is
        // the same.
        return $"""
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
            chords | {(variantIndex == 0 ? "Eb F" : "C D")} Gadd9 Gadd9 | Gadd9 | Gadd9 |
            toms | [o? o?] [o o] x! . | . | . |
            horns | c c G+D'+G'! - | - - - - | - . . . |
            strings | c c B+D+G'! - | - - - - | - - . . |
            bells | . . G! - | - - - - | . |
            koto | . . [G A B D] [E G' A' B'] | D'' - - - | . |
            celesta | . | {celestaNotes} | . |
            cymbals | . . x! - | - - - - | . |
            """;
    }

    /// <summary>
    /// Writes the three-bar score behind EORStingerWin, where it is the only layer. Nothing else in
    /// that cue is timed against it, so the tempo can change without adjusting other numbers. At
    /// 132 a beat lasts about 0.455 seconds and the three bars about 5.45. The variants differ in
    /// the two chords of the first bar and in the end of the flute line, and these two choices have
    /// to be changed as a pair.
    /// </summary>
    static string CreateVictoryMusic(int variantIndex)
    {
        // The fragment contains a bar line: it supplies beats three and four of the first bar and
        // the first note of the second. For index 0 the finished line reads "[G' -] [E D] [B D] [B
        // A] | G - - . | . |". Dropping the bar line, or adding a beat before it, would leave the
        // flute out of step with the other parts. Both endings land on a note of the G chord that
        // starts the second bar, G in one and B' in the other.
        var fluteNotes = variantIndex == 0 ? "[B D] [B A] | G" : "[F G'] [A' F] | B'";
        // The koto line refers to the flute instead of repeating its notes, so the chosen fragment
        // is written only once. The first bar moves towards the downbeat of the second, where
        // horns, strings, bass, taiko and cymbals meet on the G chord; the barks answer at the end
        // of that bar. In a raw string the indentation of the closing quotes is removed from each
        // line, so the score must not be indented less than they are. Square brackets are plain
        // text here, and only braces insert values.
        return $"""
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
            chords | {(variantIndex == 0 ? "C D" : "Eb F")} | G | G |
            flute | [G' -] [E D] {fluteNotes} - - . | . |
            koto = flute
            horns | c - c - | G+B+D'! - - . | . |
            strings | c - c - | c! - - . | . |
            bass | 1 5 1 5 | 1! - - . | . |
            taiko | x o x [o o] | x! . . [x o!] | . |
            claps | . . . . | . . . [x x] | . |
            cymbals | . | x - - - | - - . . |
            bark | . | . . . [x! o!] | . |
            """;
    }

    /// <summary>
    /// Writes the three-bar score for EORStingerLose, again the only layer of its cue. With two
    /// chords in the first bar, the second one covers beats three and four, and the bassoon notes
    /// are chosen to match it: A, D' and F# over D for index 0, B, D' and F# over Bm7 otherwise.
    /// The two conditions must therefore test the index in the same way. Both variants then settle
    /// on E over Em, so the rest of the score is shared. At tempo 124 a bar takes about 1.94
    /// seconds, which makes roughly 5.8 in all.
    /// </summary>
    static string CreateDefeatMusic(int variantIndex) => $"""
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
        chords | {(variantIndex == 0 ? "Am7 D" : "C6 Bm7")} | Em | Em |
        bassoon | [G' -] [E' D'] {(variantIndex == 0 ? "[A D'] [A F#]" : "[B D'] [B F#]")} | E - - . | . |
        koto | 1 5 1 5 | 1 - - - | . |
        strings | c - c - | c? - - - | - . . . |
        bass | 1 - 1 - | 1 - - . | . |
        taiko | . | x . . . | . |
        blocks | . | . . [. x] [x o] | o . . . |
        bark | . | . | . [. o?] . . |
        """;

    /// <summary>
    /// Writes two bars that EORLevelUp plays together with a single drum hit at its start. At tempo
    /// 150 the accented third beat, where trumpet, horns, strings, taiko and cymbals meet, falls at
    /// 2 * 0.4 = 0.8 seconds; no layer of the cue is timed to that moment, so it may move with the
    /// tempo. The variants differ only in the chord of the first beat, C for index 0 and Em
    /// otherwise. The opening notes of trumpet and koto are fixed and sound over both, which is the
    /// thing to check when either chord is replaced.
    /// </summary>
    static string CreateLevelUpMusic(int variantIndex) => $"""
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
        chords | {(variantIndex == 0 ? "C D G G" : "Em D G G")} | G |
        trumpet | [G A] [A D'] G'! - | - - . . |
        koto | [G B] [D' A] [G B] [D' G'] | B' - - . |
        horns | c c c! - | - - . . |
        strings | c c c! - | - - - . |
        celesta | . . [G B] [D' G'] | [B' D''] - - . |
        taiko | x [o o] x! . | . |
        cymbals | . . x! - | - - - . |
        """;
}
