namespace Korvu.Records.Calls;

/// <summary>Lets a device sign in to the caller's account.</summary>
/// <param name="Force">Whether the device may be taken from another account.</param>
public sealed record LinkDevice(string DeviceId, bool Force) : ICall<EmptyReply>;
