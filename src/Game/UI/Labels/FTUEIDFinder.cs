namespace Korvu.Game.UI.Labels;

/// <summary>Finds the sound in which a tutorial text is spoken.</summary>
public static class FTUEIDFinder
{
    public static IReadOnlyDictionary<int, string> SoundNameByTextId { get; } = typeof(LocIDs).GetFields()
        .Where(static field => field.Name.StartsWith("Tut_", StringComparison.Ordinal))
        .ToDictionary(static field => (int)field.GetValue(null)!, static field => field.Name);

    public static string? GetFTUEID(LocID locID) => SoundNameByTextId.GetValueOrDefault(locID);
}
