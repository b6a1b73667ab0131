using static Korvu.Authoring.Sounds.Cues.Material;
using static Korvu.Authoring.Sounds.Cues.Pitch;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>Sounds of a match. They are soft, so that no attack sounds painful.</summary>
static class MatchCues
{
    public static readonly Cue[] All =
    [
        // The start of a match: both players are introduced, and a coin decides who begins.
        new("Sfx", "ShowPlayerGroupSequence", 2, -20, (f, take) => f.Hit(Drum, 98, 0, 2, 0.7, 1.4)
            .Whoosh(0.3, 300, 1500, 0, -1, 0.7, -0.4).Tune("horns", "G3", 0.14, "G D' G' -", 0.12, 0)
            .Speak(take == 0 ? Speakers.Terrier : Speakers.Hound, "Wuff!", 0.45, -8, -0.3).Finish(20)),
        new("Sfx", "ShowPlayerTextSequence", 2, -25, (f, _) => f.Slap(1300, 0.02, 0, 4)
            .Hit(Wood, G4, 0.002, -2, 0.5, 1.2).Finish(12)),
        new("Sfx", "ShowOppositionGroupSequence", 2, -20, (f, take) => f.Hit(Drum, 82, 0, 2, 0.7, 1.5)
            .Whoosh(0.3, 300, 1300, 0, -1, 0.7, 0.4).Tune("celli", "E2", 0.14, "E B E' -", 0.12, 0, "Em7")
            .Speak(take == 0 ? Speakers.Mastiff : Speakers.Hound, "Rroff!", 0.45, -6, 0.3).Finish(20)),
        new("Sfx", "ShowOppositionTextSequence", 2, -25, (f, _) => f.Slap(1100, 0.022, 0, 4)
            .Hit(Wood, 330, 0.002, -2, 0.5, 1.2).Finish(12)),
        new("Sfx", "ShowEventClash", 2, -17, (f, _) => f.Whoosh(0.35, 250, 2400, 0, 1, 0.92).Slap(900, 0.05, 0.33, 12)
            .Hit(Bamboo, 698, 0.33, 1, 0.95, 1.6).Hit(Drum, 65, 0.33, 4, 0.95, 2.2).Hit(Metal, G4, 0.335, -8, 0.5, 4)
            .Finish(26)),
        new("Sfx", "HideEventClash", 2, -23, (f, _) => f.Whoosh(0.45, 2000, 300, 0, 2, 0.25)
            .Rustle(0.2, 2000, 0.02, 0, 3600).Finish(14)),
        new("Sfx", "CoinFlipStart", 3, -23,
            (f, _) => AddSpinningCoin(f.Hit(Metal, 1865, 0, -6, 0.75, 0.6).Hit(Wood, D5, 0, -10, 0.4)).Finish(12)),
        new("Sfx", "CoinFlipResults", 3, -22, (f, _) => f.Hit(Wood, 330, 0, -3, 0.6).Hit(Metal, B6, 0, -6, 0.8, 0.5)
            .Hit(Metal, B6, 0.11, -10, 0.6, 0.3).Hit(Metal, B6, 0.18, -14, 0.5, 0.3)
            .Tune("koto", "G4", 0.09, "D' G' -", 0.2, -2).Finish(14)),
        new("Sfx", "GameStart", 2, -17, (f, _) => f.Hit(Drum, 73, 0, 3, 0.9, 2).Hit(Drum, 73, 0.2, 0, 0.75, 1.4)
            .Hit(Drum, 73, 0.3, 1, 0.8, 1.6).Hit(Metal, 196, 0.3, -4, 0.45, 7).Hit(Metal, G4, 0.305, -9, 0.4, 5)
            .Speak(Speakers.Hound, "Hajimo!", 0.42, -4).Finish(24)),

        // Drawing, moving and playing cards.
        new("Sfx", "PlayerDrawCards", 4, -26, (f, _) => f.Rustle(f.Vary(0.12, 15), 3000, 0, 3, 5200)
            .Whoosh(0.13, 700, 2200, 0, -4, 0.7).Slap(1500, 0.012, 0.105, -4).Hit(Bamboo, 587, 0.106, -9, 0.6, 0.6)
            .Finish(6)),
        new("Sfx", "OpponentDrawCards", 4, -30, (f, _) => f.Rustle(f.Vary(0.12, 15), 2100, 0, 3, 4600)
            .Whoosh(0.13, 600, 1500, 0, -4, 0.7).Finish(16)),
        new("Sfx", "AddCardToOpponentHand", 3, -31, (f, _) => f.Rustle(0.09, 2300, 0, 3, 5000)
            .Slap(1000, 0.014, 0.07, 0).Finish(14)),
        new("Sfx", "OnCardSelected", 4, -28, (f, _) => f.Rustle(0.07, 3600, 0, 2, 7000).Whoosh(0.1, 900, 2400, 0, -5, 0.6)
            .Hit(Bamboo, G5, 0.02, -11, 0.4, 0.6).Finish(5)),
        new("Sfx", "OnCardDeselected", 4, -29, (f, _) => f.Whoosh(0.09, 2100, 900, 0, -5, 0.4).Slap(1400, 0.012, 0.05, 1)
            .Finish(5)),
        new("Sfx", "StartCardDrag", 4, -29, (f, _) => f.Rustle(0.08, 3300, 0, 3, 6500)
            .Whoosh(0.14, 600, 1700, 0.02, -4, 0.7).Finish(6)),
        new("Sfx", "StopCardDrag", 4, -27, (f, _) => f.Slap(1300, 0.015, 0, 2).Hit(Floor, 220, 0.002, -6, 0.35, 0.6)
            .Finish(7)),
        new("Sfx", "CardToGraveyard", 3, -24, (f, _) => f.Rustle(0.3, 2000, 0, 2, 3600)
            .Whoosh(0.4, 1600, 250, 0.02, -2, 0.3).Tune("koto", "G3", 0.12, "D' B G -", 0.1, -7, "Em7").Finish(16)),
        new("Sfx", "PreviewSelectedCard", 3, -28, (f, _) => f.Whoosh(0.12, 700, 2000, 0, -2, 0.6)
            .Hit(Bamboo, B5, 0.06, -9, 0.35).Finish(6)),
        new("Sfx", "HidePreviewedCard", 3, -30, (f, _) => f.Whoosh(0.12, 1900, 700, 0, -2, 0.4).Finish(6)),
        new("Sfx", "AddSpellToBoard", 3, -23, (f, take) => f.Whoosh(0.1, 700, 2600, 0, 0, 0.5).Slap(1300, 0.016, 0.05, -1)
            .Hit(Floor, 220, 0.05, -4, 0.4, 0.7).Play(CreateSparkleScore(take), 0.055, -4).Finish(16)),
        new("Sfx", "AddCreatureToBoard", 3, -19, (f, _) => f.Whoosh(0.09, 1500, 300, 0, 4, 0.6)
            .Slap(1100, 0.022, 0.055, 10).Slap(360, 0.04, 0.055, 6).Hit(Floor, 98, 0.055, 0, 0.75, 1.5)
            .Hit(Drum, 147, 0.056, -3, 0.5, 0.7).Hit(Wood, 392, 0.056, -7, 0.6).Rustle(0.3, 1500, 0.09, 0, 1500)
            .Finish(14)),
        new("Sfx", "AddWeaponToBoard", 3, -20, (f, _) => f.Whoosh(0.12, 500, 2800, 0, 2, 0.7)
            .Hit(Metal, D6, 0.09, -7, 0.75, 0.8).Hit(Wood, 330, 0.092, -1, 0.7, 1.3).Slap(1200, 0.02, 0.09, 6)
            .Hit(Floor, 130, 0.1, -3, 0.5).Finish(14)),
        new("Spells", "SpellActivate", 3, -21, (f, take) => f.Whoosh(0.4, 400, 3400, 0, -3, 0.8)
            .Play(CreateSparkleScore(take), 0.22, 0).Hit(Drum, 98, 0.32, -2, 0.5).Finish(20)),

        // Choosing a target. These sounds are quiet, because they are played very often.
        new("UI", "TargetingArrowSelected", 3, -29, (f, _) => f.Hit(Bamboo, D6, 0, -5, 0.5, 0.7)
            .Hit(Drum, 196, 0, -9, 0.3, 0.3).Finish(5)),
        new("UI", "TargetingArrowDeselected", 3, -33, (f, _) => f.Hit(Bamboo, G5, 0, -5, 0.3, 0.5).Finish(5)),
        new("UI", "GenericHighlight", 3, -35, (f, _) => f.Hit(Ice, G6, 0, -8, 0.2, 0.5).Finish(12)),
        new("UI", "ProvokeHighlighting", 3, -32, (f, _) => f.Hit(Wood, G4, 0, -5, 0.35)
            .Hit(Ice, D6, 0.01, -10, 0.2, 0.5).Finish(10)),

        // The start and the end of a turn.
        new("Sfx", "ShowTurnPopup", 2, -20, (f, take) => f.Hit(Drum, 98, 0, 0, 0.65, 1.2)
            .Tune("koto", "G4", 0.085, take == 0 ? "G B D' G' -" : "D G A D' -", 0.02, 1).Hit(Bamboo, G5, 0, -6, 0.5)
            .Speak(Speakers.Terrier, "Wuff!", 0.36, -9).Finish(16)),
        new("Sfx", "HideTurnPopup", 2, -29, (f, _) => f.Rustle(0.14, 2300, 0, 2, 4200).Whoosh(0.16, 1700, 600, 0, -4, 0.35)
            .Finish(7)),
        new("Sfx", "EndTurn", 3, -23, (f, _) => f.Hit(Wood, D5, 0, -1, 0.5, 1.3).Hit(Wood, G4, 0.09, -1, 0.5, 1.4)
            .Hit(Floor, 110, 0.092, -3, 0.5).Finish(12)),
        new("UI", "MouseOverEndTurn", 3, -34, (f, _) => f.Hit(Bamboo, A5, 0, -6, 0.3, 0.6).Finish(4)),

        // Attacks on a fighter. The game also plays the attack sound of the card.
        new("Sfx", "AttackUnderlayer_Small", 4, -21, (f, _) => f.Slap(1900, 0.014, 0, 11).Slap(560, 0.025, 0, 10)
            .Hit(Drum, 196, 0, -3, 0.55, 0.45).Hit(Floor, 147, 0.004, -6, 0.4, 0.6).Finish(9)),
        new("Sfx", "AttackUnderlayer_Medium", 4, -18.5, (f, _) => f.Slap(2000, 0.016, 0, 14).Slap(800, 0.03, 0, 13)
            .Slap(420, 0.045, 0, 9).Hit(Drum, 123, 0, -1, 0.7, 1).Hit(Floor, 123, 0.008, -3, 0.6, 1)
            .Hit(Bamboo, 587, 0, -10, 0.6).Finish(12)),
        new("Sfx", "AttackUnderlayer_Heavy", 4, -16, (f, _) => AddHeavyHit(f).Finish(16)),
        // Attacks on a player.
        new("Sfx", "Player_AttackUnderlayer_Small", 4, -20, (f, take) => f.Slap(1700, 0.016, 0, 11)
            .Slap(500, 0.03, 0, 11).Hit(Drum, 165, 0, -2, 0.6, 0.6).Hit(Floor, 123, 0.004, -5, 0.45, 0.7)
            .Speak(Speakers.Terrier, take % 2 == 0 ? "Uff" : "Ow", 0.04, -14).Finish(11)),
        new("Sfx", "Player_AttackUnderlayer_Medium", 4, -17.5, (f, take) => f.Slap(1900, 0.017, 0, 14)
            .Slap(700, 0.034, 0, 13).Slap(380, 0.05, 0, 9).Hit(Drum, 110, 0, 0, 0.75, 1.1)
            .Hit(Floor, 110, 0.008, -2, 0.65, 1.1).Speak(Speakers.Hound, take % 2 == 0 ? "Uff!" : "Oro!", 0.05, -12)
            .Finish(14)),
        new("Sfx", "Player_AttackUnderlayer_Heavy", 4, -15.5, (f, take) => AddHeavyHit(f)
            .Hit(Metal, 196, 0.01, -11, 0.4, 3)
            .Speak(Speakers.Hound, take % 2 == 0 ? "Awoo!" : "Arra!", 0.09, -8).Finish(20)),

        // The end of a match, and the question for a rematch.
        new("Sfx", "PlayerResigned", 2, -22, (f, _) => f.Rustle(0.3, 1500, 0, 1, 2600)
            .Tune("bassoon", "G2", 0.22, "D' B G -", 0.1, 0, "Em7")
            .Speak(Speakers.Terrier, "Mmh...", 0.7, -7).Finish(16)),
        new("UI", "ResignPopupClosed", 2, -29, (f, _) => f.Hit(Wood, D5, 0, -4, 0.25).Rustle(0.12, 2300, 0, 1, 4200)
            .Finish(6)),
        new("Sfx", "YesRematch", 2, -21, (f, _) => f.Hit(Drum, 147, 0, -1, 0.6).Hit(Drum, 147, 0.1, 0, 0.65)
            .Tune("koto", "G4", 0.08, "D G D' -", 0.1, 0).Speak(Speakers.Terrier, "Wuff!", 0.28, -6).Finish(14)),
        new("Sfx", "NoRematch", 2, -24, (f, _) => f.Hit(Wood, D5, 0, -3, 0.3).Hit(Wood, G4, 0.12, -3, 0.3)
            .Speak(Speakers.Hound, "Hm.", 0.24, -8).Finish(10)),
        new("Sfx", "WaitingForRematch", 2, -28, (f, _) => f.Hit(Wood, G4, 0, -4, 0.3).Hit(Wood, G4, 0.25, -6, 0.25)
            .Hit(Wood, B4, 0.5, -6, 0.25).Finish(12)),
    ];

    static Foley AddHeavyHit(Foley f) => f.Slap(2100, 0.02, 0, 15).Slap(1200, 0.045, 0, 14).Slap(700, 0.06, 0, 15)
        .Slap(280, 0.08, 0, 10).Hit(Drum, 73, 0, 0, 0.9, 2)
        .Hit(Drum, 147, 0.002, -1, 0.7, 1.1).Hit(Drum, 294, 0, -1, 0.6, 0.7).Hit(Floor, 98, 0.012, -3, 0.8, 1.5)
        .Hit(Bamboo, 587, 0.001, -3, 0.8).Whoosh(0.4, 900, 200, 0.03, -2, 0.12);

    static Foley AddSpinningCoin(Foley f)
    {
        for (var turn = 0; turn < 9; turn++)
            f.Hit(Metal, B6, 0.09 + turn * 0.07, -15 - Math.Abs(turn - 4), 0.4, 0.15);
        return f;
    }

    static string CreateSparkleScore(int take) => $"""
        tempo 240
        order X
        part celesta celesta from G5 level -6 room 40
        part harp harp from G4 level -8 room 30
        section X 1
        chords | G6 |
        celesta | {new[] { "D [G' .] . .", "E [A' .] . .", "B [D .] . ." }[take]} |
        harp | G+D' - . . |
        """;
}
