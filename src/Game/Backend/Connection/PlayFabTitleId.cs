namespace Korvu.Server.PlayFab;

/// <summary>The addresses of the servers for development, for tests and for players.</summary>
public static class PlayFabTitleId
{
    public static string DevTitleId { get; set; } = "";

    public static string StagingTitleId { get; set; } = "";

    public static string ProductionTitleId { get; set; } = "";

    public static string TitleId => ProductionTitleId;
}
