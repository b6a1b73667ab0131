/*
 * Declares sound effects as recipes: each cue pairs an id and output settings with a function that
 * builds one variant on a SoundBuilder. Nothing is synthesised when the table is created; a recipe
 * runs when its function is called with a builder and a variant index. A recipe layers noises,
 * hits, notes and speech on the builder, then ends with FinishWithReverb, which turns the builder
 * into the Signal.Clip that the function must return. CreatePowerCue supplies the settings that
 * the power cues share, while AddLicks and AddBubbles hold repeated layers that would clutter the
 * table. The last two cues set their own values and call the Cue constructor directly.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Holds no mutable state of its own: the table is built once when the class is initialised, and
/// the helpers work only on the builder they are handed. Material and Pitch are imported
/// statically, so bare names such as Metal, Drum or G5 in the recipes come from those two types.
/// </summary>
static class PowerCues
{
    /// <summary>
    /// Times are in seconds from the start of the cue, and `at` places a layer, not its position in
    /// the chain. Layers that belong together repeat the same number, so move them together. In
    /// Fireball the first whoosh lasts 0.5, and the slap, the low drum and the second whoosh all
    /// start at 0.5; in DimensionalShift the falling glide starts at 0.45 and 1900 Hz, just where
    /// the rising one ends. Where a recipe indexes an array with variantIndex, as
    /// DogVOFireBallActivate does, the array needs an entry for each index below VariantCount.
    /// </summary>
    public static readonly Cue[] All =
    [
        CreatePowerCue("DimensionalShift", (sound, _) => sound
            .Glide(fromHertz: 240, toHertz: 1900, seconds: 0.45, decibels: -4,
                overtoneStrength: 0.3, vibratoStrength: 0.05)
            .Glide(fromHertz: 1900, toHertz: 240, seconds: 0.5, at: 0.45, decibels: -4,
                overtoneStrength: 0.3, vibratoStrength: 0.05)
            .Whoosh(seconds: 0.9, fromHertz: 300, toHertz: 3400, decibels: -4, peakPosition: 0.5)
            .Hit(Metal, hertz: G5, at: 0.45, decibels: -9, ringFactor: 4)
            .FinishWithReverb(reverbPercent: 32)),
        CreatePowerCue("SmokeBomb", (sound, _) => sound
            .Slap(hertz: 500, fadeTimeConstant: 0.05, decibels: 13)
            .Hit(Drum, hertz: 98, hardness: 0.7)
            .Whoosh(seconds: 0.9, fromHertz: 2600, toHertz: 900, at: 0.03, decibels: 6, peakPosition: 0.08)
            .Rustle(seconds: 0.4, hertz: 1500, at: 0.3, decibels: -2, grainsPerSecond: 2200)
            .FinishWithReverb(reverbPercent: 14)),
        CreatePowerCue("UnleashHell", (sound, _) => sound
            .Whoosh(seconds: 0.7, fromHertz: 160, toHertz: 900, decibels: 4, peakPosition: 0.5)
            .Crackle(seconds: 1.2, hertz: 1900, cracklesPerSecond: 60, at: 0.15, decibels: 4)
            .Speak(Speakers.Mastiff, "Grrorra!", at: 0.1, decibels: 2)
            .Hit(Drum, hertz: 62, at: 0.45, decibels: 4, hardness: 0.9, ringFactor: 2)
            .FinishWithReverb(reverbPercent: 18)),
        CreatePowerCue("AncientInstincts", (sound, _) => sound
            .Speak(Speakers.Hound, "Awoo...", decibels: 2)
            .Hit(Drum, hertz: 82, at: 0.1, decibels: 1, hardness: 0.7, ringFactor: 1.5)
            .Hit(Drum, hertz: 82, at: 0.4, hardness: 0.65, ringFactor: 1.4)
            .Hit(Drum, hertz: 110, at: 0.55, hardness: 0.65)
            .Hit(Drum, hertz: 82, at: 0.7, decibels: 2, hardness: 0.8, ringFactor: 1.6)
            .FinishWithReverb(reverbPercent: 24)),
        CreatePowerCue("FastDevelopment", (sound, _) => sound
            .Creak(seconds: 0.5, fromClicksPerSecond: 40, toClicksPerSecond: 190, decibels: -3)
            .Glide(fromHertz: 190, toHertz: 780, seconds: 0.5, at: 0.05, decibels: -7)
            .Tune("kalimba", octave: 4, stepSeconds: 0.07, steps: "G B D' G' B' -", at: 0.3, decibels: 1)
            .Slap(hertz: 1200, fadeTimeConstant: 0.02, at: 0.55, decibels: 3)
            .FinishWithReverb(reverbPercent: 14)),
        CreatePowerCue("LickingWounds", (sound, _) => AddLicks(sound)
            .Tune("harp", octave: 4, stepSeconds: 0.1, steps: "G B D' G' -", at: 0.35)
            .FinishWithReverb(reverbPercent: 14)),
        CreatePowerCue("Coaching", (sound, variantIndex) => sound
            .Glide(fromHertz: 2250, toHertz: 2300, seconds: 0.12, decibels: -5,
                overtoneStrength: 0.15, vibratoStrength: 0.03)
            .Glide(fromHertz: 2250, toHertz: 2330, seconds: 0.34, at: 0.17, decibels: -3,
                overtoneStrength: 0.15, vibratoStrength: 0.03)
            .Slap(hertz: 1500, fadeTimeConstant: 0.015, at: 0.6, decibels: 9)
            .Slap(hertz: 1500, fadeTimeConstant: 0.015, at: 0.75, decibels: 9)
            .Speak(Speakers.Hound, variantIndex == 0 ? "Ruff, ruff!" : "Hop, hop!", at: 0.55, decibels: -2)
            .FinishWithReverb(reverbPercent: 14)),
        CreatePowerCue("InsiderTrading", (sound, _) => sound
            .Rustle(seconds: 0.16, hertz: 3200, decibels: 2, grainsPerSecond: 6000)
            .Hit(Wood, hertz: 262, at: 0.17, decibels: -2)
            .Hit(Metal, hertz: B6, at: 0.2, decibels: -3, hardness: 0.7, ringFactor: 1.2)
            .Hit(Metal, hertz: E7, at: 0.3, decibels: -8, hardness: 0.6, ringFactor: 0.4)
            .Hit(Metal, hertz: B6, at: 0.36, decibels: -9, hardness: 0.6, ringFactor: 0.4)
            .Hit(Metal, hertz: E7, at: 0.43, decibels: -9, hardness: 0.6, ringFactor: 0.5)
            .Speak(Speakers.Terrier, "Hm-hm.", at: 0.45, decibels: -7)
            .FinishWithReverb(reverbPercent: 12)),
        CreatePowerCue("RoughSeas", (sound, _) => sound
            .Whoosh(seconds: 1.1, fromHertz: 250, toHertz: 1500, decibels: 7, peakPosition: 0.45)
            .Whoosh(seconds: 0.9, fromHertz: 1600, toHertz: 500, at: 0.35, decibels: 5, peakPosition: 0.3)
            .Creak(seconds: 0.5, fromClicksPerSecond: 28, toClicksPerSecond: 60, at: 0.1, decibels: -5)
            .Rustle(seconds: 0.5, hertz: 3000, at: 0.45, decibels: 2, grainsPerSecond: 5200)
            .Hit(WoodenFloor, hertz: 65, at: 0.42, decibels: 2, hardness: 0.7, ringFactor: 1.6)
            .FinishWithReverb(reverbPercent: 18)),
        CreatePowerCue("SwiftHealing", (sound, _) => sound
            .Tune("harp", octave: 4, stepSeconds: 0.05, steps: "G A B D' E' G' A' B' D'' -", decibels: 1)
            .Tune("celesta", octave: 5, stepSeconds: 0.09, steps: "D' G' -", at: 0.4, decibels: -4)
            .Whoosh(seconds: 0.6, fromHertz: 800, toHertz: 3600, decibels: -9, peakPosition: 0.7)
            .FinishWithReverb(reverbPercent: 22)),
        CreatePowerCue("RelaxingMoment", (sound, _) => AddBubbles(sound)
            .Speak(Speakers.Hound, "Aaah...", at: 0.35)
            .FinishWithReverb(reverbPercent: 18)),
        CreatePowerCue("KatanaSlice", (sound, _) => sound
            .Hit(Metal, hertz: G6, decibels: -12, hardness: 0.7, ringFactor: 0.6)
            .Whoosh(seconds: 0.16, fromHertz: 900, toHertz: 6500, at: 0.18, decibels: 5)
            .Whoosh(seconds: 0.16, fromHertz: 6000, toHertz: 900, at: 0.3, decibels: 4, peakPosition: 0.4)
            .Hit(Metal, hertz: B6, at: 0.28, decibels: -5, hardness: 0.85, ringFactor: 1.6)
            .Slap(hertz: 2400, fadeTimeConstant: 0.016, at: 0.28, decibels: 9)
            .FinishWithReverb(reverbPercent: 16)),
        CreatePowerCue("CyberneticBoost", (sound, _) => sound
            .Glide(fromHertz: G5, toHertz: G5, seconds: 0.07, decibels: -5, overtoneStrength: 0.8)
            .Glide(fromHertz: B5, toHertz: B5, seconds: 0.07, at: 0.08, decibels: -5, overtoneStrength: 0.8)
            .Glide(fromHertz: D6, toHertz: D6, seconds: 0.07, at: 0.16, decibels: -5, overtoneStrength: 0.8)
            .Glide(fromHertz: 98, toHertz: 784, seconds: 0.5, at: 0.24, decibels: -3, overtoneStrength: 0.9)
            .Crackle(seconds: 0.4, hertz: 4200, cracklesPerSecond: 50, at: 0.3, decibels: -2)
            .Hit(Metal, hertz: D6, at: 0.7, decibels: -8, hardness: 0.6, ringFactor: 0.7)
            .FinishWithReverb(reverbPercent: 12)),
        CreatePowerCue("QuickStudy", (sound, _) => sound
            .Rustle(seconds: 0.1, hertz: 3400, decibels: 3, grainsPerSecond: 7000)
            .Rustle(seconds: 0.1, hertz: 3600, at: 0.11, decibels: 3, grainsPerSecond: 7000)
            .Rustle(seconds: 0.09, hertz: 3800, at: 0.21, decibels: 3, grainsPerSecond: 7000)
            .Rustle(seconds: 0.08, hertz: 4000, at: 0.3, decibels: 3, grainsPerSecond: 7000)
            .Slap(hertz: 700, fadeTimeConstant: 0.03, at: 0.42, decibels: 9)
            .Hit(Metal, hertz: G6, at: 0.5, decibels: -4, hardness: 0.55, ringFactor: 1.3)
            .FinishWithReverb(reverbPercent: 10)),
        CreatePowerCue("Lasso", (sound, _) => sound
            .Whoosh(seconds: 0.2, fromHertz: 400, toHertz: 1300, decibels: 2, peakPosition: 0.5, pan: -0.4)
            .Whoosh(seconds: 0.19, fromHertz: 450, toHertz: 1500, at: 0.18, decibels: 3, peakPosition: 0.5, pan: 0.4)
            .Whoosh(seconds: 0.17, fromHertz: 500, toHertz: 1800, at: 0.34, decibels: 4, peakPosition: 0.5, pan: -0.2)
            .Slap(hertz: 1300, fadeTimeConstant: 0.02, at: 0.52, decibels: 11)
            .Creak(seconds: 0.2, fromClicksPerSecond: 90, toClicksPerSecond: 170, at: 0.54, decibels: -2)
            .FinishWithReverb(reverbPercent: 12)),
        CreatePowerCue("Slapstick", (sound, _) => sound
            .Slap(hertz: 1700, fadeTimeConstant: 0.018, decibels: 14)
            .Glide(fromHertz: 500, toHertz: 1700, seconds: 0.24, at: 0.08, decibels: -3, vibratoStrength: 0.02)
            .Glide(fromHertz: 1700, toHertz: 350, seconds: 0.32, at: 0.32, decibels: -3, vibratoStrength: 0.02)
            .Hit(Wood, hertz: 330, at: 0.66, decibels: 3, hardness: 0.8, ringFactor: 1.6)
            .Speak(Speakers.Terrier, "Ow!", at: 0.7, decibels: -4)
            .FinishWithReverb(reverbPercent: 12)),
        CreatePowerCue("ButlerService", (sound, _) => sound
            .Hit(Metal, hertz: D6, decibels: -2, hardness: 0.55, ringFactor: 1.8)
            .Hit(Metal, hertz: D6, at: 0.16, decibels: -4, ringFactor: 1.8)
            .Hit(Ice, hertz: G5, at: 0.42, decibels: -4, ringFactor: 1.2)
            .Speak(Speakers.Hound, "Mora, rum.", at: 0.45, decibels: -2)
            .FinishWithReverb(reverbPercent: 14)),
        CreatePowerCue("Fireball", (sound, _) => sound
            .Whoosh(seconds: 0.5, fromHertz: 250, toHertz: 1900, decibels: 2, peakPosition: 0.9)
            .Crackle(seconds: 0.9, hertz: 2100, cracklesPerSecond: 55, at: 0.1, decibels: 3)
            .Slap(hertz: 420, fadeTimeConstant: 0.07, at: 0.5, decibels: 15)
            .Hit(Drum, hertz: 62, at: 0.5, decibels: 4, hardness: 0.95, ringFactor: 2)
            .Whoosh(seconds: 0.6, fromHertz: 1600, toHertz: 200, at: 0.5, decibels: 4, peakPosition: 0.06)
            .FinishWithReverb(reverbPercent: 18)),
        CreatePowerCue("StandGuard", (sound, _) => sound
            .Hit(Wood, hertz: 196, decibels: 2, hardness: 0.8, ringFactor: 1.8)
            .Hit(Wood, hertz: 220, at: 0.12, decibels: 2, hardness: 0.8, ringFactor: 1.8)
            .Hit(Metal, hertz: 523, at: 0.13, decibels: -8, hardness: 0.6, ringFactor: 0.8)
            .Hit(WoodenFloor, hertz: 82, at: 0.13, decibels: 2, hardness: 0.8, ringFactor: 1.5)
            .Tune("horns", octave: 2, stepSeconds: 0.3, steps: "G -", at: 0.14)
            .FinishWithReverb(reverbPercent: 16)),
        CreatePowerCue("FrostfireBlast", (sound, _) => sound
            .Crackle(seconds: 0.5, hertz: 6500, cracklesPerSecond: 60, decibels: 4)
            .Hit(Ice, hertz: G6, at: 0.1, decibels: -4, hardness: 0.6, ringFactor: 1.4)
            .Hit(Ice, hertz: B6, at: 0.2, decibels: -5, hardness: 0.6, ringFactor: 1.4)
            .Whoosh(seconds: 0.5, fromHertz: 300, toHertz: 2500, at: 0.05, decibels: 2, peakPosition: 0.85)
            .Slap(hertz: 600, fadeTimeConstant: 0.05, at: 0.5, decibels: 13)
            .Hit(Drum, hertz: 73, at: 0.5, decibels: 3, hardness: 0.9, ringFactor: 1.8)
            .Crackle(seconds: 0.7, hertz: 2200, cracklesPerSecond: 50, at: 0.5, decibels: 3)
            .FinishWithReverb(reverbPercent: 20)),
        CreatePowerCue("LifeOfTheParty", (sound, _) => sound
            .Glide(fromHertz: 420, toHertz: 640, seconds: 0.4, overtoneStrength: 1.4, vibratoStrength: 0.02)
            .Slap(hertz: 900, fadeTimeConstant: 0.02, at: 0.42, decibels: 12)
            .Rustle(seconds: 0.5, hertz: 4200, at: 0.44, decibels: 3, grainsPerSecond: 3400)
            .Slap(hertz: 1500, fadeTimeConstant: 0.014, at: 0.55, decibels: 8)
            .Slap(hertz: 1500, fadeTimeConstant: 0.014, at: 0.7, decibels: 8)
            .Speak(Speakers.Pup, "Ruffa wuff!", at: 0.5)
            .FinishWithReverb(reverbPercent: 14)),

        // The game plays these two sounds together.
        new("Sfx", "FireBallActivate", VariantCount: 2, Loudness: -17, (sound, _) => sound
            .Whoosh(seconds: 0.8, fromHertz: 200, toHertz: 2300, decibels: 4, peakPosition: 0.85)
            .Crackle(seconds: 1.3, hertz: 2100, cracklesPerSecond: 65, at: 0.05, decibels: 4)
            .Hit(Drum, hertz: 55, at: 0.68, decibels: 4, hardness: 0.9, ringFactor: 2.4)
            .Slap(hertz: 380, fadeTimeConstant: 0.08, at: 0.68, decibels: 14)
            .FinishWithReverb(reverbPercent: 20)),
        new("Voice", "DogVOFireBallActivate", VariantCount: 3, Loudness: -19, (sound, variantIndex) => sound
            .Speak(Speakers.Mastiff, new[] { "Grraaa!", "Horra wuff!", "Rrraow!" }[variantIndex])
            .FinishWithReverb(reverbPercent: 18)),
    ];

    /// <summary>
    /// Builds the id by putting a fixed prefix before the name, so "Fireball" becomes
    /// "KorvuAbilities_Fireball"; changing a name in the table therefore changes the cue's id. The
    /// count of 2 and the loudness of -18 apply to each cue made here, so a cue that needs other
    /// values must call the constructor itself. The variant index reaches the recipe as its second
    /// argument. Coaching uses it to pick between two spoken lines; the other power recipes ignore
    /// it, so their code asks for the same layers in both variants.
    /// </summary>
    static Cue CreatePowerCue(string powerName, Func<SoundBuilder, int, Signal.Clip> createVariant) =>
        new("Sfx", "KorvuAbilities_" + powerName, VariantCount: 2, Loudness: -18, createVariant);

    /// <summary>
    /// Adds three short licks, each a slap with a quick rising glide on top, to the builder it
    /// receives. The last glide ends at 0.34 + 0.09 = 0.43 seconds, while the harp in LickingWounds
    /// enters at 0.35, so the melody overlaps the third lick. Changing the number or spacing of
    /// licks means checking that harp entry as well.
    /// </summary>
    static SoundBuilder AddLicks(SoundBuilder sound)
    {
        // The licks start at 0, 0.17 and 0.34 seconds. Slap and glide use the same product for
        // `at`, which keeps the two parts of a lick together.
        for (var lickIndex = 0; lickIndex < 3; lickIndex++)
            sound
                .Slap(hertz: 2300, fadeTimeConstant: 0.03, at: lickIndex * 0.17, decibels: 4)
                .Glide(fromHertz: 500, toHertz: 1300, seconds: 0.09, at: lickIndex * 0.17, decibels: -8);
        // The loop drops the result of its chain, so this relies on the calls adding their layers
        // to `sound` itself. Returning the builder lets the caller carry on with Tune and
        // FinishWithReverb.
        return sound;
    }

    /// <summary>
    /// Adds twelve small rising blips over a soft whoosh, and returns the builder unfinished so
    /// that RelaxingMoment can add the voice and the reverb. The bubbles nominally fill the time
    /// from 0 to 0.94 seconds, so the voice at 0.35 enters while they are still sounding.
    /// </summary>
    static SoundBuilder AddBubbles(SoundBuilder sound)
    {
        // With a spacing of 0.08 the nominal starts run from 0 to 11 * 0.08 = 0.88 seconds. Each
        // blip lasts 0.06, which leaves a nominal gap of 0.02 before the next; the variation of
        // the start times can close or widen it. More bubbles would run past the one-second whoosh
        // below unless that is lengthened too.
        for (var bubbleIndex = 0; bubbleIndex < 12; bubbleIndex++)
        {
            // The varied pitch is kept in a local because both ends of the glide need the same
            // value. Calling Vary once for each end could give two unrelated pitches and lose the
            // fixed upward ratio of 1.8. At the unvaried 520 Hz the glide would end at 936 Hz.
            var hertz = sound.Vary(520, percent: 45);
            // The pan expression is evaluated from left to right: the remainder 0, 1 or 2 is
            // multiplied by 0.3 and then lowered by 0.3. Successive bubbles so cycle through -0.3,
            // 0 and 0.3, four times over the twelve, and spread evenly around the centre. Pitch
            // and start time are varied separately, so a higher bubble is not tied to a later
            // start or to one side.
            sound.Glide(fromHertz: hertz, toHertz: hertz * 1.8, seconds: 0.06,
                at: sound.Vary(bubbleIndex * 0.08, percent: 25), decibels: -7, pan: bubbleIndex % 3 * 0.3 - 0.3);
        }
        // One whoosh lies under the whole group and is added once, after the loop; inside the loop
        // it would be stacked twelve times. Its length of 1 second just covers the nominal end of
        // the last bubble at 0.94. Whoosh hands back the builder, so its result can be returned
        // directly.
        return sound.Whoosh(seconds: 1, fromHertz: 500, toHertz: 900, decibels: -8, peakPosition: 0.4);
    }
}
