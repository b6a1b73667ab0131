namespace Korvu.Records.Calls;

/// <summary>Asks for the time (UTC) that all timers of the server run by.</summary>
public sealed record GetServerTime : ICall<DateTime>;
