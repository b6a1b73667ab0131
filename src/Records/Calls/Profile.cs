namespace Korvu.Records.Calls;

/// <summary>What the server knows of an account's life.</summary>
public sealed record Profile(DateTime Created, string Language);
