/*
 * Fixes a number for each effect, so that a new one can be added without shifting the others; 0,
 * the default of an unset field, is no effect.
 */
namespace Korvu;

/// <summary>What an ability does.</summary>
public enum AbilityEffect
{
    ChangeStats = 1,
    DrawCards = 2,
    SummonCard = 3,
    ChangePassive = 4,
    Stun = 5,
    Purify = 6,
    AddCardToHand = 7,
    Disarm = 8,
    Equip = 9,
    SwitchStats = 10,
    Overload = 11,
    Scry = 12,
    DestroyTarget = 13,
    DestroyTargetAbsorbLife = 14,
    DoDamageAsArmorAmount = 15,
    Steal = 16,
    AddCardToDeck = 17,
    DiscardCard = 18,
    DiscardAllCards = 19,
    Copy = 20,
    SwitchHand = 21,
    DrawCardsHealAmount = 22,
    StealWeapon = 23,
    PermaStun = 24,
}
