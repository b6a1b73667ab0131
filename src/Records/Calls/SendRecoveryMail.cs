namespace Korvu.Records.Calls;

/// <summary>Sends a mail with a link for choosing a new password.</summary>
/// <param name="DeviceId">Once the password has changed, only this device can sign in without it.</param>
public sealed record SendRecoveryMail(string Email, string? DeviceId = null) : ICall<Done>;
