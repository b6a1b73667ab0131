namespace Korvu.Server;

/// <summary>
/// What a player enters to sign in. This is not a C# record, because its <c>ToString</c> would show the password.
/// </summary>
public readonly struct UserSigninDetails(string _username, string _password)
{
    /// <summary>The e-mail address.</summary>
    public readonly string username = _username;

    public readonly string password = _password;
}
