namespace Korvu.Records.Backend;

/// <summary>Prefixes that say which kind of server script a function name belongs to.</summary>
public static class ServerScriptFunctions
{
    public const string Standard = "Standard-";
    public const string Entity = "Entity-";
}
