/*
 * Run prints each fault that ContentCheck finds in the default content folder and returns 0 for
 * none or 1 for some, which suits a process exit code. Faults gives the same list without
 * printing.
 */
using Korvu.Records.Content;
using Newtonsoft.Json;

namespace Korvu.Game;

/// <summary>`check-content` tells designers what is wrong with the content.</summary>
public static class CheckContent
{
    public static int Run()
    {
        var faults = Faults();
        foreach (var fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "The content is sound." : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    public static List<ContentFault> Faults() => ContentCheck.Run(ContentFiles.DefaultFolder, IconNames());

    static HashSet<string> IconNames()
    {
        var names = new HashSet<string>();
        using var reader = new JsonTextReader(File.OpenText(Path.Combine(AppContext.BaseDirectory, "art", "icons", "game-icons.json")));
        // Depth 2 keeps only the names directly under "icons": in {"icons":{"sword":{"x":1}}},
        // "sword" is taken and "x", at depth 3, is not.
        while (reader.Read())
            if (reader.TokenType == JsonToken.PropertyName && reader.Path.StartsWith("icons.") && reader.Depth == 2)
                names.Add((string)reader.Value!);
        return names;
    }
}
