using NVorbis;

namespace Korvu.Engine.Audio;

public sealed class Sound
{
    public const int SampleRate = 48000;

    readonly short[] samples;
    readonly int channelCount;

    Sound(short[] samples, int channelCount) => (this.samples, this.channelCount) = (samples, channelCount);

    public int SamplesPerChannel => samples.Length / channelCount;

    /// <param name="samples">Values from -1 to 1. With two channels, left and right alternate.</param>
    public static Sound From(ReadOnlySpan<float> samples, int channelCount)
    {
        var integerSamples = new short[samples.Length];
        for (var i = 0; i < integerSamples.Length; i++)
            integerSamples[i] = (short)Math.Clamp(samples[i] * short.MaxValue, short.MinValue, short.MaxValue);
        return new Sound(integerSamples, channelCount);
    }

    /// <summary>Decodes an Ogg Vorbis file.</summary>
    public static Sound Read(string path)
    {
        using var reader = OpenReader(File.OpenRead(path), path);
        var samples = new float[reader.TotalSamples * reader.Channels];
        var decodedCount = 0;
        while (decodedCount < samples.Length
            && reader.ReadSamples(samples.AsSpan(decodedCount)) is > 0 and var readCount)
            decodedCount += readCount;
        return From(samples.AsSpan(0, decodedCount), reader.Channels);
    }

    internal static VorbisReader OpenReader(Stream data, string path)
    {
        try
        {
            var reader = new VorbisReader(data) { ClipSamples = false };
            if (reader.SampleRate != SampleRate)
                throw new AssetException(path, $"has {reader.SampleRate} samples a second instead of {SampleRate}");
            return reader;
        }
        catch (ArgumentException)
        {
            throw new AssetException(path, "holds no sound");
        }
    }

    internal (float Left, float Right) GetInterpolatedSample(double samplePosition)
    {
        var index = (int)samplePosition;
        var fraction = (float)(samplePosition - index);
        var left = Interpolate(index, fraction, channel: 0);
        return (left, channelCount == 1 ? left : Interpolate(index, fraction, channel: 1));
    }

    float Interpolate(int index, float fraction, int channel)
    {
        float y0 = GetSample(index - 1), y1 = GetSample(index), y2 = GetSample(index + 1), y3 = GetSample(index + 2);
        var slope = (y2 - y0) / 2;
        var quadratic = y0 - 2.5f * y1 + 2 * y2 - 0.5f * y3;
        var cubic = 1.5f * (y1 - y2) + (y3 - y0) / 2;
        return (((cubic * fraction + quadratic) * fraction + slope) * fraction + y1) / short.MaxValue;

        float GetSample(int sampleIndex) =>
            sampleIndex >= 0 && sampleIndex < SamplesPerChannel ? samples[sampleIndex * channelCount + channel] : 0;
    }
}
