namespace Quorvell.SaveData;

/// <summary>One pass over the bytes of a file: it wraps the stream that it is given.</summary>
public abstract class DataProcessorBase
{
    public abstract Stream LoadData(Stream _input);

    public abstract Stream SaveData(Stream _output);

    /// <summary>Takes back the stream that this pass made.</summary>
    public virtual void CloseStream(Stream _stream) => _stream.Dispose();
}

/// <summary>The passes between a profile and its file. The first is the one next to the file.</summary>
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

    /// <summary>
    /// Works on a stream through all passes, and closes each by the pass that made it, whatever happens.
    /// </summary>
    internal static void Run(
        DataProcessingBlock? block, Stream stream, Func<DataProcessorBase, Stream, Stream> wrap, Action<Stream> work)
    {
        Pass(0, stream);

        void Pass(int index, Stream current)
        {
            if (block is null || index >= block.processors.Length)
            {
                work(current);
                return;
            }
            var processor = block.processors[index];
            var wrapped = wrap(processor, current);
            try
            {
                Pass(index + 1, wrapped);
            }
            finally
            {
                processor.CloseStream(wrapped);
            }
        }
    }
}
