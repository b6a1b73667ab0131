namespace Korvu.Records.Calls;

/// <summary>Keeps the token under which the caller's device takes push messages.</summary>
public sealed record RegisterForPush(string DeviceToken) : ICall<Done>;
