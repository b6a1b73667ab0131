namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the caller's stored records under these keys, each a JSON text; missing ones are left out.
/// </summary>
public sealed record GetPlayerData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
