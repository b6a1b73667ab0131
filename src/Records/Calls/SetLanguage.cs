namespace Korvu.Records.Calls;

/// <summary>Sets the language of the server's mails to the caller: en, de, it, es or hi.</summary>
public sealed record SetLanguage(string Language) : ICall<Done>;
