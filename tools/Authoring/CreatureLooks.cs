using Korvu.Records.Content;
using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Rolls the look of every creature id. Players keep their creatures by id, so the looks of old ids must never change:
/// new traits need new ids.
/// </summary>
static class CreatureLooks
{
    const int Creatures = 10_000;
    const int Seed = 2_021;

    /// <summary>How often a trait is rolled, by its rarity.</summary>
    static readonly int[] weights = [100, 50, 22, 8];

    /// <summary>
    /// How many points a trait is worth, by its rarity, and from how many points on a creature is rare, epic and
    /// legendary.
    /// </summary>
    static readonly int[] worths = [0, 1, 2, 4];
    static readonly int[] worthOfRarity = [0, 4, 6, 8];

    /// <summary>
    /// The look of creature 1. The game shows it in the tutorial, and wherever it does not know a look yet.
    /// </summary>
    static readonly string[] firstLook = ["Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"];

    /// <summary>Writes the table.</summary>
    /// <returns>The creatures whose looks have changed.</returns>
    public static string[] Write(ContentFiles files)
    {
        var file = Path.Combine(files.Folder, "tables", "KorvuLooks.tsv");
        var (before, looks) = (File.ReadAllLines(file).ToHashSet(), Roll(files));
        File.WriteAllText(file, string.Join('\n', looks) + "\n");
        return [.. looks.Where(look => !before.Contains(look)).Select(look => look[..look.IndexOf('\t')])];
    }

    public static List<string> Roll(ContentFiles files)
    {
        var random = new Random(Seed);
        var categories = AttributeTraits.attributes
            .Select(category => files.CardSets.Select(row => row.Value).Where(set => set.category == category)
                .ToArray())
            .ToArray();
        var disciplines = Enum.GetNames<DisciplineEnum>();
        var known = new HashSet<string>();
        var lines = new List<string> { LooksFile.Header };

        while (known.Count < Creatures)
        {
            var traits = known.Count == 0
                ? firstLook.Select((name, category) => categories[category].Single(set => set.name == name)).ToArray()
                : Array.ConvertAll(categories, sets => Pick(sets, random));
            var look = string.Join('\t', traits.Select(trait => trait.name));
            if (!known.Add(look))
                continue;
            var worth = traits.Sum(trait => worths[(int)trait.rarity]);
            var rarity = (KorvuRarityEnum)Array.FindLastIndex(worthOfRarity, least => worth >= least);
            lines.Add($"{known.Count}\t{look}\t{rarity}\t{disciplines[random.Next(disciplines.Length)]}");
        }
        return lines;
    }

    static CardSetRow Pick(CardSetRow[] sets, Random random)
    {
        var roll = random.Next(sets.Sum(set => weights[(int)set.rarity]));
        return sets.First(set => (roll -= weights[(int)set.rarity]) < 0);
    }
}
