namespace Korvu.Records.Calls;

/// <summary>
/// Lets a device sign in to the caller's account; with force, also a device that another account has.
/// </summary>
public sealed record LinkDevice(string DeviceId, bool Force) : ICall<Done>;
