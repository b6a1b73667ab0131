namespace Korvu.Records.Calls;

/// <summary>Sets the caller's display name. No two players can have the same name.</summary>
public sealed record SetDisplayName(string DisplayName) : ICall<Account>;
