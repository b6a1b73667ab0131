namespace Korvu.Engine.Storage;

/// <summary>
/// The folder for the user's files, such as preferences, screenshots and the data of the local server.
/// </summary>
public static class DataFolder
{
    public static string Path { get; } = Environment.GetEnvironmentVariable("KORVU_DATA") is { Length: > 0 } folder
        ? folder : System.IO.Path.Combine(Home, "Korvu");

    static string Home => Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
}
