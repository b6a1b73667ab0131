namespace Korvu.Records.Calls;

/// <summary>
/// Allows a device to sign in to the caller's account. If it belongs to another account, force is required.
/// </summary>
public sealed record LinkDevice(string DeviceId, bool Force) : ICall<Done>;
