namespace Korvu.Records.Calls;

/// <summary>The call fails if another player has the same name.</summary>
public sealed record SetDisplayName(string DisplayName) : ICall<Account>;
