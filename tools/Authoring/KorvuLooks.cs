using Korvu.Records.Content;
using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Creates a random look for every Korvu id. Players own Korvu by id, so an existing look must never change.
/// </summary>
static class KorvuLooks
{
    const int KorvuCount = 10_000;
    const int Seed = 2_021;

    /// <summary>How often a trait of each rarity is chosen, in relation to the others.</summary>
    static readonly int[] weightsByRarity = [100, 50, 22, 8];

    /// <summary>The points that a trait of each rarity adds to a Korvu.</summary>
    static readonly int[] pointsByRarity = [0, 1, 2, 4];

    /// <summary>The points that a Korvu needs for each rarity.</summary>
    static readonly int[] requiredPointsByRarity = [0, 4, 6, 8];

    /// <summary>
    /// The look of Korvu 1. The game shows this look in the tutorial, and for Korvu whose look is not loaded yet.
    /// </summary>
    static readonly string[] firstLook = ["Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"];

    /// <summary>Writes the table and returns the ids of the Korvu whose looks have changed.</summary>
    public static string[] Write(ContentFiles files)
    {
        var file = Path.Combine(files.Folder, "tables", "KorvuLooks.tsv");
        var (oldLines, lines) = (File.ReadAllLines(file).ToHashSet(), CreateTableLines(files));
        File.WriteAllText(file, string.Join('\n', lines) + "\n");
        return [.. lines.Where(line => !oldLines.Contains(line)).Select(line => line[..line.IndexOf('\t')])];
    }

    public static List<string> CreateTableLines(ContentFiles files)
    {
        var random = new Random(Seed);
        var traitsByCategory = AttributeTraits.attributes
            .Select(category => files.CardSets.Select(row => row.Value).Where(trait => trait.category == category)
                .ToArray())
            .ToArray();
        var disciplines = Enum.GetNames<DisciplineEnum>();
        var uniqueLooks = new HashSet<string>();
        var lines = new List<string> { LooksFile.Header };

        while (uniqueLooks.Count < KorvuCount)
        {
            var traits = uniqueLooks.Count == 0
                ? firstLook.Select((name, i) => traitsByCategory[i].Single(trait => trait.name == name)).ToArray()
                : Array.ConvertAll(traitsByCategory, candidates => PickTrait(candidates, random));
            var look = string.Join('\t', traits.Select(trait => trait.name));
            if (!uniqueLooks.Add(look))
                continue;
            var points = traits.Sum(trait => pointsByRarity[(int)trait.rarity]);
            var rarity = (KorvuRarityEnum)Array.FindLastIndex(requiredPointsByRarity, minimum => points >= minimum);
            lines.Add($"{uniqueLooks.Count}\t{look}\t{rarity}\t{disciplines[random.Next(disciplines.Length)]}");
        }
        return lines;
    }

    static CardSetRow PickTrait(CardSetRow[] candidates, Random random)
    {
        var roll = random.Next(candidates.Sum(trait => weightsByRarity[(int)trait.rarity]));
        return candidates.First(trait => (roll -= weightsByRarity[(int)trait.rarity]) < 0);
    }
}
