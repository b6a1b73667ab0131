/*
 * Defines two cues for each card sound name, one for attacking and one for playing the card. Each
 * entry in `All` passes two recipes to `CreateCardCues`, which wraps them in `Cue` records and
 * adds the folder, id, number of variants, loudness and reverb. The recipes only add layers to the
 * `SoundBuilder` they receive, and the wrapper finishes the sound. Nothing is built when the list
 * is created: a recipe runs when `CreateVariant` of its cue is called. `AllCues` and `CueBook`
 * both include this list.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// The sounds of cards that are played or attack. Each card set names its sounds in content/tables/CardSets.json, for
/// example "sound":"Paw".
/// </summary>
static class CardCues
{
    /// <summary>
    /// Strings such as "Wood" are sound names and become part of ids, while a bare Wood is a
    /// material from `Material`, so the "Blade" cues can use Metal freely. Layers overlap through
    /// their `at` values. The "Claw" attack, for example, has three whooshes at 0, 0.035 and 0.07,
    /// and each starts 200 hertz higher and is 1 decibel lower than the one before. Play recipes
    /// that use the variant index only compare it with 0, which is enough for two variants. With a
    /// third variant, index 2 would repeat the choice made for index 1.
    /// </summary>
    public static readonly Cue[] All =
    [
        .. CreateCardCues("Paw",
            attack: sound => sound
                .Slap(hertz: 1400, fadeTimeConstant: 0.02, decibels: 9)
                .Slap(hertz: 600, fadeTimeConstant: 0.03, at: 0.002, decibels: 7)
                .Rustle(seconds: 0.08, hertz: 1600, grainsPerSecond: 3000),
            play: (sound, variantIndex) => sound
                .Speak(Speakers.Terrier, variantIndex == 0 ? "Wuff!" : "Ruff!")
                .Slap(hertz: 900, fadeTimeConstant: 0.02)),
        .. CreateCardCues("Claw",
            attack: sound => sound
                .Whoosh(seconds: 0.1, fromHertz: 1800, toHertz: 5200, decibels: 7, peakPosition: 0.4)
                .Whoosh(seconds: 0.1, fromHertz: 2000, toHertz: 5600, at: 0.035, decibels: 6, peakPosition: 0.4)
                .Whoosh(seconds: 0.1, fromHertz: 2200, toHertz: 6000, at: 0.07, decibels: 5, peakPosition: 0.4)
                .Slap(hertz: 2600, fadeTimeConstant: 0.014, at: 0.02, decibels: 8),
            play: (sound, variantIndex) => sound
                .Speak(Speakers.Hound, variantIndex == 0 ? "Grrr!" : "Rrow!")
                .Slap(hertz: 1900, fadeTimeConstant: 0.015, at: 0.05, decibels: 2)),
        .. CreateCardCues("Wood",
            attack: sound => sound
                .Hit(Bamboo, hertz: 587, decibels: 2, hardness: 0.9, ringFactor: 1.4)
                .Hit(Wood, hertz: 392, at: 0.004, decibels: 1, hardness: 0.8, ringFactor: 1.3)
                .Slap(hertz: 1800, fadeTimeConstant: 0.012, decibels: 4),
            play: (sound, _) => sound
                .Hit(Wood, hertz: G4, hardness: 0.6, ringFactor: 1.3)
                .Hit(Bamboo, hertz: G5, at: 0.09, decibels: -2, hardness: 0.6, ringFactor: 1.2)
                .Hit(Bamboo, hertz: D6, at: 0.17, decibels: -4)),
        .. CreateCardCues("Blade",
            attack: sound => sound
                .Whoosh(seconds: 0.09, fromHertz: 1400, toHertz: 7000, decibels: 5, peakPosition: 0.7)
                .Hit(Metal, hertz: B6, at: 0.05, decibels: -4, hardness: 0.9)
                .Hit(Metal, hertz: 1480, at: 0.052, decibels: -7, hardness: 0.8, ringFactor: 0.7)
                .Slap(hertz: 2800, fadeTimeConstant: 0.01, at: 0.05, decibels: 6),
            play: (sound, _) => sound
                .Whoosh(seconds: 0.22, fromHertz: 1200, toHertz: 6000, peakPosition: 0.8)
                .Hit(Metal, hertz: D6, at: 0.18, decibels: -5, hardness: 0.6, ringFactor: 2)),
        .. CreateCardCues("Metal",
            attack: sound => sound
                .Hit(Metal, hertz: 740, decibels: -3, hardness: 0.8, ringFactor: 0.7)
                .Hit(Metal, hertz: 1109, at: 0.006, decibels: -6, hardness: 0.8, ringFactor: 0.5)
                .Hit(Wood, hertz: 330, decibels: 1, hardness: 0.7)
                .Slap(hertz: 1500, fadeTimeConstant: 0.015, decibels: 5),
            play: (sound, _) => sound
                .Hit(Metal, hertz: G5, decibels: -4, hardness: 0.6, ringFactor: 1.4)
                .Hit(Wood, hertz: 294, at: 0.004, decibels: -2)
                .Hit(Metal, hertz: D6, at: 0.12, decibels: -8)),
        .. CreateCardCues("Fire",
            attack: sound => sound
                .Whoosh(seconds: 0.28, fromHertz: 500, toHertz: 2400, decibels: 6, peakPosition: 0.2)
                .Crackle(seconds: 0.4, hertz: 2400, cracklesPerSecond: 70, decibels: 5)
                .Slap(hertz: 800, fadeTimeConstant: 0.03, decibels: 8),
            play: (sound, _) => sound
                .Whoosh(seconds: 0.5, fromHertz: 300, toHertz: 1800, decibels: 2)
                .Crackle(seconds: 0.7, hertz: 2400, cracklesPerSecond: 50, at: 0.05, decibels: 3)),
        .. CreateCardCues("Ice",
            attack: sound => sound
                .Hit(Ice, hertz: G6, decibels: -2, hardness: 0.7)
                .Hit(Ice, hertz: 1865, at: 0.012, decibels: -4, hardness: 0.7)
                .Crackle(seconds: 0.25, hertz: 6500, cracklesPerSecond: 80, decibels: 4)
                .Slap(hertz: 2800, fadeTimeConstant: 0.012, decibels: 5),
            play: (sound, _) => sound
                .Crackle(seconds: 0.4, hertz: 6500, cracklesPerSecond: 40)
                .Hit(Ice, hertz: D6, at: 0.05, decibels: -3, hardness: 0.4, ringFactor: 2)
                .Hit(Ice, hertz: G6, at: 0.16, decibels: -4, hardness: 0.4, ringFactor: 2)
                .Hit(Ice, hertz: B6, at: 0.27, decibels: -5, hardness: 0.4, ringFactor: 2)),
        .. CreateCardCues("Water",
            attack: sound => sound
                .Slap(hertz: 1500, fadeTimeConstant: 0.05, decibels: 9)
                .Whoosh(seconds: 0.25, fromHertz: 2600, toHertz: 700, decibels: 5, peakPosition: 0.1)
                .Glide(fromHertz: 500, toHertz: 1100, seconds: 0.07, at: 0.06, decibels: -4)
                .Glide(fromHertz: 700, toHertz: 1500, seconds: 0.05, at: 0.13, decibels: -7),
            play: (sound, _) => sound
                .Glide(fromHertz: 420, toHertz: 980, seconds: 0.08, decibels: -1)
                .Glide(fromHertz: 560, toHertz: 1250, seconds: 0.07, at: 0.12, decibels: -3)
                .Whoosh(seconds: 0.5, fromHertz: 700, toHertz: 1900, at: 0.05, peakPosition: 0.5)),
        .. CreateCardCues("Stone",
            attack: sound => sound
                .Hit(Stone, hertz: 220, decibels: 4, hardness: 0.9, ringFactor: 1.6)
                .Hit(Stone, hertz: 330, at: 0.014, decibels: 2, hardness: 0.8, ringFactor: 1.3)
                .Slap(hertz: 900, fadeTimeConstant: 0.02, decibels: 8)
                .Rustle(seconds: 0.25, hertz: 1300, at: 0.03, decibels: 1, grainsPerSecond: 1300),
            play: (sound, _) => sound
                .Hit(Stone, hertz: 196, decibels: 3, hardness: 0.7, ringFactor: 1.6)
                .Rustle(seconds: 0.4, hertz: 1100, at: 0.02, decibels: 2, grainsPerSecond: 1700)
                .Hit(WoodenFloor, hertz: 98, at: 0.01, hardness: 0.6)),
        .. CreateCardCues("Spark",
            attack: sound => sound
                .Crackle(seconds: 0.22, hertz: 4600, cracklesPerSecond: 160, decibels: 8)
                .Glide(fromHertz: 1700, toHertz: 240, seconds: 0.12, decibels: -2, overtoneStrength: 1.2)
                .Slap(hertz: 3200, fadeTimeConstant: 0.012, decibels: 7),
            play: (sound, _) => sound
                .Glide(fromHertz: 220, toHertz: 1400, seconds: 0.3, decibels: -4, overtoneStrength: 1.1)
                .Crackle(seconds: 0.5, hertz: 4800, cracklesPerSecond: 70, at: 0.05, decibels: 3)),
        .. CreateCardCues("Magic",
            attack: sound => sound
                .Glide(fromHertz: 900, toHertz: 2600, seconds: 0.16, decibels: -3, overtoneStrength: 0.2,
                    vibratoStrength: 0.04)
                .Hit(Ice, hertz: B6, at: 0.05, decibels: -5, ringFactor: 1.4)
                .Slap(hertz: 1800, fadeTimeConstant: 0.016, decibels: 5)
                .Whoosh(seconds: 0.2, fromHertz: 900, toHertz: 3800, decibels: 1, peakPosition: 0.4),
            play: (sound, variantIndex) => sound
                .Whoosh(seconds: 0.35, fromHertz: 600, toHertz: 3600, decibels: -4, peakPosition: 0.7)
                .Tune("celesta", octave: 5, stepSeconds: 0.06,
                    steps: variantIndex == 0 ? "G D' B' G'' -" : "D G' A' D'' -", at: 0.08, decibels: 1)),
        .. CreateCardCues("Leaf",
            attack: sound => sound
                .Rustle(seconds: 0.2, hertz: 3000, decibels: 6, grainsPerSecond: 4200)
                .Slap(hertz: 2000, fadeTimeConstant: 0.016, decibels: 7)
                .Whoosh(seconds: 0.12, fromHertz: 900, toHertz: 2600, decibels: 2, peakPosition: 0.5),
            play: (sound, variantIndex) => sound
                .Rustle(seconds: 0.35, hertz: 3200, decibels: 2, grainsPerSecond: 3200)
                .Tune("kalimba", octave: 4, stepSeconds: 0.08,
                    steps: variantIndex == 0 ? "D' G' -" : "B D' -",
                    at: 0.08)),
        .. CreateCardCues("Sweet",
            attack: sound => sound
                .Glide(fromHertz: 300, toHertz: 900, seconds: 0.08)
                .Slap(hertz: 1100, fadeTimeConstant: 0.018, decibels: 7)
                .Glide(fromHertz: 900, toHertz: 380, seconds: 0.12, at: 0.08, decibels: -4),
            play: (sound, _) => sound
                .Glide(fromHertz: 300, toHertz: 760, seconds: 0.08)
                .Glide(fromHertz: 420, toHertz: 1020, seconds: 0.08, at: 0.1, decibels: -1)
                .Slap(hertz: 1500, fadeTimeConstant: 0.012, at: 0.18, decibels: 4)),
        .. CreateCardCues("Wind",
            attack: sound => sound
                .Whoosh(seconds: 0.3, fromHertz: 700, toHertz: 3000, decibels: 8, peakPosition: 0.35)
                .Slap(hertz: 1600, fadeTimeConstant: 0.018, at: 0.03, decibels: 6),
            play: (sound, _) => sound
                .Whoosh(seconds: 0.6, fromHertz: 400, toHertz: 2100, decibels: 2, peakPosition: 0.5, pan: -0.3)
                .Whoosh(seconds: 0.5, fromHertz: 600, toHertz: 2600, at: 0.15, peakPosition: 0.5, pan: 0.3)),
        .. CreateCardCues("Cloth",
            attack: sound => sound
                .Slap(hertz: 1100, fadeTimeConstant: 0.024, decibels: 9)
                .Rustle(seconds: 0.14, hertz: 2100, decibels: 5, grainsPerSecond: 4200)
                .Whoosh(seconds: 0.1, fromHertz: 900, toHertz: 2200, decibels: 3),
            play: (sound, _) => sound
                .Rustle(seconds: 0.25, hertz: 2000, decibels: 4, grainsPerSecond: 3800)
                .Slap(hertz: 1200, fadeTimeConstant: 0.02, at: 0.18, decibels: 5)
                .Hit(Wood, hertz: G4, at: 0.18, decibels: -8, hardness: 0.4)),
        .. CreateCardCues("Shadow",
            attack: sound => sound
                .Whoosh(seconds: 0.2, fromHertz: 2600, toHertz: 500, decibels: 6, peakPosition: 0.5)
                .Slap(hertz: 1300, fadeTimeConstant: 0.02, at: 0.08, decibels: 7)
                .Glide(fromHertz: 620, toHertz: 190, seconds: 0.3, at: 0.04, decibels: -7, overtoneStrength: 0.4,
                    vibratoStrength: 0.03),
            play: (sound, _) => sound
                .Whoosh(seconds: 0.5, fromHertz: 1900, toHertz: 400, decibels: 2)
                .Glide(fromHertz: 330, toHertz: 247, seconds: 0.6, decibels: -7, overtoneStrength: 0.3,
                    vibratoStrength: 0.02)
                .Hit(Ice, hertz: E5, at: 0.25, decibels: -10, hardness: 0.3, ringFactor: 2)),
        .. CreateCardCues("Coin",
            attack: sound => sound
                .Hit(Metal, hertz: B6, decibels: -4, hardness: 0.8, ringFactor: 0.4)
                .Hit(Metal, hertz: 2349, at: 0.03, decibels: -6, hardness: 0.8, ringFactor: 0.4)
                .Slap(hertz: 1700, fadeTimeConstant: 0.016, decibels: 7)
                .Hit(Wood, hertz: 392, decibels: -2, hardness: 0.6),
            play: (sound, _) => sound
                .Hit(Metal, hertz: B6, decibels: -3, hardness: 0.6, ringFactor: 0.8)
                .Hit(Metal, hertz: E7, at: 0.08, decibels: -4, hardness: 0.6, ringFactor: 0.9)),
        .. CreateCardCues("Music",
            attack: sound => sound
                .Hit(Drum, hertz: 247, hardness: 0.8, ringFactor: 0.7)
                .Hit(Metal, hertz: 3100, decibels: -8, hardness: 0.8, ringFactor: 0.12)
                .Hit(Metal, hertz: 3300, at: 0.05, decibels: -10, hardness: 0.8, ringFactor: 0.12)
                .Slap(hertz: 1600, fadeTimeConstant: 0.014, decibels: 6),
            play: (sound, variantIndex) => sound
                .Hit(Drum, hertz: 196, decibels: -4, hardness: 0.6)
                .Tune("shamisen", octave: 4, stepSeconds: 0.08,
                    steps: variantIndex == 0 ? "G B D' -" : "D' B G' -", at: 0.02, decibels: 1)),
    ];

    /// <summary>
    /// Builds ids by putting a prefix before the name: "Paw" gives "AttackPaw" and "PlayPaw", both
    /// in the folder "Cards". Names must therefore be unique in `All`, and changing one changes
    /// both ids. The attack recipe doesn't receive the variant index, so its three variants run the
    /// same steps and can differ only through the builder. The play recipe gets the index and can
    /// choose other notes or words. Attacks are set 3 LUFS louder than plays and get less reverb, 9
    /// instead of 14 percent. Both recipes must return the builder unfinished, because
    /// `FinishWithReverb` is called here and produces the clip.
    /// </summary>
    static IEnumerable<Cue> CreateCardCues(
        string soundName, Func<SoundBuilder, SoundBuilder> attack, Func<SoundBuilder, int, SoundBuilder> play) =>
    [
        new("Cards", "Attack" + soundName, VariantCount: 3, Loudness: -20,
            (sound, _) => attack(sound).FinishWithReverb(reverbPercent: 9)),
        new("Cards", "Play" + soundName, VariantCount: 2, Loudness: -23,
            (sound, variantIndex) => play(sound, variantIndex).FinishWithReverb(reverbPercent: 14)),
    ];
}
