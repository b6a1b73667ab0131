namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the caller's records with these keys, as JSON. Keys without a record are missing from the answer.
/// </summary>
public sealed record GetPlayerData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
