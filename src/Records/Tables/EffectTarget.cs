namespace Korvu;

/// <summary>
/// The cards and Korvu that an effect reaches. "Player" is the side of the ability's owner, "Enemy" is the other side,
/// and a "Hero" is a Korvu.
/// </summary>
public enum EffectTarget
{
    // The player chooses one fighter.
    Card_Enemy = 1,
    Card_Player = 2,

    // The card that has the ability.
    Card_Self = 3,

    // The player chooses one fighter from either side.
    Card_Any = 4,

    Card_Enemy_All = 5,
    Card_Player_All = 6,

    // The player chooses one fighter, and the effect reaches only its neighbours.
    Card_Any_AdjacentOfTarget = 7,

    // All fighters on both sides.
    Card_Everyone = 8,

    // One or two random fighters. With "Split", each point of the effect goes to a random fighter.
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

    // The player chooses one of the two Korvu.
    Hero_Any = 19,

    // Both Korvu.
    Hero_Everyone = 20,

    Hero_Random = 21,

    // The player chooses one fighter or the Korvu.
    Any_Enemy = 22,
    Any_Player = 23,

    // All fighters and the Korvu.
    All_Enemy = 24,
    All_Player = 25,

    // All fighters and both Korvu.
    All_Everyone = 26,

    // The player chooses one fighter or one Korvu from either side.
    Anyone = 27,

    // One random fighter or Korvu. With "Split", each point of the effect goes to a random one.
    All_Enemy_Random = 28,
    All_Enemy_Random_Split = 29,
    All_Everyone_Random = 30,
    All_Everyone_Random_Split = 31,
    All_Player_Random = 32,
    All_Player_Random_Split = 33,

    // All fighters from the same card set as the card that has the ability, except this card itself.
    Card_Player_SameType = 34,
    Card_Enemy_SameType = 35,

    // The player chooses one fighter, and the effect reaches only its neighbours.
    Card_Player_AdjacentOfTarget = 36,
    Card_Enemy_AdjacentOfTarget = 37,

    // The neighbours of the card that has the ability.
    Card_Self_AdjacentOfTarget = 38,
}
