namespace Korvu.Records.Calls;

/// <summary>
/// Sends a link for choosing a new password. The answer does not reveal whether the address has an account. A new
/// password signs out all devices except the one with this id.
/// </summary>
public sealed record SendRecoveryMail(string Email, string? DeviceId = null) : ICall<Done>;
