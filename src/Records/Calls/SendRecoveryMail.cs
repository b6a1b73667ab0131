namespace Korvu.Records.Calls;

/// <summary>Sends a mail with a link for choosing a new password.</summary>
/// <param name="DeviceId">The only device that does not have to enter the new password.</param>
public sealed record SendRecoveryMail(string Email, string? DeviceId = null) : ICall<Done>;
