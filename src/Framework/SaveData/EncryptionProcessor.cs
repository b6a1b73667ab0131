/*
 * Wraps the streams of saved data in AES encryption. The key and the IV are hashes of two pass
 * phrases, which start from environment variables and can be replaced through the properties.
 * LoadData and SaveData both go through CreateCryptoStream and differ only in direction and
 * transform. The caller must end each stream with CloseStream.
 */
using System.Security.Cryptography;
using System.Text;

namespace Quorvell.SaveData;

/// <summary>Currently unused.</summary>
public sealed class EncryptionProcessor : DataProcessorBase
{
    string? primaryKey = System.Environment.GetEnvironmentVariable("KORVU_SAVE_KEY");
    string? secondaryKey = System.Environment.GetEnvironmentVariable("KORVU_SAVE_KEY_2");

    /// <summary>
    /// Reads as an empty string while no phrase is set, but opening a stream in that state throws
    /// InvalidOperationException.
    /// </summary>
    [AllowNull]
    public string PrimaryKey
    {
        get => primaryKey ?? "";
        set => primaryKey = value ?? "";
    }

    [AllowNull]
    public string SecondaryKey
    {
        get => secondaryKey ?? "";
        set => secondaryKey = value ?? "";
    }

    /// <summary>
    /// Data must be read with the padding it was written with, so set this before opening a stream.
    /// </summary>
    public PaddingMode PaddingMode { get; set; } = PaddingMode.PKCS7;

    public override Stream LoadData(Stream _input) =>
        CreateCryptoStream(_input, CryptoStreamMode.Read, aes => aes.CreateDecryptor());

    public override Stream SaveData(Stream _output) =>
        CreateCryptoStream(_output, CryptoStreamMode.Write, aes => aes.CreateEncryptor());

    /// <summary>
    /// Disposing writes the last padded block, without which the saved data could not be decrypted,
    /// and also closes the stream underneath.
    /// </summary>
    public override void CloseStream(Stream _stream)
    {
        if (_stream is not CryptoStream)
            throw new ArgumentException("EncryptionProcessor can't close a non CryptoStream object");
        _stream.Dispose();
    }

    Stream CreateCryptoStream(Stream stream, CryptoStreamMode mode, Func<Aes, ICryptoTransform> createTransform)
    {
        using var aes = Aes.Create();
        (aes.Mode, aes.Padding, aes.Key, aes.IV) = (CipherMode.CBC, PaddingMode, GetEncryptionKey(), GetIVData());
        // The transform has to be created here, before the Aes object is disposed at the end of
        // the method.
        return new CryptoStream(stream, createTransform(aes), mode);
    }

    /// <summary>
    /// SHA-256 gives 32 bytes, which selects AES-256.
    /// </summary>
    byte[] GetEncryptionKey() => SHA256.HashData(GetBytes(primaryKey));

    /// <summary>
    /// MD5 gives 16 bytes, the block size of AES, which an IV must match.
    /// </summary>
    byte[] GetIVData() => MD5.HashData(GetBytes(secondaryKey));

    static byte[] GetBytes(string? passPhrase) =>
        Encoding.UTF8.GetBytes(passPhrase
            ?? throw new InvalidOperationException("No pass phrases have been set for the saved data."));
}
