namespace Korvu.Server;

/// <summary>What the player typed to sign in. No record, since those write all that they hold into logs.</summary>
public readonly struct UserSigninDetails(string _username, string _password)
{
    /// <summary>The e-mail address.</summary>
    public readonly string username = _username;

    public readonly string password = _password;
}
