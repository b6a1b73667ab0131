namespace Korvu.Records.Calls;

/// <summary>Names the caller; a name belongs to one player only.</summary>
public sealed record SetDisplayName(string DisplayName) : ICall<Account>;
