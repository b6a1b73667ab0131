/*
 * Chooses the path once per process: a non-empty KORVU_DATA comes first, then a Korvu folder in
 * the local application data.
 */
namespace Korvu.Engine.Storage;

/// <summary>The folder for the player's files.</summary>
public static class DataFolder
{
    public static string Path { get; } = Environment.GetEnvironmentVariable("KORVU_DATA") is { Length: > 0 } folder
        ? folder : System.IO.Path.Combine(LocalApplicationData, "Korvu");

    static string LocalApplicationData => Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
}
