using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>Checks card sets, creatures and powers, so that every creature can take part in a match.</summary>
static class KorvuCheck
{
    const int CardSets = 94;
    const int Looks = 10000;

    public static void Run(CheckedContent content)
    {
        Sets(content);
        Powers(content);
        LooksAreSound(content);
        DecksCanBeFilled(content);
    }

    static void Sets(CheckedContent content)
    {
        var sets = content.Files.CardSets;
        content.Exactly("tables/CardSets.json", sets, set => set.id, Enumerable.Range(0, CardSets), "card set");
        content.Unique(sets, set => set.name, "name");
        foreach (var (at, set) in sets)
        {
            content.Check(at, (set.kind == CardSetSimpleEnum.Discipline) == Enum.IsDefined((DisciplineEnum)set.id),
                "The sets 88 to 93, and no others, are disciplines.");
            if (set.kind == CardSetSimpleEnum.Trait)
            {
                content.Check(at, set.id != 0, "Set 0 stands for no set, so it is no trait.");
                content.Check(at, AttributeTraits.attributes.Contains(set.category),
                    $"There is no category \"{set.category}\".");
            }
            content.Check(at, set.name.Length > 0, "It has no name.");
            // Only the beginnings have to match: players read "Samurai Armour" for "SamuraiArmor", and "Cross-Eyed" for
            // "Crossed".
            var words = content.TextById.GetValueOrDefault($"CardSetNameID_{set.id}")?.Texts[0] ?? "";
            content.Check(at, set.name.StartsWith(words.Split(' ', '-')[0]),
                $"\"{set.name}\" is called \"{words}\" by CardSetNameID_{set.id}.");
            content.Check(at, set.style.Length > 0
                || set.kind is not (CardSetSimpleEnum.Trait or CardSetSimpleEnum.Discipline),
                "Its style is missing: one sentence on how its cards play.");
        }

        var fighters = content.Files.Cards.Where(row => row.Value.type == CardTypesEnum.Fighter)
            .Select(row => row.Value.set).ToHashSet();
        foreach (var (at, set) in sets.Where(row => row.Value.kind == CardSetSimpleEnum.Discipline))
            content.Check(at, fighters.Contains(set.name), "It has no fighter to stand on the picture of a deck.");
    }

    static void Powers(CheckedContent content)
    {
        var powers = content.Files.Powers;
        content.Exactly("tables/Powers.json", powers, power => power.id, Enum.GetValues<KorvPower>(), "power");
        var grantedBy = new Dictionary<string, KorvPower>();
        foreach (var (at, power) in powers)
        {
            content.IconExists(at, power.icon);
            content.Check(at, power.cost is >= 0 and <= 10, "The cost runs from 0 to 10.");
            content.Check(at, power.abilities.Count > 0, "It does nothing.");
            content.TextExists(at, $"PowerNameID_{(int)power.id}");
            foreach (var ability in power.abilities)
                foreach (var problem in AbilityCheck.Problems(ability, power.abilities,
                    content.CardById, ofPower: true))
                    content.Fault(at, problem);
            foreach (var trait in power.grantedBy)
            {
                content.Check(at, content.SetByName.TryGetValue(trait, out var set)
                    && set.kind == CardSetSimpleEnum.Trait,
                    $"There is no trait \"{trait}\".");
                content.Check(at, grantedBy.TryAdd(trait, power.id), $"\"{trait}\" grants {grantedBy[trait]} already.");
            }
        }
    }

    static void LooksAreSound(CheckedContent content)
    {
        var looks = content.Files.KorvuLooks;
        content.Exactly("tables/KorvuLooks.tsv", looks, look => look.id, Enumerable.Range(1, Looks), "creature");
        content.Unique(looks, look => string.Join(", ", look.GetTraitNames()), "look");

        // In stored records, power 0 means that none was chosen. So each creature needs a different one.
        var granting = content.Files.Powers.Where(row => row.Value.id != 0)
            .SelectMany(row => row.Value.grantedBy).ToHashSet();
        foreach (var (at, look) in looks)
        {
            content.TraitsExist(at, look);
            if (!look.GetTraitNames().Any(granting.Contains))
                content.Fault(at, "No trait grants it a power.");
        }
    }

    /// <summary>
    /// With any discipline, each creature must have enough cards for a deck. The cards that a new player owns must be
    /// enough, too, because nobody can play without a full deck.
    /// </summary>
    static void DecksCanBeFilled(CheckedContent content)
    {
        var copies = Copies(card => true);
        var starters = Copies(card => card.starter);
        foreach (var (at, set) in content.Files.CardSets.Where(row => row.Value.kind == CardSetSimpleEnum.Discipline))
        {
            Check(copies, "cards");
            Check(starters, "starting cards");

            void Check(Dictionary<string, int> copiesOf, string what)
            {
                var lacking = content.Files.KorvuLooks
                    .Select(row => (row.At, Copies: row.Value.GetTraitNames().Append(set.name).Distinct()
                        .Sum(copiesOf.GetValueOrDefault)))
                    .Where(look => look.Copies < content.DeckSize)
                    .ToList();
                if (lacking.Count == 0)
                    return;
                var worst = lacking.MinBy(look => look.Copies);
                content.Fault(at, $"{lacking.Count} creatures can't fill a deck with {set.name} {what}; "
                    + $"{worst.At} gets {worst.Copies} of {content.DeckSize}.");
            }
        }

        Dictionary<string, int> Copies(Func<CardRow, bool> counts) => content.Files.Cards
            .Select(row => row.Value)
            .Where(counts)
            .GroupBy(card => card.set)
            .ToDictionary(cards => cards.Key, cards => cards.Sum(card => card.maxCopies));
    }
}
