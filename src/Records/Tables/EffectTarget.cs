namespace Korvu;

/// <summary>
/// The cards and Korvu that an effect reaches. <see cref="EffectTargetExtensions.IsChosenByPlayer"/> tells whether the
/// player chooses the target.
/// </summary>
public enum EffectTarget
{
    // The words in these names mean:
    // - Card: cards on the board.
    // - Hero: Korvu.
    // - Any at the beginning: one card on the board or one Korvu, chosen by the player.
    // - All at the beginning: all cards on the board and all Korvu.
    // - Player: the side of the ability's owner.
    // - Enemy: the other side.
    // - Everyone, Anyone, Card_Any and Hero_Any: both sides.
    // - SameType: other cards of the same card set.
    // - Split: each point of the effect goes to a random target.
    Card_Enemy = 1,
    Card_Player = 2,
    Card_Self = 3,
    Card_Any = 4,
    Card_Enemy_All = 5,
    Card_Player_All = 6,
    Card_Any_AdjacentOfTarget = 7,
    Card_Everyone = 8,
    Card_Player_Random = 9,
    Card_Player_Random_2 = 10,
    Card_Player_Random_Split = 11,
    Card_Enemy_Random = 12,
    Card_Enemy_Random_2 = 13,
    Card_Enemy_Random_Split = 14,
    Card_Everyone_Random = 15,
    Card_Everyone_Random_Split = 16,
    Hero_Enemy = 17,
    Hero_Player = 18,
    Hero_Any = 19,
    Hero_Everyone = 20,
    Hero_Random = 21,
    Any_Enemy = 22,
    Any_Player = 23,
    All_Enemy = 24,
    All_Player = 25,
    All_Everyone = 26,
    Anyone = 27,
    All_Enemy_Random = 28,
    All_Enemy_Random_Split = 29,
    All_Everyone_Random = 30,
    All_Everyone_Random_Split = 31,
    All_Player_Random = 32,
    All_Player_Random_Split = 33,
    Card_Player_SameType = 34,
    Card_Enemy_SameType = 35,
    Card_Player_AdjacentOfTarget = 36,
    Card_Enemy_AdjacentOfTarget = 37,
    Card_Self_AdjacentOfTarget = 38,
}
