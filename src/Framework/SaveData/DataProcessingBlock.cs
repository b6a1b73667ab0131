namespace Quorvell.SaveData;

/// <summary>
/// A processing step for the bytes of a file, such as compression. It creates a new stream around the original one.
/// Currently unused: no profile is saved.
/// </summary>
public abstract class DataProcessorBase
{
    public abstract Stream LoadData(Stream _input);

    public abstract Stream SaveData(Stream _output);

    /// <summary>Closes the stream that this step has created.</summary>
    public virtual void CloseStream(Stream _stream) => _stream.Dispose();
}

/// <summary>
/// The processing steps between a profile and its file. The first step is the closest to the file. Currently unused: no
/// profile is saved.
/// </summary>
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
    /// Runs an action with a stream that applies all steps. Closes the streams of all steps, even if an exception
    /// occurs.
    /// </summary>
    internal static void Run(
        DataProcessingBlock? block, Stream stream, Func<DataProcessorBase, Stream, Stream> wrap, Action<Stream> work)
    {
        RunStep(0, stream);

        void RunStep(int index, Stream current)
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
                RunStep(index + 1, wrapped);
            }
            finally
            {
                processor.CloseStream(wrapped);
            }
        }
    }
}
