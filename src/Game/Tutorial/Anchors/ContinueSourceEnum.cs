namespace Korvu.Game.Tutorial.Anchors;

/// <summary>What the player has to do to continue the tutorial.</summary>
public enum ContinueSourceEnum
{
    ScreenTap = 0,
    CardPlayed = 1,
    EndTurn = 2,

    FighterAttacked = 3,
    HandCardPreviewed = 4,
    BoardCardPreviewed = 5,
    KorvuPowerPreviewed = 6,
    AttackedWithWeapon = 7,
    KorvuPowerUsed = 8,
}
