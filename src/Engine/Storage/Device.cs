using System.Security.Cryptography;
using System.Text;

namespace Korvu.Engine.Storage;

/// <summary>Whoever knows the identifier of a device can sign in as its player.</summary>
public sealed class Device(string? file = null)
{
    string? id;

    public string UniqueIdentifier => id ??= ReadId() ?? CreateId();

    string? ReadId() => file is null ? null
        : SafeFile.Read(file, bytes => Encoding.ASCII.GetString(bytes) is { Length: 32 } text ? text : null);

    string CreateId()
    {
        var newId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        if (file is not null)
            SafeFile.Write(file, Encoding.ASCII.GetBytes(newId));
        return newId;
    }
}
