namespace Korvu.Game.UI.Labels;

/// <summary>Finds the sound in which Torvik speaks a line of the tutorial.</summary>
public static class FTUEIDFinder
{
    /// <summary>The names of all these sounds by text id.</summary>
    public static IReadOnlyDictionary<int, string> SoundNames { get; } = typeof(LocIDs).GetFields()
        .Where(static field => field.Name.StartsWith("Tut_", StringComparison.Ordinal))
        .ToDictionary(static field => (int)field.GetValue(null)!, static field => field.Name);

    /// <summary>The name of the sound, or null for a text without one.</summary>
    public static string? GetFTUEID(LocID locID) => SoundNames.GetValueOrDefault(locID);
}
