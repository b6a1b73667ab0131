namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the caller's records with these keys, as JSON. The answer omits records that do not exist.
/// </summary>
public sealed record GetPlayerData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
