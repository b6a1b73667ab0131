using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>Reads the appearance of all creatures from a file with tabs between the values.</summary>
public static class LooksFile
{
    public const string Header = "id\tfur\teyes\tmouth\tclothes\theadwear\taccessory\trarity\tdiscipline";

    public static List<Row<Korvu_LocalData>> Read(string path, string name, Action<ContentFault> report)
    {
        var rows = new List<Row<Korvu_LocalData>>();
        void ReportFault(int lineNumber, string reason) => report(new ContentFault(new(name, lineNumber), reason));

        if (!File.Exists(path))
        {
            ReportFault(0, "The file is missing.");
            return rows;
        }

        // The same few traits occur in all rows, so each name is only stored once.
        var traitNames = new Dictionary<string, string>().GetAlternateLookup<ReadOnlySpan<char>>();
        Span<Range> cells = stackalloc Range[10];
        var lineNumber = 0;
        foreach (var line in File.ReadLines(path))
        {
            if (++lineNumber == 1)
            {
                if (line != Header)
                    ReportFault(lineNumber, $"The header has to be: {Header.Replace("\t", ", ")}.");
                continue;
            }

            var span = line.AsSpan();
            var cellCount = span.Split(cells, '\t');
            if (cellCount != 9 || !int.TryParse(span[cells[0]], out var id)
                || !Enum.TryParse(span[cells[7]], out GameEnums.KorvuRarityEnum rarity)
                || !Enum.TryParse(span[cells[8]], out GameEnums.DisciplineEnum discipline))
            {
                ReportFault(lineNumber, "A look is a number, six traits, a rarity and a discipline.");
                continue;
            }
            rows.Add(new(new(name, lineNumber), new()
            {
                id = id,
                fur = GetTraitName(span[cells[1]]),
                eyes = GetTraitName(span[cells[2]]),
                mouth = GetTraitName(span[cells[3]]),
                clothes = GetTraitName(span[cells[4]]),
                headwear = GetTraitName(span[cells[5]]),
                accessory = GetTraitName(span[cells[6]]),
                rarity = rarity,
                disciplineID = (int)discipline,
            }));
        }
        return rows;

        string GetTraitName(ReadOnlySpan<char> cell)
        {
            if (!traitNames.TryGetValue(cell, out var traitName))
                traitNames[cell] = traitName = cell.ToString();
            return traitName;
        }
    }
}
