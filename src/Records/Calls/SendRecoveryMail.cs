namespace Korvu.Records.Calls;

/// <summary>Sends a mail with a link for choosing a new password.</summary>
/// <param name="DeviceId">The device that requests the mail. All others must sign in with the new password.</param>
public sealed record SendRecoveryMail(string Email, string? DeviceId = null) : ICall<EmptyReply>;
