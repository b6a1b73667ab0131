namespace Korvu.Records.Backend;

/// <summary>
/// Prefixes in the names of server functions, such as "Standard-PurchaseItem". The server treats both prefixes alike.
/// </summary>
public static class ServerScriptFunctions
{
    public const string Standard = "Standard-";
    public const string Entity = "Entity-";
}
