namespace Korvu.Records.Calls;

/// <summary>Asks for data that is the same for all players, such as tables.</summary>
/// <param name="Keys">An empty list asks for the data of all keys.</param>
public sealed record GetTitleData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
