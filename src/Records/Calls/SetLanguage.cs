namespace Korvu.Records.Calls;

/// <summary>Sets the language in which the caller receives mails: en, de, it, es or hi.</summary>
public sealed record SetLanguage(string Language) : ICall<Done>;
