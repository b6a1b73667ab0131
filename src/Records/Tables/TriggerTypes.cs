/*
 * Names the moments that set off abilities. RuntimeAbility casts the stored triggerID straight to
 * this enum, so a triggerID of 3 becomes Combo; renumbering a value would change when existing
 * abilities fire.
 */
namespace Varnkit;

/// <summary>When an ability takes effect. Texts such as <c>TriggerDescID_Combo</c> explain each value.</summary>
public enum TriggerTypes
{
    OnPlay = 1,
    OnDeath = 2,
    Combo = 3,
    Deathblow = 4,
    Frenzy = 5,
    Spellburst = 6,
    Imbue = 7,
    Inspire = 8,
    Enrage = 9,
    OnDamaged = 10,
    OnPowercast = 11,
    OnDraw = 12,
    OnRecruit = 13,
    OnAttack = 14,
    WhileActive = 15,
    InHandEndOfTurn = 16,
    OnCardDrawn = 17,
    InDeckStartOfTurn = 18,
    OnEnemyRecruit = 19,
    OnKavomariAttacked = 20,
    OnCardAttacked = 21,
    OnEnemySpell = 22,
    CardAttackIncrease = 23,
    CardLifeIncrease = 24,
}
