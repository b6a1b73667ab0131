using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>Card sets, creature looks and powers: every creature that can be drawn can also fight.</summary>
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
        content.Exactly("CardSets", sets, set => set.id, Enumerable.Range(0, CardSets), "card set");
        content.Unique("CardSets", sets, set => set.name, "name");
        foreach (var (line, set) in sets)
        {
            content.FaultUnless((set.kind == CardSetSimpleEnum.Discipline) == Enum.IsDefined((DisciplineEnum)set.id), "CardSets", line,
                "The sets 88 to 93, and no others, are disciplines.");
            if (set.kind == CardSetSimpleEnum.Trait)
            {
                content.FaultUnless(set.id != 0, "CardSets", line, "Set 0 stands for no set, so it is no trait.");
                content.FaultUnless(AttributeTraits.attributes.Contains(set.category), "CardSets", line, $"There is no category \"{set.category}\".");
            }
            content.FaultUnless(set.name.Length > 0, "CardSets", line, "It has no name.");
            content.FaultUnless(set.style.Length > 0 || set.kind is not (CardSetSimpleEnum.Trait or CardSetSimpleEnum.Discipline), "CardSets", line,
                "Its style is missing: one sentence on how its cards play.");
        }

        var fighters = content.Files.Cards.Where(row => row.Value.type == CardTypesEnum.Fighter).Select(row => row.Value.set).ToHashSet();
        foreach (var (line, set) in sets.Where(row => row.Value.kind == CardSetSimpleEnum.Discipline))
            content.FaultUnless(fighters.Contains(set.name), "CardSets", line, "It has no fighter to stand on the picture of a deck.");
    }

    static void Powers(CheckedContent content)
    {
        var powers = content.Files.Powers;
        content.Exactly("Powers", powers, power => power.id, Enum.GetValues<KorvPower>(), "power");
        var grantedBy = new Dictionary<string, KorvPower>();
        foreach (var (line, power) in powers)
        {
            content.IconExists("Powers", line, power.icon);
            content.FaultUnless(power.cost is >= 0 and <= 10, "Powers", line, "The cost runs from 0 to 10.");
            content.FaultUnless(power.abilities.Count > 0, "Powers", line, "It does nothing.");
            content.TextExists("Powers", line, $"PowerNameID_{(int)power.id}");
            foreach (var problem in power.abilities.SelectMany(ability => AbilityCheck.Problems(ability, power.abilities, content.CardById, ofPower: true)))
                content.Fault("Powers", line, problem);
            foreach (var trait in power.grantedBy)
            {
                content.FaultUnless(content.SetByName.TryGetValue(trait, out var set) && set.kind == CardSetSimpleEnum.Trait,
                    "Powers", line, $"There is no trait \"{trait}\".");
                content.FaultUnless(grantedBy.TryAdd(trait, power.id), "Powers", line, $"\"{trait}\" grants {grantedBy[trait]} already.");
            }
        }
    }

    static void LooksAreSound(CheckedContent content)
    {
        var looks = content.Files.KorvuLooks;
        void Fault(int line, string reason) => content.Report("tables/KorvuLooks.tsv", line, reason);

        var byId = new Dictionary<int, int>(Looks);
        var byLook = new Dictionary<(string, string, string, string, string, string), int>(Looks);
        // A stored power of 0 means that none was chosen, so the power of that number can't be the only one.
        var granting = content.Files.Powers.Where(row => row.Value.id != 0).SelectMany(row => row.Value.grantedBy).ToHashSet();
        var traits = AttributeTraits.attributes.ToDictionary(category => category, category => content.Files.CardSets
            .Where(row => row.Value.kind == CardSetSimpleEnum.Trait && row.Value.category == category)
            .Select(row => row.Value.name)
            .ToHashSet());

        foreach (var (line, look) in looks)
        {
            if (look.id is < 1 or > Looks)
                Fault(line, $"The ids run from 1 to {Looks}.");
            if (!byId.TryAdd(look.id, line))
                Fault(line, $"Line {byId[look.id]} has the same id.");
            var values = (look.fur, look.eyes, look.mouth, look.clothes, look.headwear, look.accessory);
            if (!byLook.TryAdd(values, line))
                Fault(line, $"Line {byLook[values]} has the same look.");
            foreach (var (category, names) in traits)
                if (!names.Contains(look.GetUniqueTraitName(category)))
                    Fault(line, $"There is no {category} \"{look.GetUniqueTraitName(category)}\".");
            if (!Traits(look).Any(granting.Contains))
                Fault(line, "No trait grants it a power.");
        }
        if (byId.Count != Looks)
            Fault(0, $"There are {byId.Count} creatures in place of {Looks}.");
    }

    /// <summary>
    /// Whatever discipline a creature takes, its seven sets hold enough cards for a deck, and those that a new player owns
    /// are enough too: without a full deck nobody can play a match.
    /// </summary>
    static void DecksCanBeFilled(CheckedContent content)
    {
        var copies = Copies(card => true);
        var starters = Copies(card => card.starter);
        foreach (var (name, set) in content.SetByName.Where(entry => entry.Value.kind == CardSetSimpleEnum.Discipline))
        {
            Check(copies, "cards");
            Check(starters, "starting cards");

            void Check(Dictionary<string, int> amounts, string what)
            {
                var lacking = content.Files.KorvuLooks
                    .Select(row => (row.Line, Amount: amounts.GetValueOrDefault(name) + Traits(row.Value).Distinct().Sum(trait => amounts.GetValueOrDefault(trait))))
                    .Where(look => look.Amount < content.DeckSize)
                    .ToList();
                if (lacking.Count == 0)
                    return;
                var worst = lacking.MinBy(look => look.Amount);
                content.Fault("CardSets", content.Files.CardSets.Find(row => row.Value == set).Line,
                    $"{lacking.Count} creatures can't fill a deck with {name} {what}; KorvuLooks.tsv:{worst.Line} gets {worst.Amount} of {content.DeckSize}.");
            }
        }

        Dictionary<string, int> Copies(Func<CardRow, bool> counts) => content.Files.Cards
            .Select(row => row.Value)
            .Where(counts)
            .GroupBy(card => card.set)
            .ToDictionary(cards => cards.Key, cards => cards.Sum(card => card.maxCopies));
    }

    static IEnumerable<string> Traits(Korvu_LocalData look) => [look.fur, look.eyes, look.mouth, look.clothes, look.headwear, look.accessory];
}
