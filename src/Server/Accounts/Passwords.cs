using Korvu.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Korvu.Server.Accounts;

/// <summary>Hashes and verifies passwords.</summary>
public sealed class Passwords
{
    readonly PasswordHasher<object> hasher = new();
    readonly Lazy<string> dummyHash;

    public Passwords() => dummyHash = new(() => Hash(Secret.Create()));

    public static bool IsAcceptable(string password) => password.Length is >= 8 and <= 200;

    public string Hash(string password) => hasher.HashPassword(this, password);

    /// <summary>
    /// Checks a password. The hash is null if the account does not exist. The check then takes just as long, so that an
    /// attacker cannot find out which accounts exist.
    /// </summary>
    public bool Verify(string? hash, string password) =>
        password.Length <= 200
        && hasher.VerifyHashedPassword(this, hash ?? dummyHash.Value, password) != PasswordVerificationResult.Failed
        && hash != null;
}
