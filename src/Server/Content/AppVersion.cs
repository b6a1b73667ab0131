namespace Korvu.Server.Content;

/// <summary>Says which version of the server's data a range of game versions uses.</summary>
public sealed class AppVersion
{
    public string AppVersionRange = "";
    public int CloudscriptRevision;
    public string CatalogVersion = "";
    public string TitleDataVersionKey = "";
}
