using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// Sounds of the menus. They are short and soft, since players hear them very often. The pitch rises when something
/// opens, and falls when it closes.
/// </summary>
static class InterfaceCues
{
    public static readonly Cue[] All =
    [
        new("UI", "UI_In", 3, -29, (f, take) => f.Hit(Wood, take == 1 ? D5 : G5, decibels: -4, hardness: 0.3, ring: 0.9)
            .Hit(Floor, 190, 0.002, -8, 0.2, 0.4).Finish(4)),
        new("UI", "UI_Out", 3, -30, (f, take) => f
            .Hit(Wood, take == 1 ? B4 : D5, decibels: -4, hardness: 0.22, ring: 0.8)
            .Hit(Floor, 150, 0.003, -7, 0.2, 0.4).Finish(4)),
        new("UI", "UI_Confirm", 3, -27, (f, _) => f.Hit(Wood, G5, 0, -4, 0.35)
            .Hit(Wood, D6, f.Vary(0.07, 6), -3, 0.35, 1.1).Hit(Floor, 190, 0.002, -8, 0.2, 0.4).Finish(8)),
        new("UI", "UI_Cancel", 3, -29, (f, _) => f.Hit(Wood, D5, 0, -4, 0.25)
            .Hit(Wood, G4, f.Vary(0.07, 6), -3, 0.2, 1.1).Hit(Floor, 140, 0.002, -8, 0.2, 0.4).Finish(6)),
        new("UI", "UI_Tick", 4, -33, (f, _) => f.Hit(Bamboo, D6, 0, -6, 0.3, 0.5).Finish(3)),
        new("UI", "UI_Play", 3, -25, (f, _) => f.Hit(Drum, 147, 0, -5, 0.5, 0.6).Hit(Wood, G5, 0.002, -4, 0.4)
            .Tune("koto", "G4", 0.06, "G D' G' .", 0.03, -3).Finish(10)),
        new("UI", "UI_Skip", 3, -30, (f, _) => f.Whoosh(0.11, 900, 2600, 0, -6, 0.5).Hit(Bamboo, B5, 0.06, -4, 0.35, 0.6)
            .Finish(5)),
        new("UI", "UI_Clear", 3, -28, (f, _) => f.Rustle(0.22, 2600, 0, 2, 5000).Whoosh(0.24, 2200, 600, 0.02, -6, 0.3)
            .Hit(Wood, D5, 0.17, -6, 0.2).Finish(6)),

        new("UI", "PopupPanel", 3, -26, (f, _) => f.Rustle(0.2, 2100, 0, 1, 4200).Hit(Wood, G4, 0.13, -4, 0.35, 1.2)
            .Hit(Bamboo, D5, 0.15, -7, 0.4).Finish(8)),
        new("UI", "LoadingPopup", 2, -28, (f, _) => f.Glide(320, 560, 0.09, 0, -6).Glide(390, 690, 0.09, 0.13, -6)
            .Glide(470, 820, 0.1, 0.26, -6).Finish(14)),
        new("UI", "LoadingComplete", 2, -25, (f, _) => f.Hit(Wood, G5, 0, -6, 0.3)
            .Tune("celesta", "G5", 0.09, "G B D' -", 0.02, -2).Finish(14)),
        new("UI", "NotEnough", 3, -26, (f, _) => f.Hit(Wood, 233, 0, -1, 0.3, 1.4).Hit(Wood, 220, 0.11, -2, 0.25, 1.4)
            .Hit(Metal, 1480, 0.02, -18, 0.3, 0.15).Speak(Speakers.Terrier, "Hm?", 0.2, -12).Finish(8)),

        // The player opens a section of the main menu.
        new("UI", "OpenPanelShop", 3, -25, (f, _) => f.Hit(Metal, D6, 0, -9, 0.5, 0.5)
            .Hit(Metal, G6, f.Vary(0.08, 8), -10, 0.5, 0.6).Rustle(0.18, 1800, 0.04, -2, 3000)
            .Hit(Wood, G4, 0.16, -6, 0.3).Finish(12)),
        new("UI", "OpenPanelQuests", 3, -25, (f, _) => f.Rustle(0.16, 3200, 0, 2, 6000)
            .Rustle(0.12, 3600, 0.12, 0, 6000).Hit(Wood, D5, 0.21, -2, 0.55).Hit(Wood, D5, 0.3, -4, 0.5).Finish(9)),
        new("UI", "OpenPanelBattle", 3, -23, (f, _) => f.Hit(Drum, 98, 0, 0, 0.6, 1.3).Hit(Drum, 147, 0.11, -3, 0.5)
            .Hit(Bamboo, D5, 0.11, -5, 0.6).Finish(14)),
        new("UI", "OpenPanelKavomari", 3, -25, (f, take) => f.Hit(Wood, G4, 0, -4, 0.3)
            .Rustle(0.16, 1300, 0.02, -2, 2400)
            .Speak(take == 1 ? Speakers.Terrier : Speakers.Pup, take == 2 ? "Ruff?" : "Wuff!", 0.1, -6).Finish(10)),
        new("UI", "OpenPaneArmory", 3, -25, (f, _) => f.Whoosh(0.22, 380, 700, 0, -3, 0.7).Rustle(0.2, 900, 0, 0, 1600)
            .Hit(Wood, 294, 0.2, -1, 0.5, 1.3).Hit(Metal, B6, 0.21, -16, 0.4, 0.2).Finish(8)),

        // The player changes between the tabs of the armoury.
        new("UI", "ArmouryTabKorvus", 3, -28, (f, _) => f.Hit(Wood, G5, 0, -5, 0.3).Speak(Speakers.Pup, "Ip", 0.03, -12)
            .Finish(6)),
        new("UI", "ArmouryTabCards", 3, -28, (f, _) => f.Rustle(0.08, 3400, 0, 2, 6500).Hit(Wood, A5, 0.04, -5, 0.3)
            .Finish(5)),
        new("UI", "ArmouryTabEmotes", 3, -28, (f, _) => f.Glide(620, 980, 0.08, 0, -8).Hit(Wood, B5, 0.03, -5, 0.3)
            .Finish(6)),
        new("UI", "ArmouryTabPlinths", 3, -28, (f, _) => f.Hit(Stone, D5, 0, -2, 0.4, 1.3)
            .Hit(Floor, 130, 0.004, -5, 0.3).Finish(6)),

        new("UI", "AccountCreationUp", 2, -24, (f, _) => f.Rustle(0.25, 2100, 0, 0, 4200).Hit(Wood, G4, 0.18, -4, 0.35)
            .Tune("koto", "G4", 0.11, "G B D' G' -", 0.1, -1).Finish(16)),
        new("UI", "FTUE_Attention_1", 3, -25, (f, take) => f
            .Tune("celesta", "G5", 0.08, take == 1 ? "D' G'" : "G D'", 0, -3).Hit(Wood, G5, 0, -8, 0.3).Finish(14)),

        // Emotes, the short messages between players.
        new("UI", "OpenEmotePanel", 3, -27, (f, _) => f.Glide(300, 620, 0.1, 0, -4).Glide(420, 840, 0.07, 0.07, -8)
            .Finish(8)),
        new("UI", "CancelEmote", 3, -29, (f, _) => f.Glide(620, 300, 0.1, 0, -4).Finish(6)),
        new("Voice", "PlayerEmote", 4, -27,
            (f, take) => f.Glide(420 + take * 30, 760 + take * 40, 0.07, 0, -8).Finish(6)),
        new("Voice", "EnemyEmote", 4, -27,
            (f, take) => f.Glide(340 + take * 24, 610 + take * 32, 0.08, 0, -8).Finish(6)),

        // A hand strokes a creature's fur. The sound is repeated, so it starts and ends in silence.
        new("Sfx", "Kavomari_PetLoopStart", 1, -25, (f, _) => f.Rustle(1.3, 1300, 0, 0, 2600)
            .Rustle(1.3, 1000, 1.35, 0, 2600).Speak(Speakers.Terrier, "Mmm... rrm...", 0.3, -8).Finish(0)),
    ];
}
