namespace Korvu.Server;

/// <summary>
/// The input for a sign-in. This is not a record, because records can be logged with all their values.
/// </summary>
public readonly struct UserSigninDetails(string _username, string _password)
{
    /// <summary>The e-mail address.</summary>
    public readonly string username = _username;

    public readonly string password = _password;
}
