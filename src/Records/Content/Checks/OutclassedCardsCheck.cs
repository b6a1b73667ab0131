using static Korvu.Records.GameEnums;
using static Korvu.Records.GameEnums.AbilityKeywords;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that every card is worth playing: there must be no other card for the same deck that is at least as good in
/// everything.
/// </summary>
static class OutclassedCardsCheck
{
    public static void Run(CheckedContent content)
    {
        var cards = content.Files.Cards.FindAll(row =>
            content.SetByName.GetValueOrDefault(row.Value.set) is { kind: not CardSetSimpleEnum.Hidden });
        for (var i = 0; i < cards.Count; i++)
            for (var j = 0; j < cards.Count; j++)
                if (i != j
                    && FitInSameDeck(content.SetByName[cards[i].Value.set], content.SetByName[cards[j].Value.set])
                    && IsAtLeastAsGood(cards[j].Value, cards[i].Value)
                    && (i > j || !IsAtLeastAsGood(cards[i].Value, cards[j].Value)))
                    content.ReportFault(cards[i].FileLine,
                        $"\"{cards[j].Value.name}\" does all that \"{cards[i].Value.name}\" does, for no more, "
                        + "in the same deck.");
    }

    /// <summary>
    /// A creature has one trait of each category and one discipline, so two sets of the same kind exclude each other.
    /// </summary>
    static bool FitInSameDeck(CardSetRow first, CardSetRow second) =>
        first == second || first.kind != second.kind || first.category != second.category;

    static bool IsAtLeastAsGood(CardRow card, CardRow other) =>
        card.type == other.type && card.cost <= other.cost && card.rarity <= other.rarity
        && card.attack >= other.attack && card.life >= other.life && !other.keywords.Except(card.keywords).Any()
        && other.abilities.Where(ability => GetOwnerBenefit(ability) >= 0)
            .All(ability => card.abilities.Exists(own => IsAbilityAsGood(own, ability)))
        && card.abilities.Where(ability => GetOwnerBenefit(ability) <= 0)
            .All(ability => other.abilities.Exists(theirs => IsAbilityAsGood(ability, theirs)));

    static bool IsAbilityAsGood(AbilityRow ability, AbilityRow other) =>
        (ability.trigger, ability.target, ability.effect) == (other.trigger, other.target, other.effect)
        && ability.values.Keys.ToHashSet().SetEquals(other.values.Keys)
        && ability.values.All(entry =>
            entry.Key is AbilityKeywords.Passive or CardID or Duration or Delay || GetOwnerBenefit(ability) == 0
            ? entry.Value == other.values[entry.Key]
            : Math.Sign(entry.Value) == Math.Sign(other.values[entry.Key])
                && Math.Abs(entry.Value).CompareTo(Math.Abs(other.values[entry.Key])) * GetOwnerBenefit(ability) >= 0);

    /// <summary>
    /// Returns 1 if the ability helps the owner of the card, -1 if it harms him, and 0 if that depends.
    /// </summary>
    static int GetOwnerBenefit(AbilityRow ability)
    {
        if (ability.effect is AbilityEffect.Copy || ability.effect is AbilityEffect.AddCardToHand
            && !ability.values.ContainsKey(CardID))
            return 1;
        var target = ability.target.ToString();
        var side = target.Contains("Enemy") ? -1 : target.Contains("Player") || target.Contains("Self") ? 1 : 0;
        var help = AbilityCheck.GetBenefit(ability);
        // A player who can choose any target chooses a good one.
        return side == 0 && ability.target.IsChosen() ? Math.Abs(help) : side * help;
    }
}
