/*
 * Hashes and checks passwords with the hasher of ASP.NET Core Identity. It salts each hash, so two
 * hashes of one password differ and only Verify can compare them.
 */
using Korvu.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Korvu.Server.Accounts;

public sealed class Passwords
{
    readonly PasswordHasher<object> hasher = new();
    /// <summary>
    /// Created at the first check without a stored hash, then reused.
    /// </summary>
    readonly Lazy<string> dummyHash;

    public Passwords() => dummyHash = new(() => Hash(Secret.Create()));

    public static bool IsAcceptable(string password) => password.Length is >= 8 and <= 200;

    public string Hash(string password) => hasher.HashPassword(this, password);

    public bool Verify(string? hash, string password) =>
        password.Length <= 200
        // A shorter check for missing accounts would show attackers which accounts exist.
        && hasher.VerifyHashedPassword(this, hash ?? dummyHash.Value, password) != PasswordVerificationResult.Failed
        && hash != null;
}
