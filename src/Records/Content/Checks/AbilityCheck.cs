using Varnkit;
using static Korvu.Records.GameEnums;
using static Korvu.Records.GameEnums.AbilityKeywords;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that an ability works: something triggers it, it has targets, and its effect uses every given value.
/// </summary>
public static class AbilityCheck
{
    enum TargetKind { Heroes, Cards, Both }

    // What an effect does to its targets.
    const int Harm = -1, Depends = 0, Help = 1;

    record Effect(TargetKind Targets, int Benefit, AbilityKeywords[] RequiredValues, AbilityKeywords[] OptionalValues);

    static readonly Dictionary<AbilityEffect, Effect> effects = new()
    {
        [AbilityEffect.ChangeStats] = new(TargetKind.Both, Depends, [],
            [Attack, Life, Durability, Mana, Armor, Duration, Delay]),
        [AbilityEffect.DrawCards] = new(TargetKind.Heroes, Help, [Amount], [Delay]),
        [AbilityEffect.SummonCard] = new(TargetKind.Heroes, Help, [CardID], [Amount, Attack, Life, Duration]),
        [AbilityEffect.Equip] = new(TargetKind.Heroes, Help, [CardID], [Amount, Attack, Life, Duration]),
        [AbilityEffect.ChangePassive] = new(TargetKind.Cards, Help, [AbilityKeywords.Passive], [Duration, Delay]),
        [AbilityEffect.Stun] = new(TargetKind.Cards, Harm, [], [Duration]),
        [AbilityEffect.PermaStun] = new(TargetKind.Cards, Harm, [], []),
        [AbilityEffect.Purify] = new(TargetKind.Cards, Harm, [], []),
        [AbilityEffect.AddCardToHand] = new(TargetKind.Both, Help, [], [CardID, Amount, Delay]),
        [AbilityEffect.Disarm] = new(TargetKind.Heroes, Harm, [], []),
        [AbilityEffect.SwitchStats] = new(TargetKind.Cards, Depends, [], []),
        [AbilityEffect.Overload] = new(TargetKind.Heroes, Depends, [Mana], [Duration, Delay]),
        [AbilityEffect.DestroyTarget] = new(TargetKind.Cards, Harm, [], [Delay]),
        [AbilityEffect.DestroyTargetAbsorbLife] = new(TargetKind.Cards, Harm, [], []),
        [AbilityEffect.DiscardCard] = new(TargetKind.Heroes, Harm, [], [Amount]),
        [AbilityEffect.DiscardAllCards] = new(TargetKind.Heroes, Harm, [], []),
        [AbilityEffect.Copy] = new(TargetKind.Cards, Help, [], [Attack, Life, AbilityKeywords.Passive]),
        [AbilityEffect.StealWeapon] = new(TargetKind.Heroes, Harm, [], []),
    };

    /// <summary>
    /// Triggers that provide a target, such as the attacker, so that the player does not have to choose one.
    /// </summary>
    static readonly HashSet<TriggerTypes> targetingTriggers =
    [
        TriggerTypes.OnAttack, TriggerTypes.OnDamaged, TriggerTypes.Deathblow,
        TriggerTypes.OnDraw, TriggerTypes.OnRecruit,
        TriggerTypes.Enrage, TriggerTypes.CardAttackIncrease, TriggerTypes.CardLifeIncrease,
    ];

    public static IEnumerable<AbilityEffect> SupportedEffects => effects.Keys;

    /// <summary>Whether the effect harms its targets, whatever the ability's values are.</summary>
    public static bool AlwaysHarms(AbilityEffect effect) => effects.GetValueOrDefault(effect)?.Benefit == Harm;

    /// <summary>Returns 1 if the ability helps its targets, -1 if it harms them, and 0 if it can do both.</summary>
    public static int GetBenefit(AbilityRow ability) =>
        ability.effect is AbilityEffect.ChangeStats or AbilityEffect.Overload
        ? Math.Sign(ability.values.Where(entry => entry.Key is not (Duration or Delay))
            .Select(entry => Math.Sign(entry.Value)).Distinct().Sum())
        : effects.GetValueOrDefault(ability.effect)?.Benefit ?? Depends;

    public static bool IsSupported(TriggerTypes trigger) =>
        Enum.IsDefined(trigger) && trigger is < TriggerTypes.InDeckStartOfTurn or > TriggerTypes.OnEnemySpell;

    public static IEnumerable<string> FindProblems(
        AbilityRow ability, IReadOnlyCollection<AbilityRow> siblingAbilities, Dictionary<int, CardRow> cards,
        bool isPowerAbility)
    {
        if (!effects.TryGetValue(ability.effect, out var effect))
        {
            yield return $"No rule carries out the effect {ability.effect}.";
            yield break;
        }
        if (!Enum.IsDefined(ability.target))
        {
            yield return "An ability has no target.";
            yield break;
        }

        if (!isPowerAbility && !IsSupported(ability.trigger))
            yield return $"Nothing fires the trigger {ability.trigger}.";
        if (isPowerAbility && ability.trigger != TriggerTypes.OnPlay)
            yield return "A power's abilities have the trigger OnPlay.";
        if (isPowerAbility && ability.target is EffectTarget.Card_Self or EffectTarget.Card_Player_SameType
            or EffectTarget.Card_Enemy_SameType
            or EffectTarget.Card_Self_AdjacentOfTarget)
            yield return $"A power is no card, so {ability.target} reaches nobody.";

        if (!isPowerAbility && ability.target.IsChosen() && ability.trigger != TriggerTypes.OnPlay
            && !targetingTriggers.Contains(ability.trigger)
            && !(ability.trigger == TriggerTypes.Combo
                && siblingAbilities.Any(other => other.trigger == TriggerTypes.OnPlay && other.target.IsChosen())))
            yield return $"Nobody chooses {ability.target} when {ability.trigger} fires, so it reaches nobody.";

        if (effect.Targets != TargetKind.Both && GetTargetKind(ability.target) != TargetKind.Both
            && GetTargetKind(ability.target) != effect.Targets)
            yield return $"{ability.effect} works on {effect.Targets.ToString().ToLowerInvariant()}, "
                + $"and {ability.target} reaches none.";

        foreach (var requiredValue in effect.RequiredValues.Where(value => !ability.values.ContainsKey(value)))
            yield return $"{ability.effect} needs a value for {requiredValue}.";
        foreach (var unusedValue in ability.values.Keys.Where(value => !effect.RequiredValues.Contains(value)
            && !effect.OptionalValues.Contains(value)))
            yield return $"{ability.effect} doesn't read {unusedValue}.";
        if (ability.effect == AbilityEffect.ChangeStats
            && !ability.values.Keys.Any(value => value is Attack or Life or Durability or Mana or Armor))
            yield return "ChangeStats changes no stat.";
        if (ability.effect == AbilityEffect.AddCardToHand && GetTargetKind(ability.target) != TargetKind.Cards
            && !ability.values.ContainsKey(CardID))
            yield return "AddCardToHand needs a value for CardID.";

        if (ability.values.TryGetValue(CardID, out var cardId) && !cards.ContainsKey(cardId))
            yield return $"There is no card {cardId}.";
        if (ability.effect == AbilityEffect.ChangePassive
            && ability.values.TryGetValue(AbilityKeywords.Passive, out var keyword)
            && (keyword < 1 || !Enum.IsDefined((CardPassivesEnum)keyword)))
            yield return $"There is no keyword {keyword}.";
    }

    static TargetKind GetTargetKind(EffectTarget target) => target switch
    {
        >= EffectTarget.Hero_Enemy and <= EffectTarget.Hero_Random => TargetKind.Heroes,
        >= EffectTarget.Any_Enemy and <= EffectTarget.All_Player_Random_Split => TargetKind.Both,
        _ => TargetKind.Cards,
    };
}
