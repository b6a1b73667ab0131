using Korvu.Records.Content.Checks;

namespace Korvu.Records.Content;

/// <summary>Finds everything that is wrong with the content at once, so that nobody mends it fault by fault.</summary>
public static class ContentCheck
{
    static readonly Action<CheckedContent>[] checks =
    [
        KindsCheck.Run, CardsCheck.Run, RivalsCheck.Run, KorvuCheck.Run, OpponentsCheck.Run, QuestsCheck.Run,
        EconomyCheck.Run, TextsCheck.Run,
    ];

    /// <param name="folder">The content.</param>
    /// <param name="icons">The names of all icons; without them icons are not looked up.</param>
    public static List<ContentFault> Run(string folder, IReadOnlySet<string>? icons = null)
    {
        var files = new ContentFiles(folder);
        var faults = new List<ContentFault>(files.Faults);
        var content = new CheckedContent(files, icons, faults.Add);
        foreach (var check in checks)
            check(content);
        return [.. faults.OrderBy(fault => fault.At.File, StringComparer.Ordinal).ThenBy(fault => fault.At.Line)];
    }
}
