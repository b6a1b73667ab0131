using Varnkit;
using static Korvu.Records.GameEnums;
using static Korvu.Records.GameEnums.AbilityKeywords;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that an ability works: it can be triggered, it affects somebody, and its effect uses all its values.
/// </summary>
public static class AbilityCheck
{
    enum Reach { Heroes, Cards, Both }

    // Whether an effect is good or bad for its targets.
    const int Harm = -1, Depends = 0, Help = 1;

    record Effect(Reach On, int Worth, AbilityKeywords[] Needs, AbilityKeywords[] MayHave);

    static readonly Dictionary<AbilityEffect, Effect> effects = new()
    {
        [AbilityEffect.ChangeStats] = new(Reach.Both, Depends, [],
            [Attack, Life, Durability, Mana, Armor, Duration, Delay]),
        [AbilityEffect.DrawCards] = new(Reach.Heroes, Help, [Amount], [Delay]),
        [AbilityEffect.SummonCard] = new(Reach.Heroes, Help, [CardID], [Amount, Attack, Life, Duration]),
        [AbilityEffect.Equip] = new(Reach.Heroes, Help, [CardID], [Amount, Attack, Life, Duration]),
        [AbilityEffect.ChangePassive] = new(Reach.Cards, Help, [AbilityKeywords.Passive], [Duration, Delay]),
        [AbilityEffect.Stun] = new(Reach.Cards, Harm, [], [Duration]),
        [AbilityEffect.PermaStun] = new(Reach.Cards, Harm, [], []),
        [AbilityEffect.Purify] = new(Reach.Cards, Harm, [], []),
        [AbilityEffect.AddCardToHand] = new(Reach.Both, Help, [], [CardID, Amount, Delay]),
        [AbilityEffect.Disarm] = new(Reach.Heroes, Harm, [], []),
        [AbilityEffect.SwitchStats] = new(Reach.Cards, Depends, [], []),
        [AbilityEffect.Overload] = new(Reach.Heroes, Depends, [Mana], [Duration, Delay]),
        [AbilityEffect.DestroyTarget] = new(Reach.Cards, Harm, [], [Delay]),
        [AbilityEffect.DestroyTargetAbsorbLife] = new(Reach.Cards, Harm, [], []),
        [AbilityEffect.DiscardCard] = new(Reach.Heroes, Harm, [], [Amount]),
        [AbilityEffect.DiscardAllCards] = new(Reach.Heroes, Harm, [], []),
        [AbilityEffect.Copy] = new(Reach.Cards, Help, [], [Attack, Life, AbilityKeywords.Passive]),
        [AbilityEffect.StealWeapon] = new(Reach.Heroes, Harm, [], []),
    };

    /// <summary>Triggers that provide a target without a choice of the player, for example the attacker.</summary>
    static readonly HashSet<TriggerTypes> pointing =
    [
        TriggerTypes.OnAttack, TriggerTypes.OnDamaged, TriggerTypes.Deathblow,
        TriggerTypes.OnDraw, TriggerTypes.OnRecruit,
        TriggerTypes.Enrage, TriggerTypes.CardAttackIncrease, TriggerTypes.CardLifeIncrease,
    ];

    public static IEnumerable<AbilityEffect> LiveEffects => effects.Keys;

    /// <summary>
    /// Whether the effect harms its targets. Always false for <see cref="AbilityEffect.ChangeStats"/>, where it depends
    /// on the values.
    /// </summary>
    public static bool Harms(AbilityEffect effect) => effects.GetValueOrDefault(effect)?.Worth == Harm;

    /// <summary>1 if the ability helps its targets, -1 if it harms them, and 0 if that depends.</summary>
    public static int WorthOf(AbilityRow ability) =>
        ability.effect is AbilityEffect.ChangeStats or AbilityEffect.Overload
        ? Math.Sign(ability.values.Where(entry => entry.Key is not (Duration or Delay))
            .Select(entry => Math.Sign(entry.Value)).Distinct().Sum())
        : effects.GetValueOrDefault(ability.effect)?.Worth ?? Depends;

    public static bool IsLive(TriggerTypes trigger) =>
        Enum.IsDefined(trigger) && trigger is < TriggerTypes.InDeckStartOfTurn or > TriggerTypes.OnEnemySpell;

    public static IEnumerable<string> Problems(
        AbilityRow ability, IReadOnlyCollection<AbilityRow> all, Dictionary<int, CardRow> cards, bool ofPower)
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

        if (!ofPower && !IsLive(ability.trigger))
            yield return $"Nothing fires the trigger {ability.trigger}.";
        if (ofPower && ability.trigger != TriggerTypes.OnPlay)
            yield return "A power's abilities have the trigger OnPlay.";
        if (ofPower && ability.target is EffectTarget.Card_Self or EffectTarget.Card_Player_SameType
            or EffectTarget.Card_Enemy_SameType
            or EffectTarget.Card_Self_AdjacentOfTarget)
            yield return $"A power is no card, so {ability.target} reaches nobody.";

        if (!ofPower && ability.target.IsChosen() && ability.trigger != TriggerTypes.OnPlay
            && !pointing.Contains(ability.trigger)
            && !(ability.trigger == TriggerTypes.Combo
                && all.Any(other => other.trigger == TriggerTypes.OnPlay && other.target.IsChosen())))
            yield return $"Nobody chooses {ability.target} when {ability.trigger} fires, so it reaches nobody.";

        if (effect.On != Reach.Both && ReachOf(ability.target) != Reach.Both && ReachOf(ability.target) != effect.On)
            yield return $"{ability.effect} works on {effect.On.ToString().ToLowerInvariant()}, "
                + $"and {ability.target} reaches none.";

        foreach (var needed in effect.Needs.Where(needed => !ability.values.ContainsKey(needed)))
            yield return $"{ability.effect} needs a value for {needed}.";
        foreach (var unread in ability.values.Keys.Where(value => !effect.Needs.Contains(value)
            && !effect.MayHave.Contains(value)))
            yield return $"{ability.effect} doesn't read {unread}.";
        if (ability.effect == AbilityEffect.ChangeStats
            && !ability.values.Keys.Any(value => value is Attack or Life or Durability or Mana or Armor))
            yield return "ChangeStats changes no stat.";
        if (ability.effect == AbilityEffect.AddCardToHand && ReachOf(ability.target) != Reach.Cards
            && !ability.values.ContainsKey(CardID))
            yield return "AddCardToHand needs a value for CardID.";

        if (ability.values.TryGetValue(CardID, out var card) && !cards.ContainsKey(card))
            yield return $"There is no card {card}.";
        if (ability.effect == AbilityEffect.ChangePassive
            && ability.values.TryGetValue(AbilityKeywords.Passive, out var keyword)
            && (keyword < 1 || !Enum.IsDefined((CardPassivesEnum)keyword)))
            yield return $"There is no keyword {keyword}.";
    }

    static Reach ReachOf(EffectTarget target) => target switch
    {
        >= EffectTarget.Hero_Enemy and <= EffectTarget.Hero_Random => Reach.Heroes,
        >= EffectTarget.Any_Enemy and <= EffectTarget.All_Player_Random_Split => Reach.Both,
        _ => Reach.Cards,
    };
}
