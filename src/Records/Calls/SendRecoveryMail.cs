namespace Korvu.Records.Calls;

/// <summary>Sends a link for choosing a new password. Nobody learns whether the address has an account.</summary>
public sealed record SendRecoveryMail(string Email) : ICall<Done>;
