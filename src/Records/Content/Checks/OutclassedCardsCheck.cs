using static Korvu.Records.GameEnums;
using static Korvu.Records.GameEnums.AbilityKeywords;

namespace Korvu.Records.Content.Checks;

/// <summary>Reports cards that are never better than another card in the same deck.</summary>
static class OutclassedCardsCheck
{
    public static void Run(ContentUnderCheck content)
    {
        var cards = content.Files.Cards.FindAll(row =>
            content.CardSetByName.GetValueOrDefault(row.Value.set) is { kind: not CardSetSimpleEnum.Hidden });
        for (var i = 0; i < cards.Count; i++)
            for (var j = 0; j < cards.Count; j++)
            {
                var (card, rival) = (cards[i], cards[j]);
                if (i != j
                    && FitInSameDeck(content.CardSetByName[card.Value.set], content.CardSetByName[rival.Value.set])
                    && IsAtLeastAsGood(rival.Value, card.Value)
                    && (i > j || !IsAtLeastAsGood(card.Value, rival.Value)))
                    content.ReportFault(card.FileLine,
                        $"\"{rival.Value.name}\" does all that \"{card.Value.name}\" does, for no more, "
                        + "in the same deck.");
            }
    }

    // A deck has the cards of one discipline and of several traits: one from each category (Fur, Eyes and so on).
    static bool FitInSameDeck(CardSetRow first, CardSetRow second) =>
        first == second || first.kind != second.kind
        || (first.kind == CardSetSimpleEnum.Trait && first.category != second.category);

    static bool IsAtLeastAsGood(CardRow card, CardRow other) =>
        card.type == other.type && card.cost <= other.cost && card.rarity <= other.rarity
        && card.attack >= other.attack && card.life >= other.life && !other.keywords.Except(card.keywords).Any()
        && other.abilities.Where(ability => GetOwnerBenefit(ability) >= 0)
            .All(otherAbility => card.abilities.Exists(ability => IsAbilityAtLeastAsGood(ability, otherAbility)))
        && card.abilities.Where(ability => GetOwnerBenefit(ability) <= 0)
            .All(ability => other.abilities.Exists(otherAbility => IsAbilityAtLeastAsGood(ability, otherAbility)));

    static bool IsAbilityAtLeastAsGood(AbilityRow ability, AbilityRow other) =>
        (ability.trigger, ability.target, ability.effect) == (other.trigger, other.target, other.effect)
        && ability.values.Keys.ToHashSet().SetEquals(other.values.Keys)
        && ability.values.All(entry =>
            entry.Key is AbilityKeywords.Passive or CardID or Duration or Delay || GetOwnerBenefit(ability) == 0
            ? entry.Value == other.values[entry.Key]
            : Math.Sign(entry.Value) == Math.Sign(other.values[entry.Key])
                && Math.Abs(entry.Value).CompareTo(Math.Abs(other.values[entry.Key])) * GetOwnerBenefit(ability) >= 0);

    /// <summary>1 if the ability helps the card's owner, -1 if it harms the owner, 0 if it can do both.</summary>
    static int GetOwnerBenefit(AbilityRow ability)
    {
        if (ability.effect is AbilityEffect.Copy || ability.effect is AbilityEffect.AddCardToHand
            && !ability.values.ContainsKey(CardID))
            return 1;
        var target = ability.target.ToString();
        var targetSide = target.Contains("Enemy") ? -1 : target.Contains("Player") || target.Contains("Self") ? 1 : 0;
        var targetBenefit = AbilityCheck.GetTargetBenefit(ability);
        // A player who can choose a target on either side chooses the better side.
        return targetSide == 0 && ability.target.NeedsChosenTarget() ? Math.Abs(targetBenefit)
            : targetSide * targetBenefit;
    }
}
