/*
 * Carries the outcome of a sign-in: Successful pairs the user with an empty warning, Failure holds
 * the text to show.
 */
using Quorvell.Server;

namespace Korvu.Server;

public readonly struct SigninResult
{
    public bool Success { get; private init; }

    public LocID Warning { get; private init; }

    public IUser? User { get; private init; }

    public static SigninResult Successful(IUser _user) =>
        new() { Success = true, Warning = LocIDs.Empty_Loc_String, User = _user };

    /// <summary>
    /// User stays null here, so callers check Success first.
    /// </summary>
    public static SigninResult Failure(LocID _warning) => new() { Warning = _warning };
}
