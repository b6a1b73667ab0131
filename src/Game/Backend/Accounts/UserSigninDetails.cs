namespace Korvu.Server;

// This must not become a record, because ToString of a record would show the password.
public readonly struct UserSigninDetails(string _username, string _password)
{
    /// <summary>The e-mail address.</summary>
    public readonly string username = _username;

    public readonly string password = _password;
}
