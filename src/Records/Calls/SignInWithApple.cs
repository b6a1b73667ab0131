/*
 * Exchanges an Apple identity token for a PlayerSession with a ticket.
 */
namespace Korvu.Records.Calls;

public sealed record SignInWithApple(string IdentityToken) : ICall<PlayerSession>;
