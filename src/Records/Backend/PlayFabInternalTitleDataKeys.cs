namespace Korvu.Records.Backend;

public static class PlayFabInternalTitleDataKeys
{
    /// <summary>The key of the table that lists which server data each version of the game uses.</summary>
    public const string Versions = "Versions";
}
