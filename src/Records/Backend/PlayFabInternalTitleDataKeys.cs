namespace Korvu.Records.Backend;

public static class PlayFabInternalTitleDataKeys
{
    /// <summary>The table of the versions of the game that may play.</summary>
    public const string Versions = "Versions";
}
