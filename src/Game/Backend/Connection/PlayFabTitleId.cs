namespace Korvu.Server.PlayFab;

/// <summary>
/// Title ids are server addresses: for development, for tests and for players. The game only uses the one for players.
/// </summary>
public static class PlayFabTitleId
{
    public static string DevTitleId { get; set; } = "";

    public static string StagingTitleId { get; set; } = "";

    public static string ProductionTitleId { get; set; } = "";

    public static string TitleId => ProductionTitleId;
}
