namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the game's settings and tables under these keys, or under all where none is named, each a JSON text.
/// </summary>
public sealed record GetTitleData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
