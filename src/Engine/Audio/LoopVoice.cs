using NVorbis;

namespace Korvu.Engine.Audio;

/// <summary>
/// Plays a long file repeatedly and decodes it while it plays. If there are several files, they are played together as
/// layers, each with its own volume.
/// </summary>
sealed class LoopVoice : Voice
{
    readonly List<string> files;
    readonly Fade[] layers;
    readonly float[] layerSamples = new float[Mixer.BlockSize * 2];
    Task<VorbisReader[]>? opening;

    public LoopVoice(AudioItem item, MixerGroup group) : base(item, group)
    {
        files = item.SubItems.ConvertAll(sub => sub.File
            ?? throw new ArgumentException($"The loop '{item.Id}' has a part without a file."));
        layers = [.. files.Select((_, index) => new Fade(index == 0 ? 1 : 0))];
    }

    public void SetLayer(int index, float volume, float seconds)
    {
        if (index < layers.Length)
            layers[index].FadeTo(volume, seconds);
    }

    protected override bool Read(Span<float> block)
    {
        // The compressed file is kept in memory, so that the audio thread never has to wait for a disk.
        opening ??= Task.Run(() =>
            files.Select(file => Sound.Open(new MemoryStream(File.ReadAllBytes(file)), file)).ToArray());
        if (!opening.IsCompleted)
            return true;
        var readers = opening.GetAwaiter().GetResult();
        for (var layer = 0; layer < layers.Length; layer++)
        {
            ReadLayer(readers[layer]);
            for (var i = 0; i < block.Length; i += 2)
            {
                var volume = layers[layer].NextVolume();
                block[i] += layerSamples[i] * volume;
                block[i + 1] += layerSamples[i + 1] * volume;
            }
        }
        return true;
    }

    /// <summary>Reads the next samples of a layer. At the end of the file, it continues from the beginning.</summary>
    void ReadLayer(VorbisReader reader)
    {
        for (var rest = layerSamples.AsSpan(); rest.Length > 0;)
        {
            var read = reader.ReadSamples(rest);
            if (read == 0)
                reader.SeekTo(0);
            rest = rest[read..];
        }
    }
}
