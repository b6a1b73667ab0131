using NVorbis;

namespace Korvu.Engine.Audio;

/// <summary>Repeats a long sound that may consist of several layers.</summary>
sealed class LoopVoice : Voice
{
    readonly List<string> files;
    readonly Fade[] layerVolumes;
    readonly float[] currentLayerSamples = new float[Mixer.BlockSizePerChannel * 2];
    Task<VorbisReader[]>? readersTask;

    public LoopVoice(AudioItem item, MixerGroup group) : base(item, group)
    {
        files = item.Variants.ConvertAll(layer => layer.File
            ?? throw new ArgumentException($"The loop '{item.Id}' has a part without a file."));
        layerVolumes = [.. files.Select((_, index) => new Fade(index == 0 ? 1 : 0))];
    }

    public void FadeLayer(int layerIndex, float volume, float seconds)
    {
        if (layerIndex < layerVolumes.Length)
            layerVolumes[layerIndex].FadeTo(volume, seconds);
    }

    /// <summary>Adds all layers to the silent block. Always returns true, because the sound never ends.</summary>
    protected override bool Read(Span<float> block)
    {
        // The compressed files are kept in memory, so that the audio thread never waits for the disk.
        readersTask ??= Task.Run(() =>
            files.Select(file => Sound.OpenReader(new MemoryStream(File.ReadAllBytes(file)), file)).ToArray());
        if (!readersTask.IsCompleted)
            return true;
        var readers = readersTask.GetAwaiter().GetResult();
        for (var layerIndex = 0; layerIndex < layerVolumes.Length; layerIndex++)
        {
            FillCurrentLayerSamples(readers[layerIndex]);
            for (var i = 0; i < block.Length; i += 2)
            {
                var volume = layerVolumes[layerIndex].NextVolume();
                block[i] += currentLayerSamples[i] * volume;
                block[i + 1] += currentLayerSamples[i + 1] * volume;
            }
        }
        return true;
    }

    void FillCurrentLayerSamples(VorbisReader reader)
    {
        for (var unfilledSamples = currentLayerSamples.AsSpan(); unfilledSamples.Length > 0;)
        {
            var readCount = reader.ReadSamples(unfilledSamples);
            if (readCount == 0)
                reader.SeekTo(0);
            unfilledSamples = unfilledSamples[readCount..];
        }
    }
}
