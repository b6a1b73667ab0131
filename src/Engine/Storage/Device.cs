using System.Security.Cryptography;
using System.Text;

namespace Korvu.Engine.Storage;

/// <summary>
/// A random id for this installation. Anybody who knows the id can sign in as the player, so it is stored in the
/// player's folder. It reveals nothing about the machine.
/// </summary>
public sealed class Device(string? file = null)
{
    string? id;

    public string UniqueIdentifier => id ??= Read() ?? Create();

    string? Read() => file is null ? null
        : SafeFile.Read(file, bytes => Encoding.ASCII.GetString(bytes) is { Length: 32 } text ? text : null);

    string Create()
    {
        var created = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        if (file is not null)
            SafeFile.Write(file, Encoding.ASCII.GetBytes(created));
        return created;
    }
}
