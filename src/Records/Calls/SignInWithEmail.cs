/*
 * Exchanges an e-mail address and password for a PlayerSession with a ticket.
 */
namespace Korvu.Records.Calls;

public sealed record SignInWithEmail(string Email, string Password) : ICall<PlayerSession>;
