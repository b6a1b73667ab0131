using System.Security.Cryptography;
using System.Text;

namespace Korvu.Engine.Storage;

/// <summary>
/// Identifies this installation by a random id. The id works like a password: whoever knows it can sign in as the
/// player.
/// </summary>
public sealed class Device(string? file = null)
{
    string? id;

    public string UniqueIdentifier => id ??= Read() ?? Create();

    string? Read() => file is null ? null
        : SafeFile.Read(file, bytes => Encoding.ASCII.GetString(bytes) is { Length: 32 } text ? text : null);

    string Create()
    {
        var newId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        if (file is not null)
            SafeFile.Write(file, Encoding.ASCII.GetBytes(newId));
        return newId;
    }
}
