using System.IO.Compression;

namespace Quorvell.SaveData;

/// <summary>
/// Compresses profiles. Currently unused: the player's data is on the server, and no profile is saved.
/// </summary>
public sealed class CompressionProcessor : DataProcessorBase
{
    public override Stream LoadData(Stream _input) => new GZipStream(_input, CompressionMode.Decompress);

    public override Stream SaveData(Stream _output) => new GZipStream(_output, CompressionMode.Compress);
}
