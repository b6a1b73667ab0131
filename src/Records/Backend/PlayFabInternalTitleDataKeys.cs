namespace Korvu.Records.Backend;

public static class PlayFabInternalTitleDataKeys
{
    /// <summary>The table of the app versions that may play.</summary>
    public const string Versions = "Versions";
}
