using System.Security.Cryptography;
using System.Text;

namespace Korvu.Engine.Storage;

/// <summary>
/// This player's game on this machine, told from all others by a random id. Whoever knows the id can pass for the
/// player, so it lies in the player's own folder, and tells nothing about the machine.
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
