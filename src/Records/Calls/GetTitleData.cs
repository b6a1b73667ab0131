namespace Korvu.Records.Calls;

/// <summary>Asks for the game's settings and tables under these keys, each a JSON text.</summary>
public sealed record GetTitleData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
