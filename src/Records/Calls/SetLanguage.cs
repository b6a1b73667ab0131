namespace Korvu.Records.Calls;

/// <summary>Sets the language of the mails that the player gets: en, de, it, es or hi.</summary>
public sealed record SetLanguage(string Language) : ICall<EmptyReply>;
