/*
 * Stores data as gzip; the stream must be disposed after writing, as the inherited CloseStream
 * does, because that writes the last block.
 */
using System.IO.Compression;

namespace Quorvell.SaveData;

/// <summary>Compresses saved files. Currently unused.</summary>
public sealed class CompressionProcessor : DataProcessorBase
{
    public override Stream LoadData(Stream _input) => new GZipStream(_input, CompressionMode.Decompress);

    public override Stream SaveData(Stream _output) => new GZipStream(_output, CompressionMode.Compress);
}
