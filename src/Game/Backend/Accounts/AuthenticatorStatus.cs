/*
 * Tracks a sign-in; LoggedOut is zero, so new authenticators start there.
 */
namespace Korvu.Server;

public enum AuthenticatorStatus { LoggedOut = 0, LoggingIn = 1, LoggedIn = 2 }
