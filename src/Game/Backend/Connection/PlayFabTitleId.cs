namespace Korvu.Server.PlayFab;

/// <summary>
/// The addresses of our server. <see cref="DevTitleId"/> and <see cref="StagingTitleId"/> are currently unused.
/// </summary>
public static class PlayFabTitleId
{
    public static string DevTitleId { get; set; } = "";

    public static string StagingTitleId { get; set; } = "";

    public static string ProductionTitleId { get; set; } = "";

    public static string TitleId => ProductionTitleId;
}
