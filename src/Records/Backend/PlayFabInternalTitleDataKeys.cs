namespace Korvu.Records.Backend;

public static class PlayFabInternalTitleDataKeys
{
    /// <summary>
    /// The key of a table that lists which versions of the server's catalogue, functions and other data each version
    /// of the game uses.
    /// </summary>
    public const string Versions = "Versions";
}
