namespace Korvu.Engine.Storage;

/// <summary>Where the game keeps its files for this user: preferences, captures, the local server's records.</summary>
public static class DataFolder
{
    public static string Path { get; } = Environment.GetEnvironmentVariable("KORVU_DATA") is { Length: > 0 } chosen
        ? chosen
        : System.IO.Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify), "Korvu");
}
