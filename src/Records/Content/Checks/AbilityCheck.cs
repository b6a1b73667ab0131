/*
 * Judges the abilities of cards and powers against a table that gives each supported effect its
 * kind of target, its benefit and the values it reads. FindProblems looks up the effect, then
 * compares trigger, target and values with that entry and yields a message for each mismatch.
 * CardsCheck runs it for each ability of a card, and also asks this class which effects and
 * triggers are supported. Several answers depend on the numeric order of the enums, so reordering
 * these changes the results.
 */
using Varnkit;
using static Korvu.Records.GameEnums;
using static Korvu.Records.GameEnums.AbilityKeywords;

namespace Korvu.Records.Content.Checks;

/// <summary>Finds abilities that cannot work, for example because nothing triggers them.</summary>
public static class AbilityCheck
{
    /// <summary>
    /// Both means that heroes and cards can be reached, so it fits an effect of any kind.
    /// </summary>
    internal enum TargetKind { Heroes, Cards, Both }

    /// <summary>
    /// GetTargetBenefit returns these numbers, so they must stay equal to the results of Math.Sign.
    /// For ChangeStats and Overload it takes the signs of the values instead: Attack 2 with Life 3
    /// gives 1, and Attack 2 with Life -1 gives 0.
    /// </summary>
    const int Harmful = -1, HelpfulOrHarmful = 0, Helpful = 1;

    record EffectDefinition(
        TargetKind Targets, int Benefit, AbilityKeywords[] RequiredValues, AbilityKeywords[] OptionalValues);

    /// <summary>
    /// An effect without an entry is reported as one that no rule carries out. A new entry also
    /// enters SupportedEffects, so CardsCheck then expects cards to use it.
    /// </summary>
    static readonly Dictionary<AbilityEffect, EffectDefinition> definitions = new()
    {
        [AbilityEffect.ChangeStats] = new(TargetKind.Both, HelpfulOrHarmful, [],
            [Attack, Life, Durability, Mana, Armor, Duration, Delay]),
        [AbilityEffect.DrawCards] = new(TargetKind.Heroes, Helpful, [Amount], [Delay]),
        [AbilityEffect.SummonCard] = new(TargetKind.Heroes, Helpful, [CardID], [Amount, Attack, Life, Duration]),
        [AbilityEffect.Equip] = new(TargetKind.Heroes, Helpful, [CardID], [Amount, Attack, Life, Duration]),
        [AbilityEffect.ChangePassive] = new(TargetKind.Cards, Helpful, [AbilityKeywords.Passive], [Duration, Delay]),
        [AbilityEffect.Stun] = new(TargetKind.Cards, Harmful, [], [Duration]),
        [AbilityEffect.PermaStun] = new(TargetKind.Cards, Harmful, [], []),
        [AbilityEffect.Purify] = new(TargetKind.Cards, Harmful, [], []),
        [AbilityEffect.AddCardToHand] = new(TargetKind.Both, Helpful, [], [CardID, Amount, Delay]),
        [AbilityEffect.Disarm] = new(TargetKind.Heroes, Harmful, [], []),
        [AbilityEffect.SwitchStats] = new(TargetKind.Cards, HelpfulOrHarmful, [], []),
        [AbilityEffect.Overload] = new(TargetKind.Heroes, HelpfulOrHarmful, [Mana], [Duration, Delay]),
        [AbilityEffect.DestroyTarget] = new(TargetKind.Cards, Harmful, [], [Delay]),
        [AbilityEffect.DestroyTargetAbsorbLife] = new(TargetKind.Cards, Harmful, [], []),
        [AbilityEffect.DiscardCard] = new(TargetKind.Heroes, Harmful, [], [Amount]),
        [AbilityEffect.DiscardAllCards] = new(TargetKind.Heroes, Harmful, [], []),
        [AbilityEffect.Copy] = new(TargetKind.Cards, Helpful, [], [Attack, Life, AbilityKeywords.Passive]),
        [AbilityEffect.StealWeapon] = new(TargetKind.Heroes, Harmful, [], []),
    };

    /// <summary>
    /// When one of these fires, the event itself supplies a target, so an ability may refer to a
    /// chosen target although no player is asked.
    /// </summary>
    static readonly HashSet<TriggerTypes> triggersThatProvideTarget =
    [
        TriggerTypes.OnAttack, TriggerTypes.OnDamaged, TriggerTypes.Deathblow,
        TriggerTypes.OnDraw, TriggerTypes.OnRecruit,
        TriggerTypes.Enrage, TriggerTypes.CardAttackIncrease, TriggerTypes.CardLifeIncrease,
    ];

    public static IEnumerable<AbilityEffect> SupportedEffects => definitions.Keys;

    /// <summary>
    /// An effect without an entry gives null here and therefore false. ChangeStats gives false even
    /// with negative values, because only its entry is read; GetTargetBenefit looks at the values.
    /// </summary>
    public static bool AlwaysHarms(AbilityEffect effect) => definitions.GetValueOrDefault(effect)?.Benefit == Harmful;

    /// <summary>Returns 1 if the ability helps its targets, -1 if it harms them, and 0 if it can do both.</summary>
    public static int GetTargetBenefit(AbilityRow ability) =>
        ability.effect is AbilityEffect.ChangeStats or AbilityEffect.Overload
        ? Math.Sign(ability.values.Where(entry => entry.Key is not (Duration or Delay))
            .Select(entry => Math.Sign(entry.Value)).Distinct().Sum())
        : definitions.GetValueOrDefault(ability.effect)?.Benefit ?? HelpfulOrHarmful;

    /// <summary>
    /// Rejects undefined numbers and the whole run from InDeckStartOfTurn to OnEnemySpell, both
    /// included. A trigger inserted between these two in the enum would be rejected as well.
    /// </summary>
    public static bool IsSupported(TriggerTypes trigger) =>
        Enum.IsDefined(trigger) && trigger is < TriggerTypes.InDeckStartOfTurn or > TriggerTypes.OnEnemySpell;

    /// <summary>
    /// Problems are found lazily, while the caller enumerates. The siblings may include the ability
    /// itself, since they only serve to find an OnPlay ability that lends its target to a Combo.
    /// </summary>
    public static IEnumerable<string> FindProblems(
        AbilityRow ability, IReadOnlyCollection<AbilityRow> siblingAbilities, Dictionary<int, CardRow> cards,
        bool isPowerAbility)
    {
        // All later checks of targets and values need the definition, so an unknown effect ends
        // the search.
        if (!definitions.TryGetValue(ability.effect, out var definition))
        {
            yield return $"No rule carries out the effect {ability.effect}.";
            yield break;
        }
        // GetTargetKind would count an undefined target as Cards, so the search stops before that
        // can cause misleading messages.
        if (!Enum.IsDefined(ability.target))
        {
            yield return "An ability has no target.";
            yield break;
        }

        // Abilities of powers are left to the next check, which allows them OnPlay alone.
        if (!isPowerAbility && !IsSupported(ability.trigger))
            yield return $"Nothing fires the trigger {ability.trigger}.";
        if (isPowerAbility && ability.trigger != TriggerTypes.OnPlay)
            yield return "A power's abilities have the trigger OnPlay.";
        if (isPowerAbility && ability.target is EffectTarget.Card_Self or EffectTarget.Card_Player_SameType
            or EffectTarget.Card_Enemy_SameType
            or EffectTarget.Card_Self_AdjacentOfTarget)
            yield return $"A power is no card, so {ability.target} reaches nobody.";

        // The player chooses targets only for OnPlay abilities. Other triggers must provide the target, but a Combo
        // ability can also use the target of an OnPlay ability of the same card.
        if (!isPowerAbility && ability.target.NeedsChosenTarget() && ability.trigger != TriggerTypes.OnPlay
            && !triggersThatProvideTarget.Contains(ability.trigger)
            && !(ability.trigger == TriggerTypes.Combo
                && siblingAbilities.Any(other => other.trigger == TriggerTypes.OnPlay
                    && other.target.NeedsChosenTarget())))
            yield return $"Nobody chooses {ability.target} when {ability.trigger} fires, so it reaches nobody.";

        // Reports only a clash between Heroes and Cards. DrawCards, for example, needs heroes: a
        // target of kind Cards is reported, and one of kind Both passes.
        if (definition.Targets != TargetKind.Both && GetTargetKind(ability.target) != TargetKind.Both
            && GetTargetKind(ability.target) != definition.Targets)
            yield return $"{ability.effect} works on {definition.Targets.ToString().ToLowerInvariant()}, "
                + $"and {ability.target} reaches none.";

        // Only the key must be present; a value of 0 counts as given.
        foreach (var requiredValue in definition.RequiredValues.Where(key => !ability.values.ContainsKey(key)))
            yield return $"{ability.effect} needs a value for {requiredValue}.";
        // Stun with an Amount is reported here, because its entry lists only Duration.
        foreach (var unusedValue in ability.values.Keys.Where(key => !definition.RequiredValues.Contains(key)
            && !definition.OptionalValues.Contains(key)))
            yield return $"{ability.effect} doesn't read {unusedValue}.";
        // The table can't demand one of several values, so ChangeStats has no required ones. With
        // nothing but a Duration it would pass the two loops above.
        if (ability.effect == AbilityEffect.ChangeStats
            && !ability.values.Keys.Any(key => key is Attack or Life or Durability or Mana or Armor))
            yield return "ChangeStats changes no stat.";
        // CardID is optional in the table because it may be left out when the target is of kind
        // Cards. Targets of kind Heroes or Both need it.
        if (ability.effect == AbilityEffect.AddCardToHand && GetTargetKind(ability.target) != TargetKind.Cards
            && !ability.values.ContainsKey(CardID))
            yield return "AddCardToHand needs a value for CardID.";

        if (ability.values.TryGetValue(CardID, out var cardId) && !cards.ContainsKey(cardId))
            yield return $"There is no card {cardId}.";
        // The keyword is stored as a plain number, so nothing else ensures that it belongs to the
        // enum. Numbers below 1 are refused even if the enum defines them.
        if (ability.effect == AbilityEffect.ChangePassive
            && ability.values.TryGetValue(AbilityKeywords.Passive, out var keyword)
            && (keyword < 1 || !Enum.IsDefined((CardPassivesEnum)keyword)))
            yield return $"There is no keyword {keyword}.";
    }

    /// <summary>
    /// Compares by numeric order, so a new target belongs inside the right range. Whatever lies
    /// outside both ranges counts as Cards.
    /// </summary>
    internal static TargetKind GetTargetKind(EffectTarget target) => target switch
    {
        >= EffectTarget.Hero_Enemy and <= EffectTarget.Hero_Random => TargetKind.Heroes,
        >= EffectTarget.Any_Enemy and <= EffectTarget.All_Player_Random_Split => TargetKind.Both,
        _ => TargetKind.Cards,
    };
}
