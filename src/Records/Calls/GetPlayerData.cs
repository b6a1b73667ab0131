namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the caller's records with these keys. The answer contains the JSON of all records that exist.
/// </summary>
public sealed record GetPlayerData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
