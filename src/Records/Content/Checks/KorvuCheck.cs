/*
 * Checks the card sets, the powers, the looks of the creatures and whether each creature can fill
 * a deck. Set names tie these together: cards belong to a set, powers are granted by traits and
 * looks are made of traits, and each trait is a set. Run goes through the four checks in turn, and
 * they share nothing but the content they read and report to. The last one joins cards, sets and
 * looks to count the cards open to each creature.
 */
using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

static class KorvuCheck
{
    /// <summary>
    /// A count and not the highest id: the sets are numbered from 0 to 93, whereas the looks below
    /// start at 1 and end at 10000.
    /// </summary>
    const int CardSetCount = 94;
    const int LookCount = 10000;

    public static void Run(ContentUnderCheck content)
    {
        CheckCardSets(content);
        CheckPowers(content);
        CheckLooks(content);
        CheckDecksCanBeFilled(content);
    }

    static void CheckCardSets(ContentUnderCheck content)
    {
        var sets = content.Files.CardSets;
        content.CheckRowsMatchKeys("tables/CardSets.json", sets, set => set.id,
            Enumerable.Range(0, CardSetCount), "card set");
        content.CheckUniqueKeys(sets, set => set.name, "name");
        foreach (var (line, set) in sets)
        {
            // Comparing the two answers catches both mistakes: a discipline with an id outside the
            // enum, and an id of the enum on a set of another kind.
            content.Require(line,
                (set.kind == CardSetSimpleEnum.Discipline) == Enum.IsDefined((DisciplineEnum)set.id),
                "The sets 88 to 93, and no others, are disciplines.");
            if (set.kind == CardSetSimpleEnum.Trait)
            {
                content.Require(line, set.id != 0, "Set 0 stands for no set, so it is no trait.");
                content.Require(line, AttributeTraits.attributes.Contains(set.category),
                    $"There is no category \"{set.category}\".");
            }
            content.Require(line, set.name.Length > 0, "It has no name.");
            // The first translation is the English one. The name is cut at a space or a hyphen, so
            // "Tiger-Stripe" would match "Tiger" as well.
            var englishName = content.TextsById.GetValueOrDefault($"CardSetNameID_{set.id}")?.Translations[0] ?? "";
            // Only the first word must match. For example, players read "Tiger Stripe" for the set "Tiger".
            var firstWord = englishName.Split(' ', '-')[0];
            content.Require(line, set.name.StartsWith(firstWord),
                $"\"{set.name}\" is called \"{englishName}\" by CardSetNameID_{set.id}.");
            // Only traits and disciplines need a style; sets of other kinds pass without one.
            content.Require(line, set.style.Length > 0
                || set.kind is not (CardSetSimpleEnum.Trait or CardSetSimpleEnum.Discipline),
                "Its style is missing: one sentence on how its cards play.");
        }

        // Collects the names of the sets that have at least one fighter, so that each discipline
        // below needs a single lookup.
        var setsWithFighter = content.Files.Cards.Where(row => row.Value.type == CardTypesEnum.Fighter)
            .Select(row => row.Value.set).ToHashSet();
        foreach (var (line, set) in sets.Where(row => row.Value.kind == CardSetSimpleEnum.Discipline))
            content.Require(line, setsWithFighter.Contains(set.name),
                "It has no fighter to stand on the picture of a deck.");
    }

    static void CheckPowers(ContentUnderCheck content)
    {
        var powers = content.Files.Powers;
        content.CheckRowsMatchKeys("tables/Powers.json", powers, power => power.id,
            Enum.GetValues<KorvPower>(), "power");
        // Remembers which power claimed a trait first, over all rows, since a trait may grant only
        // one.
        var powerByTrait = new Dictionary<string, KorvPower>();
        foreach (var (line, power) in powers)
        {
            content.CheckIconExists(line, power.icon);
            content.Require(line, power.cost is >= 0 and <= 10, "The cost runs from 0 to 10.");
            content.Require(line, power.abilities.Count > 0, "It does nothing.");
            content.CheckTextExists(line, $"PowerNameID_{(int)power.id}");
            // Each ability is passed along with all abilities of its power, and every problem
            // found becomes a fault of its own.
            foreach (var ability in power.abilities)
                foreach (var problem in AbilityCheck.FindProblems(ability, power.abilities,
                    content.CardsById, isPowerAbility: true))
                    content.ReportFault(line, problem);
            foreach (var trait in power.grantedBy)
            {
                content.Require(line, content.CardSetByName.TryGetValue(trait, out var set)
                    && set.kind == CardSetSimpleEnum.Trait,
                    $"There is no trait \"{trait}\".");
                // The message is built even when nothing is wrong, and it reads the trait's entry.
                // This works because arguments are evaluated from left to right: after TryAdd the
                // entry exists in either case. Building the message earlier would throw for a new
                // trait.
                content.Require(line, powerByTrait.TryAdd(trait, power.id),
                    $"\"{trait}\" grants {powerByTrait[trait]} already.");
            }
        }
    }

    static void CheckLooks(ContentUnderCheck content)
    {
        var looks = content.Files.KorvuLooks;
        content.CheckRowsMatchKeys("tables/KorvuLooks.tsv", looks, look => look.id,
            Enumerable.Range(1, LookCount), "creature");
        // The joined trait names serve as the key, so two creatures count as alike when they have
        // the same names in the same order.
        content.CheckUniqueKeys(looks, look => string.Join(", ", look.GetTraitNames()), "look");

        // Every Korvu needs a trait that grants a power other than 0, because 0 means "no power" in stored records.
        var traitsWithPower = content.Files.Powers.Where(row => row.Value.id != 0)
            .SelectMany(row => row.Value.grantedBy).ToHashSet();
        foreach (var (line, look) in looks)
        {
            content.CheckTraitsExist(line, look);
            if (!look.GetTraitNames().Any(traitsWithPower.Contains))
                content.ReportFault(line, "No trait grants it a power.");
        }
    }

    /// <summary>
    /// Every Korvu must be able to fill a deck of each discipline. The starting cards alone must be enough, because a
    /// new player has no others.
    /// </summary>
    static void CheckDecksCanBeFilled(ContentUnderCheck content)
    {
        // The same test runs on two tallies, one of all cards and one of the starting cards, so a
        // shortage that only new players would meet is reported separately.
        var maxCardsBySet = SumMaxCopiesBySet(card => true);
        var maxStarterCardsBySet = SumMaxCopiesBySet(card => card.starter);
        foreach (var (line, set) in content.Files.CardSets.Where(row => row.Value.kind == CardSetSimpleEnum.Discipline))
        {
            ReportIncompleteDecks(maxCardsBySet, "cards");
            ReportIncompleteDecks(maxStarterCardsBySet, "starting cards");

            void ReportIncompleteDecks(Dictionary<string, int> cardCountBySet, string cardKind)
            {
                // A creature draws on its traits and the discipline, each counted once; a set
                // without cards adds 0. If those sets allow 12, 8 and 6 copies and the deck size
                // were 30, the sum of 26 would be too low.
                var incompleteDecks = content.Files.KorvuLooks
                    .Select(row => (row.FileLine, CardCount: row.Value.GetTraitNames().Append(set.name).Distinct()
                        .Sum(cardCountBySet.GetValueOrDefault)))
                    .Where(deck => deck.CardCount < content.DeckSize)
                    .ToList();
                // This has to come before MinBy, which throws on an empty list of tuples.
                if (incompleteDecks.Count == 0)
                    return;
                // Thousands of creatures can fail for the same reason, so one fault gives their
                // number and the worst case as an example.
                var smallestDeck = incompleteDecks.MinBy(deck => deck.CardCount);
                content.ReportFault(line,
                    $"{incompleteDecks.Count} creatures can't fill a deck with {set.name} {cardKind}; "
                    + $"{smallestDeck.FileLine} gets {smallestDeck.CardCount} of {content.DeckSize}.");
            }
        }

        // Adds up copies, not different cards: three cards with maxCopies of 2, 2 and 1 make 5.
        // Sets without a counted card get no entry, so readers must allow for a missing key.
        Dictionary<string, int> SumMaxCopiesBySet(Func<CardRow, bool> isCounted) => content.Files.Cards
            .Select(row => row.Value)
            .Where(isCounted)
            .GroupBy(card => card.set)
            .ToDictionary(cards => cards.Key, cards => cards.Sum(card => card.maxCopies));
    }
}
