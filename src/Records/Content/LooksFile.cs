/*
 * Turns the lines of the looks file into rows with their line numbers. Read goes through the file
 * once, reports a bad line through the callback and continues with the next, so the result holds
 * only the lines that could be read. It cuts lines into spans and creates a string only for trait
 * names that it hasn't met before.
 */
using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>Reads the appearance of all Korvu from a tab-separated file.</summary>
public static class LooksFile
{
    /// <summary>
    /// Cells are read by position, so a change to the columns here also needs new indexes and a new
    /// columnCount in Read.
    /// </summary>
    public const string Header = "id\tfur\teyes\tmouth\tclothes\theadwear\taccessory\trarity\tdiscipline";

    public static List<RowWithLineNumber<Korvu_LocalData>> Read(string path, string name, Action<ContentFault> report)
    {
        var rows = new List<RowWithLineNumber<Korvu_LocalData>>();
        void ReportFault(int lineNumber, string reason) =>
            report(new ContentFault(new FileLine(name, lineNumber), reason));

        if (!File.Exists(path))
        {
            ReportFault(0, "The file is missing.");
            return rows;
        }

        // Rows with the same trait share one string to save memory.
        var sharedTraitNames = new Dictionary<string, string>().GetAlternateLookup<ReadOnlySpan<char>>();
        const int columnCount = 9;
        // The extra range reveals rows with too many cells.
        Span<Range> cellRanges = stackalloc Range[columnCount + 1];
        var lineNumber = 0;
        foreach (var line in File.ReadLines(path))
        {
            // The first line is never read as a look, even if its header is wrong, and the rows
            // after it are still read.
            if (++lineNumber == 1)
            {
                if (line != Header)
                    ReportFault(lineNumber, $"The header has to be: {Header.Replace("\t", ", ")}.");
                continue;
            }

            var span = line.AsSpan();
            var cellCount = span.Split(cellRanges, '\t');
            // Split fills ten ranges at most, so a line of 12 cells gives 10, which is not 9. The
            // count has to be tested first, because a short line leaves the later ranges without
            // cells of its own.
            if (cellCount != columnCount || !int.TryParse(span[cellRanges[0]], out var id)
                || !Enum.TryParse(span[cellRanges[7]], out GameEnums.KorvuRarityEnum rarity)
                || !Enum.TryParse(span[cellRanges[8]], out GameEnums.DisciplineEnum discipline))
            {
                ReportFault(lineNumber, "A look is a number, six traits, a rarity and a discipline.");
                continue;
            }
            rows.Add(new(new FileLine(name, lineNumber), new Korvu_LocalData
            {
                id = id,
                fur = ShareTraitName(span[cellRanges[1]]),
                eyes = ShareTraitName(span[cellRanges[2]]),
                mouth = ShareTraitName(span[cellRanges[3]]),
                clothes = ShareTraitName(span[cellRanges[4]]),
                headwear = ShareTraitName(span[cellRanges[5]]),
                accessory = ShareTraitName(span[cellRanges[6]]),
                rarity = rarity,
                disciplineID = (int)discipline,
            }));
        }
        return rows;

        string ShareTraitName(ReadOnlySpan<char> cell)
        {
            // The lookup compares the span itself, so a name that is already known costs no new
            // string.
            if (!sharedTraitNames.TryGetValue(cell, out var traitName))
                sharedTraitNames[cell] = traitName = cell.ToString();
            return traitName;
        }
    }
}
