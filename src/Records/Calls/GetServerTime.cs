namespace Korvu.Records.Calls;

/// <summary>Asks for the server's time in UTC.</summary>
public sealed record GetServerTime : ICall<DateTime>;
