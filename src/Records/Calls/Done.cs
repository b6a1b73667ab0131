namespace Korvu.Records.Calls;

/// <summary>The reply of a call that has nothing to tell but its success.</summary>
public sealed record Done;
