namespace Korvu.Records.Calls;

/// <summary>Stores the token with which the caller's device receives push messages.</summary>
public sealed record RegisterForPush(string DeviceToken) : ICall<Done>;
