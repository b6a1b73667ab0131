namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the game's settings and tables with these keys, as JSON. Without keys, asks for all of them.
/// </summary>
public sealed record GetTitleData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
