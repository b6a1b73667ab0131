namespace Korvu.Records.Calls;

/// <param name="Keys">An empty list asks for the data of all keys.</param>
public sealed record GetTitleData(IReadOnlyList<string> Keys) : ICall<Dictionary<string, string>>;
