/*
 * Loads a content folder, runs the checks over it and returns their faults in file order. The
 * checks share one ContentUnderCheck, which adds to the list that already holds the faults from
 * reading.
 */
using Korvu.Records.Content.Checks;

namespace Korvu.Records.Content;

public static class ContentCheck
{
    static readonly Action<ContentUnderCheck>[] checks =
    [
        SmallTablesCheck.Run, CardsCheck.Run, OutclassedCardsCheck.Run, KorvuCheck.Run,
        OpponentsCheck.Run, QuestsCheck.Run,
        EconomyCheck.Run, TextsCheck.Run,
    ];

    /// <param name="iconNames">If null, every icon name is accepted.</param>
    public static List<ContentFault> Run(string folder, IReadOnlySet<string>? iconNames = null)
    {
        var files = new ContentFiles(folder);
        var faults = new List<ContentFault>(files.Faults);
        var content = new ContentUnderCheck(files, iconNames, faults.Add);
        foreach (var check in checks)
            check(content);
        return [.. faults.OrderBy(fault => fault.FileLine.FileName, StringComparer.Ordinal)
            .ThenBy(fault => fault.FileLine.LineNumber)];
    }
}
