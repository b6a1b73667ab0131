namespace Korvu.Records.Calls;

/// <summary>When the account was created, and the player's language.</summary>
public sealed record Profile(DateTime Created, string Language);
