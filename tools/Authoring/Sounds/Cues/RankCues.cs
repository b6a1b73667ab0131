/*
 * Declares the sounds for rank changes as a table of cues, each with its own settings and a recipe
 * that layers sounds on a SoundBuilder and closes with FinishWithReverb to produce the clip.
 * AddFanfare gives the two degree upgrades a common body and AddBeltTying gives the two belt
 * upgrades a common opening; both return the builder unfinished, so that each cue can add its own
 * layers and amount of reverb. The recipes run only when a cue's function is called, not while the
 * table is built.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>Sounds for a change of the player's rank, which consists of a belt, a degree and stars.</summary>
static class RankCues
{
    /// <summary>
    /// The recipes here ignore the variant index, so variants differ only as far as the builder
    /// makes them differ. Loudness climbs by one with the size of the upgrade: -19 for a degree,
    /// -18 with two stars, -17 for a belt, -16 with two stars. Some entry times are worked out from
    /// the notes. In UpgradeBeltTwoStars the fourth horn note falls at 0.55 + 3 * 0.14 = 0.97,
    /// where the metal hit is placed, so a new step length there needs a new time for the hit.
    /// </summary>
    public static readonly Cue[] All =
    [
        new("Sfx", "ANM_RankNew_On", VariantCount: 2, Loudness: -23, (sound, _) => sound
            .Rustle(seconds: 0.3, hertz: 1700, decibels: 2, grainsPerSecond: 3400)
            .Hit(Wood, hertz: G4, at: 0.2, decibels: -3, hardness: 0.4, ringFactor: 1.2)
            .Tune("koto", octave: 4, stepSeconds: 0.1, steps: "D G -", at: 0.22, decibels: -4)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "UpgradeDegree", VariantCount: 2, Loudness: -19,
            (sound, _) => AddFanfare(sound, steps: "G B D' G' - -").FinishWithReverb(reverbPercent: 20)),
        new("Sfx", "UpgradeDegreeTwoStars", VariantCount: 2, Loudness: -18,
            (sound, _) => AddFanfare(sound, steps: "G B D' G' B' D'' - -")
                .Hit(Metal, hertz: E7, at: 0.75, decibels: -8, hardness: 0.7)
                .FinishWithReverb(reverbPercent: 22)),
        new("Sfx", "UpgradeBelt", VariantCount: 2, Loudness: -17, (sound, _) => AddBeltTying(sound)
            .Tune("horns", octave: 3, stepSeconds: 0.16, steps: "G D' G' - - -", at: 0.55, decibels: 1)
            .Tune("celesta", octave: 5, stepSeconds: 0.07, steps: "G B D' G' B' -", at: 0.9, decibels: -4)
            .FinishWithReverb(reverbPercent: 24)),
        new("Sfx", "UpgradeBeltTwoStars", VariantCount: 2, Loudness: -16, (sound, _) => AddBeltTying(sound)
            .Tune("horns", octave: 3, stepSeconds: 0.14, steps: "G B D' G' - - -", at: 0.55, decibels: 1)
            .Tune("celesta", octave: 5, stepSeconds: 0.06, steps: "G B D' G' B' D'' -", at: 0.95, decibels: -3)
            .Hit(Metal, hertz: G4, at: 0.97, decibels: -8, ringFactor: 5)
            .FinishWithReverb(reverbPercent: 26)),

        // EOR ("end of round") stands for the results after a match.
        new("Sfx", "EOR_BeltChange", VariantCount: 2, Loudness: -21, (sound, _) => sound
            .Rustle(seconds: 0.35, hertz: 1300, decibels: 4, grainsPerSecond: 3400)
            .Slap(hertz: 900, fadeTimeConstant: 0.03, at: 0.3, decibels: 7)
            .Hit(Drum, hertz: 147, at: 0.3, decibels: -4)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "EOR_Star_1", VariantCount: 2, Loudness: -22, (sound, _) => sound
            .Hit(Metal, hertz: G6, decibels: -4, hardness: 0.6, ringFactor: 1.2)
            .Hit(Ice, hertz: B6, at: 0.01, decibels: -8, hardness: 0.4, ringFactor: 1.5)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "EOR_Star_2", VariantCount: 2, Loudness: -22, (sound, _) => sound
            .Hit(Metal, hertz: B6, decibels: -4, hardness: 0.6, ringFactor: 1.2)
            .Hit(Ice, hertz: E7, at: 0.01, decibels: -8, hardness: 0.4, ringFactor: 1.5)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "EOR_Add", VariantCount: 3, Loudness: -25, (sound, _) => sound
            .Glide(fromHertz: 400, toHertz: 900, seconds: 0.09, decibels: -3)
            .Hit(Wood, hertz: G5, at: 0.05, decibels: -5, hardness: 0.4)
            .FinishWithReverb(reverbPercent: 9)),
        new("Sfx", "EOR_Remove", VariantCount: 3, Loudness: -26, (sound, _) => sound
            .Glide(fromHertz: 700, toHertz: 320, seconds: 0.12, decibels: -3)
            .Hit(Wood, hertz: G4, at: 0.07, decibels: -5, hardness: 0.3)
            .FinishWithReverb(reverbPercent: 9)),
        new("Sfx", "EOR_GainStar", VariantCount: 3, Loudness: -21, (sound, _) => sound
            .Whoosh(seconds: 0.2, fromHertz: 800, toHertz: 4200, decibels: -7, peakPosition: 0.8)
            .Hit(Metal, hertz: D6, at: 0.17, decibels: -4, hardness: 0.65)
            .Hit(Metal, hertz: G6, at: 0.23, decibels: -3, hardness: 0.65, ringFactor: 1.5)
            .Hit(Wood, hertz: 330, at: 0.17, decibels: -6)
            .FinishWithReverb(reverbPercent: 18)),
        new("Sfx", "EOR_LoseStar", VariantCount: 3, Loudness: -23, (sound, _) => sound
            .Hit(Metal, hertz: G5, decibels: -5, ringFactor: 0.5)
            .Hit(Metal, hertz: 1480, at: 0.09, decibels: -10, ringFactor: 0.25)
            .Glide(fromHertz: 600, toHertz: 220, seconds: 0.3, at: 0.1, decibels: -8)
            .Hit(WoodenFloor, hertz: 140, at: 0.4, decibels: -5, hardness: 0.4)
            .FinishWithReverb(reverbPercent: 12)),
    ];

    /// <summary>
    /// Plays the same steps on koto and flute, with equal start and step length, so that they stay
    /// in unison an octave apart; the flute is 6 decibels lower. The caller's string sets the
    /// length: the eight steps of UpgradeDegreeTwoStars run from 0.02 to 0.02 + 8 * 0.09 = 0.74
    /// seconds, and its closing metal hit follows at 0.75.
    /// </summary>
    static SoundBuilder AddFanfare(SoundBuilder sound, string steps) => sound
        .Hit(Drum, hertz: 98, decibels: 1, hardness: 0.7, ringFactor: 1.4)
        .Tune("koto", octave: 4, stepSeconds: 0.09, steps: steps, at: 0.02)
        .Tune("flute", octave: 5, stepSeconds: 0.09, steps: steps, at: 0.02, decibels: -6);

    /// <summary>
    /// A rustle of 0.35 seconds leads into a slap at 0.35 with a light drum at 0.36, and a deep
    /// drum lands at 0.55. Both callers start their horns at 0.55 to fall on that deep drum, so its
    /// time and theirs must change together. The two drum calls are not in time order, which is
    /// harmless because `at` decides when each sounds.
    /// </summary>
    static SoundBuilder AddBeltTying(SoundBuilder sound) => sound
        .Rustle(seconds: 0.35, hertz: 1300, decibels: 3, grainsPerSecond: 3400)
        .Slap(hertz: 900, fadeTimeConstant: 0.03, at: 0.35, decibels: 8)
        .Hit(Drum, hertz: 73, at: 0.55, decibels: 3, hardness: 0.85, ringFactor: 2)
        .Hit(Drum, hertz: 147, at: 0.36, decibels: -3);
}
