namespace Korvu.Server.Content;

/// <summary>The versions of the server's data that some versions of the game use.</summary>
public sealed class AppVersion
{
    public string AppVersionRange = "";
    public int CloudscriptRevision;
    public string CatalogVersion = "";
    public string TitleDataVersionKey = "";
}
