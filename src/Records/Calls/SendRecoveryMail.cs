namespace Korvu.Records.Calls;

/// <summary>
/// Sends a mail with a link for choosing a new password. The new password signs out all devices except the one with
/// this id.
/// </summary>
public sealed record SendRecoveryMail(string Email, string? DeviceId = null) : ICall<Done>;
