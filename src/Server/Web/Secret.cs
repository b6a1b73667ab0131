using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Korvu.Server.Web;

/// <summary>Creates secrets that cannot be guessed. The server stores only their hashes.</summary>
public static class Secret
{
    public static string Create() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
