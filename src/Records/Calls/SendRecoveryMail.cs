namespace Korvu.Records.Calls;

/// <summary>
/// Sends a link for choosing a new password. Nobody learns whether the address has an account. With a new password all
/// other devices are signed out; the one that is named here stays linked.
/// </summary>
public sealed record SendRecoveryMail(string Email, string? DeviceId = null) : ICall<Done>;
