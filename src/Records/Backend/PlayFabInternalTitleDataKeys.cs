namespace Korvu.Records.Backend;

public static class PlayFabInternalTitleDataKeys
{
    /// <summary>The table that tells each version of the game which data on the server it uses.</summary>
    public const string Versions = "Versions";
}
