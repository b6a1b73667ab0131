namespace Korvu.Game.UI.Labels;

/// <summary>Finds the voice that speaks a line of the tutorial: it is called like the text.</summary>
public static class FTUEIDFinder
{
    /// <summary>The name of each voice, by the id of its text.</summary>
    public static IReadOnlyDictionary<int, string> Voices { get; } = typeof(LocIDs).GetFields()
        .Where(static field => field.Name.StartsWith("Tut_", StringComparison.Ordinal))
        .ToDictionary(static field => (int)field.GetValue(null)!, static field => field.Name);

    /// <summary>Null for a text that nobody speaks.</summary>
    public static string? GetFTUEID(LocID locID) => Voices.GetValueOrDefault(locID);
}
