using NVorbis;

namespace Korvu.Engine.Audio;

/// <summary>
/// Plays a long file repeatedly and decodes it on the way. Several files are the layers of one piece: they stay
/// synchronised, and each has its own volume.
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

    public void SetLayer(int index, float loudness, float seconds)
    {
        if (index < layers.Length)
            layers[index].FadeTo(loudness, seconds);
    }

    protected override bool Read(Span<float> block)
    {
        // The compressed file is kept in memory, so that the audio thread never has to wait for a disk.
        opening ??= Task.Run(() =>
            files.Select(file => Sound.Open(new MemoryStream(File.ReadAllBytes(file)), file)).ToArray());
        if (!opening.IsCompleted)
            return true;
        var readers = opening.GetAwaiter().GetResult();
        for (var l = 0; l < layers.Length; l++)
        {
            ReadLayer(readers[l]);
            for (var i = 0; i < block.Length; i += 2)
            {
                var loudness = layers[l].Next();
                block[i] += layerSamples[i] * loudness;
                block[i + 1] += layerSamples[i + 1] * loudness;
            }
        }
        return true;
    }

    /// <summary>Continues with the first sample after the last one.</summary>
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
