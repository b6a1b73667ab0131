using System.Security.Cryptography;
using System.Text;

namespace Korvu.Engine.Storage;

/// <summary>A device's identifier works like a password: whoever knows it can sign in as its player.</summary>
public sealed class DeviceIdentity(string? idFilePath = null)
{
    string? id;

    public string UniqueIdentifier => id ??= ReadId() ?? CreateId();

    string? ReadId() => idFilePath is null ? null
        : SafeFile.Read(idFilePath, bytes => Encoding.ASCII.GetString(bytes) is { Length: 32 } text ? text : null);

    string CreateId()
    {
        var newId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        if (idFilePath is not null)
            SafeFile.Write(idFilePath, Encoding.ASCII.GetBytes(newId));
        return newId;
    }
}
