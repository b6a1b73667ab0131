/*
 * Defines the cues for menus, panels, tabs, popups and emotes, and one loop for petting. Each
 * entry of the list is a complete `Cue` whose function receives a builder and a variant index,
 * adds layers in a chain of calls, and ends with `FinishWithReverb`, which turns the builder into
 * the clip that `Cue` requires. The functions are only stored when the list is created, and run
 * when `CreateVariant` is called. `AllCues` and `CueBook` both include this list.
 */
using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Unlike the card cues, these have no shared wrapper, so each entry sets its own folder, number of
/// variants, loudness and reverb, and a change to one doesn't affect the others. The first argument
/// isn't the same everywhere: the emotes `PlayerEmote` and `EnemyEmote` go to "Voice" and the
/// petting loop to "Sfx". Opposite actions mirror each other in pitch: `UI_Confirm` rises from G5
/// to D6 while `UI_Cancel` falls from D5 to G4, and `CancelEmote` glides from 620 to 300 hertz
/// where `OpenEmotePanel` begins with 300 to 620. Change such pairs together.
/// </summary>
static class InterfaceCues
{
    /// <summary>
    /// Entries that ignore the index run the same steps for every variant. Where it is compared,
    /// the other indices share a choice: `UI_In` uses D5 for index 1 and G5 for 0 and 2.
    /// `OpenPanelKavomari` combines two tests, giving Pup "Wuff!", Terrier "Wuff!" and Pup "Ruff?".
    /// The emotes calculate with it: index 3 of `PlayerEmote` glides from 420 + 90 = 510 to 760 +
    /// 120 = 880 hertz. `EnemyEmote` reaches only 412 to 706 at index 3, so it stays below every
    /// player variant at both ends. Raising a variant count there also raises the pitches, which
    /// can close this gap.
    /// </summary>
    public static readonly Cue[] All =
    [
        // UI_In is heard when the player selects or opens something.
        new("UI", "UI_In", VariantCount: 3, Loudness: -29, (sound, variantIndex) => sound
            .Hit(Wood, hertz: variantIndex == 1 ? D5 : G5, decibels: -4, hardness: 0.3, ringFactor: 0.9)
            .Hit(WoodenFloor, hertz: 190, at: 0.002, decibels: -8, hardness: 0.2, ringFactor: 0.4)
            .FinishWithReverb(reverbPercent: 4)),
        // UI_Out is heard when the player goes back or closes something.
        new("UI", "UI_Out", VariantCount: 3, Loudness: -30, (sound, variantIndex) => sound
            .Hit(Wood, hertz: variantIndex == 1 ? B4 : D5, decibels: -4, hardness: 0.22, ringFactor: 0.8)
            .Hit(WoodenFloor, hertz: 150, at: 0.003, decibels: -7, hardness: 0.2, ringFactor: 0.4)
            .FinishWithReverb(reverbPercent: 4)),
        new("UI", "UI_Confirm", VariantCount: 3, Loudness: -27, (sound, _) => sound
            .Hit(Wood, hertz: G5, decibels: -4, hardness: 0.35)
            .Hit(Wood, hertz: D6, at: sound.Vary(0.07, percent: 6), decibels: -3, hardness: 0.35, ringFactor: 1.1)
            .Hit(WoodenFloor, hertz: 190, at: 0.002, decibels: -8, hardness: 0.2, ringFactor: 0.4)
            .FinishWithReverb(reverbPercent: 8)),
        new("UI", "UI_Cancel", VariantCount: 3, Loudness: -29, (sound, _) => sound
            .Hit(Wood, hertz: D5, decibels: -4, hardness: 0.25)
            .Hit(Wood, hertz: G4, at: sound.Vary(0.07, percent: 6), decibels: -3, hardness: 0.2, ringFactor: 1.1)
            .Hit(WoodenFloor, hertz: 140, at: 0.002, decibels: -8, hardness: 0.2, ringFactor: 0.4)
            .FinishWithReverb(reverbPercent: 6)),
        new("UI", "UI_Tick", VariantCount: 4, Loudness: -33, (sound, _) => sound
            .Hit(Bamboo, hertz: D6, decibels: -6, hardness: 0.3, ringFactor: 0.5)
            .FinishWithReverb(reverbPercent: 3)),
        new("UI", "UI_Play", VariantCount: 3, Loudness: -25, (sound, _) => sound
            .Hit(Drum, hertz: 147, decibels: -5, ringFactor: 0.6)
            .Hit(Wood, hertz: G5, at: 0.002, decibels: -4, hardness: 0.4)
            .Tune("koto", octave: 4, stepSeconds: 0.06, steps: "G D' G' .", at: 0.03, decibels: -3)
            .FinishWithReverb(reverbPercent: 10)),
        new("UI", "UI_Skip", VariantCount: 3, Loudness: -30, (sound, _) => sound
            .Whoosh(seconds: 0.11, fromHertz: 900, toHertz: 2600, decibels: -6, peakPosition: 0.5)
            .Hit(Bamboo, hertz: B5, at: 0.06, decibels: -4, hardness: 0.35, ringFactor: 0.6)
            .FinishWithReverb(reverbPercent: 5)),
        new("UI", "UI_Clear", VariantCount: 3, Loudness: -28, (sound, _) => sound
            .Rustle(seconds: 0.22, hertz: 2600, decibels: 2, grainsPerSecond: 5000)
            .Whoosh(seconds: 0.24, fromHertz: 2200, toHertz: 600, at: 0.02, decibels: -6, peakPosition: 0.3)
            .Hit(Wood, hertz: D5, at: 0.17, decibels: -6, hardness: 0.2)
            .FinishWithReverb(reverbPercent: 6)),

        new("UI", "PopupPanel", VariantCount: 3, Loudness: -26, (sound, _) => sound
            .Rustle(seconds: 0.2, hertz: 2100, decibels: 1, grainsPerSecond: 4200)
            .Hit(Wood, hertz: G4, at: 0.13, decibels: -4, hardness: 0.35, ringFactor: 1.2)
            .Hit(Bamboo, hertz: D5, at: 0.15, decibels: -7, hardness: 0.4)
            .FinishWithReverb(reverbPercent: 8)),
        new("UI", "LoadingPopup", VariantCount: 2, Loudness: -28, (sound, _) => sound
            .Glide(fromHertz: 320, toHertz: 560, seconds: 0.09, decibels: -6)
            .Glide(fromHertz: 390, toHertz: 690, seconds: 0.09, at: 0.13, decibels: -6)
            .Glide(fromHertz: 470, toHertz: 820, seconds: 0.1, at: 0.26, decibels: -6)
            .FinishWithReverb(reverbPercent: 14)),
        new("UI", "LoadingComplete", VariantCount: 2, Loudness: -25, (sound, _) => sound
            .Hit(Wood, hertz: G5, decibels: -6, hardness: 0.3)
            .Tune("celesta", octave: 5, stepSeconds: 0.09, steps: "G B D' -", at: 0.02, decibels: -2)
            .FinishWithReverb(reverbPercent: 14)),
        new("UI", "NotEnough", VariantCount: 3, Loudness: -26, (sound, _) => sound
            .Hit(Wood, hertz: 233, decibels: -1, hardness: 0.3, ringFactor: 1.4)
            .Hit(Wood, hertz: 220, at: 0.11, decibels: -2, hardness: 0.25, ringFactor: 1.4)
            .Hit(Metal, hertz: 1480, at: 0.02, decibels: -18, hardness: 0.3, ringFactor: 0.15)
            .Speak(Speakers.Terrier, "Hm?", at: 0.2, decibels: -12)
            .FinishWithReverb(reverbPercent: 8)),

        new("UI", "OpenPanelShop", VariantCount: 3, Loudness: -25, (sound, _) => sound
            .Hit(Metal, hertz: D6, decibels: -9, ringFactor: 0.5)
            .Hit(Metal, hertz: G6, at: sound.Vary(0.08, percent: 8), decibels: -10, ringFactor: 0.6)
            .Rustle(seconds: 0.18, hertz: 1800, at: 0.04, decibels: -2, grainsPerSecond: 3000)
            .Hit(Wood, hertz: G4, at: 0.16, decibels: -6, hardness: 0.3)
            .FinishWithReverb()),
        new("UI", "OpenPanelQuests", VariantCount: 3, Loudness: -25, (sound, _) => sound
            .Rustle(seconds: 0.16, hertz: 3200, decibels: 2, grainsPerSecond: 6000)
            .Rustle(seconds: 0.12, hertz: 3600, at: 0.12, grainsPerSecond: 6000)
            .Hit(Wood, hertz: D5, at: 0.21, decibels: -2, hardness: 0.55)
            .Hit(Wood, hertz: D5, at: 0.3, decibels: -4)
            .FinishWithReverb(reverbPercent: 9)),
        new("UI", "OpenPanelBattle", VariantCount: 3, Loudness: -23, (sound, _) => sound
            .Hit(Drum, hertz: 98, hardness: 0.6, ringFactor: 1.3)
            .Hit(Drum, hertz: 147, at: 0.11, decibels: -3)
            .Hit(Bamboo, hertz: D5, at: 0.11, decibels: -5, hardness: 0.6)
            .FinishWithReverb(reverbPercent: 14)),
        new("UI", "OpenPanelKavomari", VariantCount: 3, Loudness: -25, (sound, variantIndex) => sound
            .Hit(Wood, hertz: G4, decibels: -4, hardness: 0.3)
            .Rustle(seconds: 0.16, hertz: 1300, at: 0.02, decibels: -2, grainsPerSecond: 2400)
            .Speak(variantIndex == 1 ? Speakers.Terrier : Speakers.Pup, variantIndex == 2 ? "Ruff?" : "Wuff!",
                at: 0.1, decibels: -6)
            .FinishWithReverb(reverbPercent: 10)),
        new("UI", "OpenPaneArmory", VariantCount: 3, Loudness: -25, (sound, _) => sound
            .Whoosh(seconds: 0.22, fromHertz: 380, toHertz: 700, decibels: -3, peakPosition: 0.7)
            .Rustle(seconds: 0.2, hertz: 900, grainsPerSecond: 1600)
            .Hit(Wood, hertz: 294, at: 0.2, decibels: -1, ringFactor: 1.3)
            .Hit(Metal, hertz: B6, at: 0.21, decibels: -16, hardness: 0.4, ringFactor: 0.2)
            .FinishWithReverb(reverbPercent: 8)),

        new("UI", "ArmouryTabKorvus", VariantCount: 3, Loudness: -28, (sound, _) => sound
            .Hit(Wood, hertz: G5, decibels: -5, hardness: 0.3)
            .Speak(Speakers.Pup, "Ip", at: 0.03, decibels: -12)
            .FinishWithReverb(reverbPercent: 6)),
        new("UI", "ArmouryTabCards", VariantCount: 3, Loudness: -28, (sound, _) => sound
            .Rustle(seconds: 0.08, hertz: 3400, decibels: 2, grainsPerSecond: 6500)
            .Hit(Wood, hertz: A5, at: 0.04, decibels: -5, hardness: 0.3)
            .FinishWithReverb(reverbPercent: 5)),
        new("UI", "ArmouryTabEmotes", VariantCount: 3, Loudness: -28, (sound, _) => sound
            .Glide(fromHertz: 620, toHertz: 980, seconds: 0.08, decibels: -8)
            .Hit(Wood, hertz: B5, at: 0.03, decibels: -5, hardness: 0.3)
            .FinishWithReverb(reverbPercent: 6)),
        new("UI", "ArmouryTabPlinths", VariantCount: 3, Loudness: -28, (sound, _) => sound
            .Hit(Stone, hertz: D5, decibels: -2, hardness: 0.4, ringFactor: 1.3)
            .Hit(WoodenFloor, hertz: 130, at: 0.004, decibels: -5, hardness: 0.3)
            .FinishWithReverb(reverbPercent: 6)),

        new("UI", "AccountCreationUp", VariantCount: 2, Loudness: -24, (sound, _) => sound
            .Rustle(seconds: 0.25, hertz: 2100, grainsPerSecond: 4200)
            .Hit(Wood, hertz: G4, at: 0.18, decibels: -4, hardness: 0.35)
            .Tune("koto", octave: 4, stepSeconds: 0.11, steps: "G B D' G' -", at: 0.1, decibels: -1)
            .FinishWithReverb(reverbPercent: 16)),
        new("UI", "FTUE_Attention_1", VariantCount: 3, Loudness: -25, (sound, variantIndex) => sound
            .Tune("celesta", octave: 5, stepSeconds: 0.08, steps: variantIndex == 1 ? "D' G'" : "G D'",
                decibels: -3)
            .Hit(Wood, hertz: G5, decibels: -8, hardness: 0.3)
            .FinishWithReverb(reverbPercent: 14)),

        new("UI", "OpenEmotePanel", VariantCount: 3, Loudness: -27, (sound, _) => sound
            .Glide(fromHertz: 300, toHertz: 620, seconds: 0.1, decibels: -4)
            .Glide(fromHertz: 420, toHertz: 840, seconds: 0.07, at: 0.07, decibels: -8)
            .FinishWithReverb(reverbPercent: 8)),
        new("UI", "CancelEmote", VariantCount: 3, Loudness: -29, (sound, _) => sound
            .Glide(fromHertz: 620, toHertz: 300, seconds: 0.1, decibels: -4)
            .FinishWithReverb(reverbPercent: 6)),
        new("Voice", "PlayerEmote", VariantCount: 4, Loudness: -27, (sound, variantIndex) => sound
            .Glide(fromHertz: 420 + variantIndex * 30, toHertz: 760 + variantIndex * 40, seconds: 0.07, decibels: -8)
            .FinishWithReverb(reverbPercent: 6)),
        new("Voice", "EnemyEmote", VariantCount: 4, Loudness: -27, (sound, variantIndex) => sound
            .Glide(fromHertz: 340 + variantIndex * 24, toHertz: 610 + variantIndex * 32, seconds: 0.08, decibels: -8)
            .FinishWithReverb(reverbPercent: 6)),

        // Kavomari_PetLoopStart is the whole loop, not only its start.
        new("Sfx", "Kavomari_PetLoopStart", VariantCount: 1, Loudness: -25, (sound, _) => sound
            .Rustle(seconds: 1.3, hertz: 1300, grainsPerSecond: 2600)
            .Rustle(seconds: 1.3, hertz: 1000, at: 1.35, grainsPerSecond: 2600)
            .Speak(Speakers.Terrier, "Mmm... rrm...", at: 0.3, decibels: -8)
            // No echo: it would be cut off audibly each time the loop starts again.
            .FinishWithReverb(reverbPercent: 0)),
    ];
}
