namespace Quorvell.SaveData;

/// <summary>
/// A step in the processing of saved files, such as compression. Its methods wrap a stream in another one that
/// processes the bytes. Currently unused: the server stores the player's data.
/// </summary>
public abstract class DataProcessorBase
{
    public abstract Stream LoadData(Stream _input);

    public abstract Stream SaveData(Stream _output);

    /// <summary>Closes a stream that <see cref="LoadData"/> or <see cref="SaveData"/> has returned.</summary>
    public virtual void CloseStream(Stream _stream) => _stream.Dispose();
}

/// <summary>
/// Processes saved files in several steps. Loading runs the steps in the order of <see cref="Processors"/>, saving in
/// reverse order. Currently unused: the server stores the player's data.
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
    /// Wraps the stream in all processing steps and runs an action with the result. Closes all streams that it has
    /// created, even if an exception occurs.
    /// </summary>
    internal static void Run(DataProcessingBlock? block, Stream stream,
        Func<DataProcessorBase, Stream, Stream> wrapStream, Action<Stream> useStream)
    {
        RunStep(0, stream);

        void RunStep(int index, Stream currentStream)
        {
            if (block is null || index >= block.processors.Length)
            {
                useStream(currentStream);
                return;
            }
            var processor = block.processors[index];
            var wrappedStream = wrapStream(processor, currentStream);
            try
            {
                RunStep(index + 1, wrappedStream);
            }
            finally
            {
                processor.CloseStream(wrappedStream);
            }
        }
    }
}
