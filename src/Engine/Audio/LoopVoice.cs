using NVorbis;

namespace Korvu.Engine.Audio;

/// <summary>
/// Plays a long file repeatedly and decodes it while it plays. If there are several files, they are played together as
/// layers, each with its own volume.
/// </summary>
sealed class LoopVoice : Voice
{
    readonly List<string> files;
    readonly Fade[] layerVolumes;
    readonly float[] layerSamples = new float[Mixer.BlockSize * 2];
    Task<VorbisReader[]>? readersTask;

    public LoopVoice(AudioItem item, MixerGroup group) : base(item, group)
    {
        files = item.SubItems.ConvertAll(subItem => subItem.File
            ?? throw new ArgumentException($"The loop '{item.Id}' has a part without a file."));
        layerVolumes = [.. files.Select((_, index) => new Fade(index == 0 ? 1 : 0))];
    }

    public void FadeLayer(int index, float volume, float seconds)
    {
        if (index < layerVolumes.Length)
            layerVolumes[index].FadeTo(volume, seconds);
    }

    protected override bool Read(Span<float> block)
    {
        // The compressed files are kept in memory, so that the audio thread never waits for the disk.
        readersTask ??= Task.Run(() =>
            files.Select(file => Sound.Open(new MemoryStream(File.ReadAllBytes(file)), file)).ToArray());
        if (!readersTask.IsCompleted)
            return true;
        var readers = readersTask.GetAwaiter().GetResult();
        for (var layer = 0; layer < layerVolumes.Length; layer++)
        {
            ReadLayer(readers[layer]);
            for (var i = 0; i < block.Length; i += 2)
            {
                var volume = layerVolumes[layer].NextVolume();
                block[i] += layerSamples[i] * volume;
                block[i + 1] += layerSamples[i + 1] * volume;
            }
        }
        return true;
    }

    /// <summary>Reads the next samples of a layer. At the end of the file, it continues from the beginning.</summary>
    void ReadLayer(VorbisReader reader)
    {
        for (var unfilled = layerSamples.AsSpan(); unfilled.Length > 0;)
        {
            var readCount = reader.ReadSamples(unfilled);
            if (readCount == 0)
                reader.SeekTo(0);
            unfilled = unfilled[readCount..];
        }
    }
}
