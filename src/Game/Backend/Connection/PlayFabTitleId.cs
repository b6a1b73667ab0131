namespace Korvu.Server.PlayFab;

/// <summary>The servers that the game may play on, each by its address.</summary>
public static class PlayFabTitleId
{
    public static string DevTitleId { get; set; } = "";

    public static string StagingTitleId { get; set; } = "";

    public static string ProductionTitleId { get; set; } = "";

    public static string TitleId => ProductionTitleId;
}
