namespace Korvu.Records.Calls;

/// <summary>Sets the language in which the server writes to the caller: en, de, it, es or hi.</summary>
public sealed record SetLanguage(string Language) : ICall<Done>;
