/*
 * Rolls distinct combinations of traits from a fixed seed and writes them as a table, one line per
 * id. Write compares the new lines with the old file and returns the ids that differ. The result
 * depends on the sequence of random draws and on the order of the card sets, so a change to either
 * can shift all later looks.
 */
using Korvu.Records.Content;
using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Creates a random look for every Korvu id. Players own Korvu by id, so an existing look must never change.
/// </summary>
static class KorvuLooks
{
    /// <summary>
    /// A higher count only appends lines, since the earlier ones are rolled from the same sequence.
    /// </summary>
    const int KorvuCount = 10_000;
    const int Seed = 2_021;

    static readonly int[] traitWeightsByRarity = [100, 50, 22, 8];
    static readonly int[] traitPointsByRarity = [0, 1, 2, 4];
    /// <summary>
    /// Must ascend from 0, because the last minimum that is reached decides the rarity: 5 points
    /// reach 0 and 4, which gives index 1.
    /// </summary>
    static readonly int[] minPointsByKorvuRarity = [0, 4, 6, 8];

    /// <summary>The game shows Korvu 1 in the tutorial, and in place of looks that are not loaded yet.</summary>
    static readonly string[] firstKorvuTraits = ["Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"];

    public static string[] Write(ContentFiles files)
    {
        var tablePath = Path.Combine(files.Folder, "tables", "KorvuLooks.tsv");
        var (oldLines, lines) = (File.ReadAllLines(tablePath).ToHashSet(), CreateTableLines(files));
        File.WriteAllText(tablePath, string.Join('\n', lines) + "\n");
        // Whole lines are compared, so a changed rarity or discipline counts too.
        return [.. lines.Where(line => !oldLines.Contains(line)).Select(line => line[..line.IndexOf('\t')])];
    }

    public static List<string> CreateTableLines(ContentFiles files)
    {
        var random = new Random(Seed);
        // Each trait is listed as a card set, because it has its own cards.
        var traitsByCategory = AttributeTraits.attributes
            .Select(category => files.CardSets.Select(row => row.Value).Where(trait => trait.category == category)
                .ToArray())
            .ToArray();
        var disciplineNames = Enum.GetNames<DisciplineEnum>();
        var uniqueLooks = new HashSet<string>();
        var lines = new List<string> { LooksFile.Header };

        while (uniqueLooks.Count < KorvuCount)
        {
            // The fixed traits must follow the order of the categories, and Single throws if a
            // name is absent or occurs twice in its category.
            var traits = uniqueLooks.Count == 0
                ? firstKorvuTraits.Select((name, i) => traitsByCategory[i].Single(trait => trait.name == name))
                    .ToArray()
                : Array.ConvertAll(traitsByCategory, candidates => PickTrait(candidates, random));
            var look = string.Join('\t', traits.Select(trait => trait.name));
            // A repeated look uses up random numbers but gets no id, so the ids stay without gaps.
            if (!uniqueLooks.Add(look))
                continue;
            var points = traits.Sum(trait => traitPointsByRarity[(int)trait.rarity]);
            var rarity = (KorvuRarityEnum)Array.FindLastIndex(
                minPointsByKorvuRarity, minPoints => points >= minPoints);
            var disciplineName = disciplineNames[random.Next(disciplineNames.Length)];
            lines.Add($"{uniqueLooks.Count}\t{look}\t{rarity}\t{disciplineName}");
        }
        return lines;
    }

    static CardSetRow PickTrait(CardSetRow[] candidates, Random random)
    {
        // Subtracts weights until the roll drops below 0. With weights 100 and 50, a roll of 120
        // leaves 20 and then -30, which picks the second trait. The roll is below the sum, so a
        // trait is found unless the category is empty.
        var roll = random.Next(candidates.Sum(trait => traitWeightsByRarity[(int)trait.rarity]));
        return candidates.First(trait => (roll -= traitWeightsByRarity[(int)trait.rarity]) < 0);
    }
}
