/*
 * Runs a stream through a chain of processors before it is used. Each processor wraps the stream
 * of the one before: with [A, B] the user gets B around A around the file, for loading as well as
 * saving, so written data can be read back with the same order. Null entries are dropped on
 * assignment, and a missing or empty block passes the stream on unchanged.
 */
namespace Quorvell.SaveData;

/// <summary>Wraps the streams of saved files, for example to compress them. Currently unused.</summary>
public abstract class DataProcessorBase
{
    public abstract Stream LoadData(Stream _input);

    public abstract Stream SaveData(Stream _output);

    public virtual void CloseStream(Stream _stream) => _stream.Dispose();
}

/// <summary>Applies several processors to the streams of saved files. The game currently uses none.</summary>
public sealed class DataProcessingBlock
{
    DataProcessorBase[] processors = [];

    public DataProcessorBase[] Processors
    {
        get => processors;
        set => AssignProcessors(value);
    }

    public void AssignProcessors(DataProcessorBase?[]? _processors) =>
        processors = [.. (_processors ?? []).OfType<DataProcessorBase>()];

    internal static void WrapAndUseStream(DataProcessingBlock? block, Stream stream,
        Func<DataProcessorBase, Stream, Stream> wrapStream, Action<Stream> useStream)
    {
        ProcessFrom(processorIndex: 0, stream);

        void ProcessFrom(int processorIndex, Stream currentStream)
        {
            if (block is null || processorIndex >= block.processors.Length)
            {
                useStream(currentStream);
                return;
            }
            var processor = block.processors[processorIndex];
            var wrappedStream = wrapStream(processor, currentStream);
            try
            {
                ProcessFrom(processorIndex + 1, wrappedStream);
            }
            finally
            {
                // Closes from the last wrapper to the first, also on an exception, so that B can
                // still write its remaining data into A.
                processor.CloseStream(wrappedStream);
            }
        }
    }
}
