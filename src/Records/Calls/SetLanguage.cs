namespace Korvu.Records.Calls;

/// <summary>Sets the language of mails to the player: en, de, it, es or hi.</summary>
public sealed record SetLanguage(string Language) : ICall<EmptyReply>;
