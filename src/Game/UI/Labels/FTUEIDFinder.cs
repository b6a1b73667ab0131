namespace Korvu.Game.UI.Labels;

/// <summary>Finds the voice recording for a line of the tutorial. A recording has the same name as its text.</summary>
public static class FTUEIDFinder
{
    /// <summary>The names of all recordings by text id.</summary>
    public static IReadOnlyDictionary<int, string> Voices { get; } = typeof(LocIDs).GetFields()
        .Where(static field => field.Name.StartsWith("Tut_", StringComparison.Ordinal))
        .ToDictionary(static field => (int)field.GetValue(null)!, static field => field.Name);

    /// <summary>Null for a text without a recording.</summary>
    public static string? GetFTUEID(LocID locID) => Voices.GetValueOrDefault(locID);
}
