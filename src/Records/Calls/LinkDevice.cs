namespace Korvu.Records.Calls;

/// <summary>
/// Allows a device to sign in to the caller's account. If the device belongs to another account, Force must be true.
/// </summary>
public sealed record LinkDevice(string DeviceId, bool Force) : ICall<Done>;
