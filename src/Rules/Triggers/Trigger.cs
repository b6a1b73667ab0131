namespace Varnkit;

/// <summary>
/// The condition for an ability to fire. Each ability needs its own instance, because some triggers fire only once.
/// </summary>
public abstract class Trigger
{
    /// <summary>Returns null for types that the rules never fire.</summary>
    public static Trigger? GetTrigger(TriggerTypes trigger) => trigger switch
    {
        TriggerTypes.OnPlay => new OnCardEnteredZoneTrigger { zoneId = (int)GameZonesEnum.Board },
        TriggerTypes.OnDeath => new OnDeathTrigger(),
        TriggerTypes.Combo => new OnComboTrigger(),
        TriggerTypes.Deathblow => new OnKillTrigger(),
        TriggerTypes.Frenzy => new OnFrenzy(),
        TriggerTypes.Spellburst => new OnSpellBurst(),
        TriggerTypes.Imbue => new OnImbue(),
        TriggerTypes.Inspire => new OnInspire(),
        TriggerTypes.Enrage => new OnCardStatReachedValueTrigger { statId = (int)CardStatsEnum.Life, value = 1 },
        TriggerTypes.OnDamaged => new OnAttacked(),
        TriggerTypes.OnPowercast => new OnKorvuPowerActivated(),
        TriggerTypes.OnDraw => new OnDrawCard(),
        TriggerTypes.OnRecruit => new OnRecruit(),
        TriggerTypes.OnAttack => new OnAttack(),
        TriggerTypes.WhileActive => new OnWhileActive(),
        TriggerTypes.InHandEndOfTurn => new InHandEndOfTurn(),
        TriggerTypes.OnCardDrawn => new OnThisCardDrawn(),
        TriggerTypes.CardAttackIncrease => new OnCardStatIncreasedTrigger { statId = (int)CardStatsEnum.Attack },
        TriggerTypes.CardLifeIncrease => new OnCardStatIncreasedTrigger { statId = (int)CardStatsEnum.Life },
        _ => null,
    };
}
