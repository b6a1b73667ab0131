namespace Korvu.Records.Calls;

/// <summary>
/// Asks for data that is the same for all players, such as tables. An empty list of keys asks for all of it.
/// </summary>
public sealed record GetTitleData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
