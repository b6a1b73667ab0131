using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>
/// Reads the appearance of all creatures. The file is separated by tabs, because it has 10,000 short rows.
/// </summary>
public static class LooksFile
{
    public const string Header = "id\tfur\teyes\tmouth\tclothes\theadwear\taccessory\trarity\tdiscipline";

    public static List<Row<Korvu_LocalData>> Read(string path, string name, Action<ContentFault> report)
    {
        var rows = new List<Row<Korvu_LocalData>>();
        void Fault(int line, string reason) => report(new ContentFault(new(name, line), reason));

        if (!File.Exists(path))
        {
            Fault(0, "The file is missing.");
            return rows;
        }

        // The rows repeat a few dozen words, so each word is only stored once.
        var words = new Dictionary<string, string>().GetAlternateLookup<ReadOnlySpan<char>>();
        Span<Range> cells = stackalloc Range[10];
        var line = 0;
        foreach (var text in File.ReadLines(path))
        {
            if (++line == 1)
            {
                if (text != Header)
                    Fault(line, $"The header has to be: {Header.Replace("\t", ", ")}.");
                continue;
            }

            var row = text.AsSpan();
            var count = row.Split(cells, '\t');
            if (count != 9 || !int.TryParse(row[cells[0]], out var id)
                || !Enum.TryParse(row[cells[7]], out GameEnums.KorvuRarityEnum rarity)
                || !Enum.TryParse(row[cells[8]], out GameEnums.DisciplineEnum discipline))
            {
                Fault(line, "A look is a number, six traits, a rarity and a discipline.");
                continue;
            }
            rows.Add(new(new(name, line), new()
            {
                id = id,
                fur = Word(row[cells[1]]),
                eyes = Word(row[cells[2]]),
                mouth = Word(row[cells[3]]),
                clothes = Word(row[cells[4]]),
                headwear = Word(row[cells[5]]),
                accessory = Word(row[cells[6]]),
                rarity = rarity,
                disciplineID = (int)discipline,
            }));
        }
        return rows;

        string Word(ReadOnlySpan<char> cell)
        {
            if (!words.TryGetValue(cell, out var word))
                words[cell] = word = cell.ToString();
            return word;
        }
    }
}
