namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's records. The reply contains the JSON of each record that exists, by key.</summary>
public sealed record GetPlayerData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
