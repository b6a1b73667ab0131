namespace Korvu.Records.Calls;

/// <summary>The server refuses this call unless developer functions are enabled.</summary>
public sealed record GrantCurrency(string Currency, int Amount) : ICall<EmptyReply>;
