/*
 * Checks the content files in the default folder against the known icon names, prints each fault,
 * and returns 1 if there are any, so that scripts can react.
 */
using Korvu.Records.Content;

namespace Korvu.Game.Developer;

public static class CheckContentCommand
{
    public static int Run()
    {
        var faults = FindFaults();
        foreach (var fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "The content is sound." : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    public static List<ContentFault> FindFaults() =>
        ContentCheck.Run(ContentFiles.DefaultFolder, Icons.Names.ToHashSet());
}
