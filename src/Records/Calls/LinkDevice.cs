namespace Korvu.Records.Calls;

/// <param name="Force">Whether the device may be taken from another account.</param>
public sealed record LinkDevice(string DeviceId, bool Force) : ICall<EmptyReply>;
