/*
 * Describes the sounds of a match as data: every entry pairs a category and name with a variant
 * count, a loudness and a lambda that composes the sound. Nothing is composed while the table is
 * built; a lambda runs when it is called with a SoundBuilder and a variant index. It then stacks
 * layers such as hits, whooshes, tunes and speech on that builder and closes the chain with
 * FinishWithReverb, which yields the finished clip. The helpers below the table supply layers or
 * score text that would be awkward inline or that two cues share, and they leave the closing
 * reverb to the calling lambda.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Related entries are tuned against each other, so change them as a group. The attack underlayers
/// rise in Loudness from Small through Medium to Heavy, at -21, -18.5 and -16, and their Player_
/// counterparts sit slightly higher at -20, -17.5 and -15.5. The player and opposition group
/// sequences mirror each other in pan: the whoosh uses -0.4 for one and 0.4 for the other, and the
/// voice uses -0.3 and 0.3. Drawing a card is louder for the player, at -26, than for the opponent,
/// at -30.
/// </summary>
static class MatchCues
{
    /// <summary>
    /// Layers are placed by their own start time, not by their place in the chain, so moving an
    /// impact means changing the at value of every layer that belongs to it. A whoosh is timed to
    /// peak near the impact: in ShowEventClash 0.35 s times 0.92 gives 0.322 s, just before the
    /// hits at 0.33, and in SpellActivate 0.4 times 0.8 gives 0.32, where the drum falls. Lambdas
    /// that use variantIndex depend on VariantCount: a test for 0 suits two variants, while % 2
    /// lets four variants alternate between two words, with 0 and 2 sharing the first.
    /// </summary>
    public static readonly Cue[] All =
    [
        new("Sfx", "ShowPlayerGroupSequence", VariantCount: 2, Loudness: -20, (sound, variantIndex) => sound
            .Hit(Drum, hertz: 98, decibels: 2, hardness: 0.7, ringFactor: 1.4)
            .Whoosh(seconds: 0.3, fromHertz: 300, toHertz: 1500, decibels: -1, peakPosition: 0.7, pan: -0.4)
            .Tune("horns", octave: 3, stepSeconds: 0.14, steps: "G D' G' -", at: 0.12)
            .Speak(variantIndex == 0 ? Speakers.Terrier : Speakers.Hound, "Wuff!", at: 0.45, decibels: -8, pan: -0.3)
            .FinishWithReverb(reverbPercent: 20)),
        new("Sfx", "ShowPlayerTextSequence", VariantCount: 2, Loudness: -25, (sound, _) => sound
            .Slap(hertz: 1300, fadeTimeConstant: 0.02, decibels: 4)
            .Hit(Wood, hertz: G4, at: 0.002, decibels: -2, ringFactor: 1.2)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "ShowOppositionGroupSequence", VariantCount: 2, Loudness: -20, (sound, variantIndex) => sound
            .Hit(Drum, hertz: 82, decibels: 2, hardness: 0.7, ringFactor: 1.5)
            .Whoosh(seconds: 0.3, fromHertz: 300, toHertz: 1300, decibels: -1, peakPosition: 0.7, pan: 0.4)
            .Tune("celli", octave: 2, stepSeconds: 0.14, steps: "E B E' -", at: 0.12)
            .Speak(variantIndex == 0 ? Speakers.Mastiff : Speakers.Hound, "Rroff!", at: 0.45, decibels: -6, pan: 0.3)
            .FinishWithReverb(reverbPercent: 20)),
        new("Sfx", "ShowOppositionTextSequence", VariantCount: 2, Loudness: -25, (sound, _) => sound
            .Slap(hertz: 1100, fadeTimeConstant: 0.022, decibels: 4)
            .Hit(Wood, hertz: 330, at: 0.002, decibels: -2, ringFactor: 1.2)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "ShowEventClash", VariantCount: 2, Loudness: -17, (sound, _) => sound
            .Whoosh(seconds: 0.35, fromHertz: 250, toHertz: 2400, decibels: 1, peakPosition: 0.92)
            .Slap(hertz: 900, fadeTimeConstant: 0.05, at: 0.33, decibels: 12)
            .Hit(Bamboo, hertz: 698, at: 0.33, decibels: 1, hardness: 0.95, ringFactor: 1.6)
            .Hit(Drum, hertz: 65, at: 0.33, decibels: 4, hardness: 0.95, ringFactor: 2.2)
            .Hit(Metal, hertz: G4, at: 0.335, decibels: -8, ringFactor: 4)
            .FinishWithReverb(reverbPercent: 26)),
        new("Sfx", "HideEventClash", VariantCount: 2, Loudness: -23, (sound, _) => sound
            .Whoosh(seconds: 0.45, fromHertz: 2000, toHertz: 300, decibels: 2, peakPosition: 0.25)
            .Rustle(seconds: 0.2, hertz: 2000, at: 0.02, grainsPerSecond: 3600)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "CoinFlipStart", VariantCount: 3, Loudness: -23,
            (sound, _) => AddSpinningCoin(sound
                    .Hit(Metal, hertz: 1865, decibels: -6, hardness: 0.75, ringFactor: 0.6)
                    .Hit(Wood, hertz: D5, decibels: -10, hardness: 0.4))
                .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "CoinFlipResults", VariantCount: 3, Loudness: -22, (sound, _) => sound
            .Hit(Wood, hertz: 330, decibels: -3, hardness: 0.6)
            .Hit(Metal, hertz: B6, decibels: -6, hardness: 0.8, ringFactor: 0.5)
            .Hit(Metal, hertz: B6, at: 0.11, decibels: -10, hardness: 0.6, ringFactor: 0.3)
            .Hit(Metal, hertz: B6, at: 0.18, decibels: -14, ringFactor: 0.3)
            .Tune("koto", octave: 4, stepSeconds: 0.09, steps: "D' G' -", at: 0.2, decibels: -2)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "GameStart", VariantCount: 2, Loudness: -17, (sound, _) => sound
            .Hit(Drum, hertz: 73, decibels: 3, hardness: 0.9, ringFactor: 2)
            .Hit(Drum, hertz: 73, at: 0.2, hardness: 0.75, ringFactor: 1.4)
            .Hit(Drum, hertz: 73, at: 0.3, decibels: 1, hardness: 0.8, ringFactor: 1.6)
            .Hit(Metal, hertz: 196, at: 0.3, decibels: -4, hardness: 0.45, ringFactor: 7)
            .Hit(Metal, hertz: G4, at: 0.305, decibels: -9, hardness: 0.4, ringFactor: 5)
            .Speak(Speakers.Hound, "Hajimo!", at: 0.42, decibels: -4)
            .FinishWithReverb(reverbPercent: 24)),

        new("Sfx", "PlayerDrawCards", VariantCount: 4, Loudness: -26, (sound, _) => sound
            .Rustle(seconds: sound.Vary(0.12, percent: 15), hertz: 3000, decibels: 3, grainsPerSecond: 5200)
            .Whoosh(seconds: 0.13, fromHertz: 700, toHertz: 2200, decibels: -4, peakPosition: 0.7)
            .Slap(hertz: 1500, fadeTimeConstant: 0.012, at: 0.105, decibels: -4)
            .Hit(Bamboo, hertz: 587, at: 0.106, decibels: -9, hardness: 0.6, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 6)),
        new("Sfx", "OpponentDrawCards", VariantCount: 4, Loudness: -30, (sound, _) => sound
            .Rustle(seconds: sound.Vary(0.12, percent: 15), hertz: 2100, decibels: 3, grainsPerSecond: 4600)
            .Whoosh(seconds: 0.13, fromHertz: 600, toHertz: 1500, decibels: -4, peakPosition: 0.7)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "AddCardToOpponentHand", VariantCount: 3, Loudness: -31, (sound, _) => sound
            .Rustle(seconds: 0.09, hertz: 2300, decibels: 3, grainsPerSecond: 5000)
            .Slap(hertz: 1000, fadeTimeConstant: 0.014, at: 0.07)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "OnCardSelected", VariantCount: 4, Loudness: -28, (sound, _) => sound
            .Rustle(seconds: 0.07, hertz: 3600, decibels: 2, grainsPerSecond: 7000)
            .Whoosh(seconds: 0.1, fromHertz: 900, toHertz: 2400, decibels: -5)
            .Hit(Bamboo, hertz: G5, at: 0.02, decibels: -11, hardness: 0.4, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 5)),
        new("Sfx", "OnCardDeselected", VariantCount: 4, Loudness: -29, (sound, _) => sound
            .Whoosh(seconds: 0.09, fromHertz: 2100, toHertz: 900, decibels: -5, peakPosition: 0.4)
            .Slap(hertz: 1400, fadeTimeConstant: 0.012, at: 0.05, decibels: 1)
            .FinishWithReverb(reverbPercent: 5)),
        new("Sfx", "StartCardDrag", VariantCount: 4, Loudness: -29, (sound, _) => sound
            .Rustle(seconds: 0.08, hertz: 3300, decibels: 3, grainsPerSecond: 6500)
            .Whoosh(seconds: 0.14, fromHertz: 600, toHertz: 1700, at: 0.02, decibels: -4, peakPosition: 0.7)
            .FinishWithReverb(reverbPercent: 6)),
        new("Sfx", "StopCardDrag", VariantCount: 4, Loudness: -27, (sound, _) => sound
            .Slap(hertz: 1300, fadeTimeConstant: 0.015, decibels: 2)
            .Hit(WoodenFloor, hertz: 220, at: 0.002, decibels: -6, hardness: 0.35, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 7)),
        new("Sfx", "CardToGraveyard", VariantCount: 3, Loudness: -24, (sound, _) => sound
            .Rustle(seconds: 0.3, hertz: 2000, decibels: 2, grainsPerSecond: 3600)
            .Whoosh(seconds: 0.4, fromHertz: 1600, toHertz: 250, at: 0.02, decibels: -2, peakPosition: 0.3)
            .Tune("koto", octave: 3, stepSeconds: 0.12, steps: "D' B G -", at: 0.1, decibels: -7)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "PreviewSelectedCard", VariantCount: 3, Loudness: -28, (sound, _) => sound
            .Whoosh(seconds: 0.12, fromHertz: 700, toHertz: 2000, decibels: -2)
            .Hit(Bamboo, hertz: B5, at: 0.06, decibels: -9, hardness: 0.35)
            .FinishWithReverb(reverbPercent: 6)),
        new("Sfx", "HidePreviewedCard", VariantCount: 3, Loudness: -30, (sound, _) => sound
            .Whoosh(seconds: 0.12, fromHertz: 1900, toHertz: 700, decibels: -2, peakPosition: 0.4)
            .FinishWithReverb(reverbPercent: 6)),
        new("Sfx", "AddSpellToBoard", VariantCount: 3, Loudness: -23, (sound, variantIndex) => sound
            .Whoosh(seconds: 0.1, fromHertz: 700, toHertz: 2600, peakPosition: 0.5)
            .Slap(hertz: 1300, fadeTimeConstant: 0.016, at: 0.05, decibels: -1)
            .Hit(WoodenFloor, hertz: 220, at: 0.05, decibels: -4, hardness: 0.4, ringFactor: 0.7)
            .Play(CreateSparkleScore(variantIndex), at: 0.055, decibels: -4)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "AddCreatureToBoard", VariantCount: 3, Loudness: -19, (sound, _) => sound
            .Whoosh(seconds: 0.09, fromHertz: 1500, toHertz: 300, decibels: 4)
            .Slap(hertz: 1100, fadeTimeConstant: 0.022, at: 0.055, decibels: 10)
            .Slap(hertz: 360, fadeTimeConstant: 0.04, at: 0.055, decibels: 6)
            .Hit(WoodenFloor, hertz: 98, at: 0.055, hardness: 0.75, ringFactor: 1.5)
            .Hit(Drum, hertz: 147, at: 0.056, decibels: -3, ringFactor: 0.7)
            .Hit(Wood, hertz: 392, at: 0.056, decibels: -7, hardness: 0.6)
            .Rustle(seconds: 0.3, hertz: 1500, at: 0.09, grainsPerSecond: 1500)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "AddWeaponToBoard", VariantCount: 3, Loudness: -20, (sound, _) => sound
            .Whoosh(seconds: 0.12, fromHertz: 500, toHertz: 2800, decibels: 2, peakPosition: 0.7)
            .Hit(Metal, hertz: D6, at: 0.09, decibels: -7, hardness: 0.75, ringFactor: 0.8)
            .Hit(Wood, hertz: 330, at: 0.092, decibels: -1, hardness: 0.7, ringFactor: 1.3)
            .Slap(hertz: 1200, fadeTimeConstant: 0.02, at: 0.09, decibels: 6)
            .Hit(WoodenFloor, hertz: 130, at: 0.1, decibels: -3)
            .FinishWithReverb(reverbPercent: 14)),
        new("Spells", "SpellActivate", VariantCount: 3, Loudness: -21, (sound, variantIndex) => sound
            .Whoosh(seconds: 0.4, fromHertz: 400, toHertz: 3400, decibels: -3, peakPosition: 0.8)
            .Play(CreateSparkleScore(variantIndex), at: 0.22)
            .Hit(Drum, hertz: 98, at: 0.32, decibels: -2)
            .FinishWithReverb(reverbPercent: 20)),

        new("UI", "TargetingArrowSelected", VariantCount: 3, Loudness: -29, (sound, _) => sound
            .Hit(Bamboo, hertz: D6, decibels: -5, ringFactor: 0.7)
            .Hit(Drum, hertz: 196, decibels: -9, hardness: 0.3, ringFactor: 0.3)
            .FinishWithReverb(reverbPercent: 5)),
        new("UI", "TargetingArrowDeselected", VariantCount: 3, Loudness: -33, (sound, _) => sound
            .Hit(Bamboo, hertz: G5, decibels: -5, hardness: 0.3, ringFactor: 0.5)
            .FinishWithReverb(reverbPercent: 5)),
        new("UI", "GenericHighlight", VariantCount: 3, Loudness: -35, (sound, _) => sound
            .Hit(Ice, hertz: G6, decibels: -8, hardness: 0.2, ringFactor: 0.5)
            .FinishWithReverb(reverbPercent: 12)),
        new("UI", "ProvokeHighlighting", VariantCount: 3, Loudness: -32, (sound, _) => sound
            .Hit(Wood, hertz: G4, decibels: -5, hardness: 0.35)
            .Hit(Ice, hertz: D6, at: 0.01, decibels: -10, hardness: 0.2, ringFactor: 0.5)
            .FinishWithReverb(reverbPercent: 10)),

        new("Sfx", "ShowTurnPopup", VariantCount: 2, Loudness: -20, (sound, variantIndex) => sound
            .Hit(Drum, hertz: 98, hardness: 0.65, ringFactor: 1.2)
            .Tune("koto", octave: 4, stepSeconds: 0.085,
                steps: variantIndex == 0 ? "G B D' G' -" : "D G A D' -", at: 0.02, decibels: 1)
            .Hit(Bamboo, hertz: G5, decibels: -6)
            .Speak(Speakers.Terrier, "Wuff!", at: 0.36, decibels: -9)
            .FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "HideTurnPopup", VariantCount: 2, Loudness: -29, (sound, _) => sound
            .Rustle(seconds: 0.14, hertz: 2300, decibels: 2, grainsPerSecond: 4200)
            .Whoosh(seconds: 0.16, fromHertz: 1700, toHertz: 600, decibels: -4, peakPosition: 0.35)
            .FinishWithReverb(reverbPercent: 7)),
        new("Sfx", "EndTurn", VariantCount: 3, Loudness: -23, (sound, _) => sound
            .Hit(Wood, hertz: D5, decibels: -1, ringFactor: 1.3)
            .Hit(Wood, hertz: G4, at: 0.09, decibels: -1, ringFactor: 1.4)
            .Hit(WoodenFloor, hertz: 110, at: 0.092, decibels: -3)
            .FinishWithReverb(reverbPercent: 12)),
        new("UI", "MouseOverEndTurn", VariantCount: 3, Loudness: -34, (sound, _) => sound
            .Hit(Bamboo, hertz: A5, decibels: -6, hardness: 0.3, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 4)),

        // Each underlayer is played together with the attack sound of a card.
        new("Sfx", "AttackUnderlayer_Small", VariantCount: 4, Loudness: -21, (sound, _) => sound
            .Slap(hertz: 1900, fadeTimeConstant: 0.014, decibels: 11)
            .Slap(hertz: 560, fadeTimeConstant: 0.025, decibels: 10)
            .Hit(Drum, hertz: 196, decibels: -3, hardness: 0.55, ringFactor: 0.45)
            .Hit(WoodenFloor, hertz: 147, at: 0.004, decibels: -6, hardness: 0.4, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 9)),
        new("Sfx", "AttackUnderlayer_Medium", VariantCount: 4, Loudness: -18.5, (sound, _) => sound
            .Slap(hertz: 2000, fadeTimeConstant: 0.016, decibels: 14)
            .Slap(hertz: 800, fadeTimeConstant: 0.03, decibels: 13)
            .Slap(hertz: 420, fadeTimeConstant: 0.045, decibels: 9)
            .Hit(Drum, hertz: 123, decibels: -1, hardness: 0.7)
            .Hit(WoodenFloor, hertz: 123, at: 0.008, decibels: -3, hardness: 0.6)
            .Hit(Bamboo, hertz: 587, decibels: -10, hardness: 0.6)
            .FinishWithReverb(reverbPercent: 12)),
        new("Sfx", "AttackUnderlayer_Heavy", VariantCount: 4, Loudness: -16,
            (sound, _) => AddHeavyHit(sound).FinishWithReverb(reverbPercent: 16)),
        new("Sfx", "Player_AttackUnderlayer_Small", VariantCount: 4, Loudness: -20, (sound, variantIndex) => sound
            .Slap(hertz: 1700, fadeTimeConstant: 0.016, decibels: 11)
            .Slap(hertz: 500, fadeTimeConstant: 0.03, decibels: 11)
            .Hit(Drum, hertz: 165, decibels: -2, hardness: 0.6, ringFactor: 0.6)
            .Hit(WoodenFloor, hertz: 123, at: 0.004, decibels: -5, hardness: 0.45, ringFactor: 0.7)
            .Speak(Speakers.Terrier, variantIndex % 2 == 0 ? "Uff" : "Ow", at: 0.04, decibels: -14)
            .FinishWithReverb(reverbPercent: 11)),
        new("Sfx", "Player_AttackUnderlayer_Medium", VariantCount: 4, Loudness: -17.5, (sound, variantIndex) => sound
            .Slap(hertz: 1900, fadeTimeConstant: 0.017, decibels: 14)
            .Slap(hertz: 700, fadeTimeConstant: 0.034, decibels: 13)
            .Slap(hertz: 380, fadeTimeConstant: 0.05, decibels: 9)
            .Hit(Drum, hertz: 110, hardness: 0.75, ringFactor: 1.1)
            .Hit(WoodenFloor, hertz: 110, at: 0.008, decibels: -2, hardness: 0.65, ringFactor: 1.1)
            .Speak(Speakers.Hound, variantIndex % 2 == 0 ? "Uff!" : "Oro!", at: 0.05, decibels: -12)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "Player_AttackUnderlayer_Heavy", VariantCount: 4, Loudness: -15.5,
            (sound, variantIndex) => AddHeavyHit(sound)
                .Hit(Metal, hertz: 196, at: 0.01, decibels: -11, hardness: 0.4, ringFactor: 3)
                .Speak(Speakers.Hound, variantIndex % 2 == 0 ? "Awoo!" : "Arra!", at: 0.09, decibels: -8)
                .FinishWithReverb(reverbPercent: 20)),

        new("Sfx", "PlayerResigned", VariantCount: 2, Loudness: -22, (sound, _) => sound
            .Rustle(seconds: 0.3, hertz: 1500, decibels: 1, grainsPerSecond: 2600)
            .Tune("bassoon", octave: 2, stepSeconds: 0.22, steps: "D' B G -", at: 0.1)
            .Speak(Speakers.Terrier, "Mmh...", at: 0.7, decibels: -7)
            .FinishWithReverb(reverbPercent: 16)),
        new("UI", "ResignPopupClosed", VariantCount: 2, Loudness: -29, (sound, _) => sound
            .Hit(Wood, hertz: D5, decibels: -4, hardness: 0.25)
            .Rustle(seconds: 0.12, hertz: 2300, decibels: 1, grainsPerSecond: 4200)
            .FinishWithReverb(reverbPercent: 6)),
        new("Sfx", "YesRematch", VariantCount: 2, Loudness: -21, (sound, _) => sound
            .Hit(Drum, hertz: 147, decibels: -1, hardness: 0.6)
            .Hit(Drum, hertz: 147, at: 0.1, hardness: 0.65)
            .Tune("koto", octave: 4, stepSeconds: 0.08, steps: "D G D' -", at: 0.1)
            .Speak(Speakers.Terrier, "Wuff!", at: 0.28, decibels: -6)
            .FinishWithReverb(reverbPercent: 14)),
        new("Sfx", "NoRematch", VariantCount: 2, Loudness: -24, (sound, _) => sound
            .Hit(Wood, hertz: D5, decibels: -3, hardness: 0.3)
            .Hit(Wood, hertz: G4, at: 0.12, decibels: -3, hardness: 0.3)
            .Speak(Speakers.Hound, "Hm.", at: 0.24, decibels: -8)
            .FinishWithReverb(reverbPercent: 10)),
        new("Sfx", "WaitingForRematch", VariantCount: 2, Loudness: -28, (sound, _) => sound
            .Hit(Wood, hertz: G4, decibels: -4, hardness: 0.3)
            .Hit(Wood, hertz: G4, at: 0.25, decibels: -6, hardness: 0.25)
            .Hit(Wood, hertz: B4, at: 0.5, decibels: -6, hardness: 0.25)
            .FinishWithReverb(reverbPercent: 12)),
    ];

    /// <summary>
    /// Supplies the blow shared by AttackUnderlayer_Heavy and Player_AttackUnderlayer_Heavy, so an
    /// edit here changes both. The slaps go from 2100 down to 280 Hz while their fade time
    /// constants grow from 0.02 to 0.08, so the bright part dies away first and the low part
    /// lingers. The drums lie about an octave apart at 73, 147 and 294 Hz. The explicit starts of
    /// the hits stay within 0.012 s so that they merge into one impact; the falling whoosh begins
    /// only at 0.03 as its tail. The chain is left open because the player version still adds metal
    /// and a voice before its stronger reverb.
    /// </summary>
    static SoundBuilder AddHeavyHit(SoundBuilder sound) => sound
        .Slap(hertz: 2100, fadeTimeConstant: 0.02, decibels: 15)
        .Slap(hertz: 1200, fadeTimeConstant: 0.045, decibels: 14)
        .Slap(hertz: 700, fadeTimeConstant: 0.06, decibels: 15)
        .Slap(hertz: 280, fadeTimeConstant: 0.08, decibels: 10)
        .Hit(Drum, hertz: 73, hardness: 0.9, ringFactor: 2)
        .Hit(Drum, hertz: 147, at: 0.002, decibels: -1, hardness: 0.7, ringFactor: 1.1)
        .Hit(Drum, hertz: 294, decibels: -1, hardness: 0.6, ringFactor: 0.7)
        .Hit(WoodenFloor, hertz: 98, at: 0.012, decibels: -3, hardness: 0.8, ringFactor: 1.5)
        .Hit(Bamboo, hertz: 587, at: 0.001, decibels: -3, hardness: 0.8)
        .Whoosh(seconds: 0.4, fromHertz: 900, toHertz: 200, at: 0.03, decibels: -2, peakPosition: 0.12);

    /// <summary>
    /// Adds the ticks of the turning coin to a builder that already holds the opening flick:
    /// CoinFlipStart passes in the chain with its metal and wood hits, and applies the reverb to
    /// what comes back. That nesting puts the flick first in the code although this call is written
    /// around it. The ticks come from a loop because their time and level follow a formula, which a
    /// plain chain would have to spell out nine times. The first tick waits until 0.09 s, which
    /// leaves the flick room to be heard alone.
    /// </summary>
    static SoundBuilder AddSpinningCoin(SoundBuilder sound)
    {
        // Places nine equally pitched ticks 0.07 s apart, from 0.09 s for rotation 0 to 0.09 + 8 *
        // 0.07 = 0.65 s for rotation 8. The level swells and sinks around the middle tick:
        // rotation 0 gets -15 - 4 = -19 decibels, rotation 4 gets -15 and rotation 8 gets -19
        // again. The 4 is the middle index of nine ticks, so it has to move with the loop limit.
        // With eleven rotations and an unchanged 4, the loudest tick would come before the middle
        // and the last would drop to -15 - 6 = -21.
        for (var rotation = 0; rotation < 9; rotation++)
            sound.Hit(Metal, hertz: B6, at: 0.09 + rotation * 0.07, decibels: -15 - Math.Abs(rotation - 4),
                hardness: 0.4, ringFactor: 0.15);
        // The loop ignores what Hit returns, so the ticks reach the caller only because Hit adds
        // to the builder it is called on. Handing back that same builder lets the caller continue
        // with FinishWithReverb as if this method were one more link in the chain.
        return sound;
    }

    /// <summary>
    /// Writes a one-bar score as text for Play, used by AddSpellToBoard and SpellActivate. Only the
    /// celesta line depends on the variant: index 0 gives "D [G' .] . .", 1 gives "E [A' .] . ."
    /// and 2 gives "B [D .] . .", over the same chord and harp. Both cues therefore need a
    /// VariantCount of at most 3; a higher index throws IndexOutOfRangeException when the sound is
    /// composed, not when the table is built. A new variant needs another array element with the
    /// same four steps, a bracketed pair counting as one. The raw string strips the indentation up
    /// to its closing quotes, so the score lines start without leading spaces.
    /// </summary>
    static string CreateSparkleScore(int variantIndex) => $"""
        tempo 240
        order X
        part celesta celesta from G5 level -6 room 40
        part harp harp from G4 level -8 room 30
        section X 1
        chords | G6 |
        celesta | {new[] { "D [G' .] . .", "E [A' .] . .", "B [D .] . ." }[variantIndex]} |
        harp | G+D' - . . |
        """;
}
