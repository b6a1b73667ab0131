namespace Korvu.Records.Backend;

/// <summary>The prefixes of function names, one for each kind of server script.</summary>
public static class ServerScriptFunctions
{
    public const string Standard = "Standard-";
    public const string Entity = "Entity-";
}
