namespace Korvu.Records.Calls;

/// <summary>The answer is in UTC.</summary>
public sealed record GetServerTime : ICall<DateTime>;
