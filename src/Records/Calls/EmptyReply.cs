namespace Korvu.Records.Calls;

/// <summary>The answer to a successful call that has no result.</summary>
public sealed record EmptyReply;
