namespace Korvu.Records.Calls;

/// <summary>Asks for the server's time in UTC. All timers depend on it.</summary>
public sealed record GetServerTime : ICall<DateTime>;
