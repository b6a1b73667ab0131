using NVorbis;

namespace Korvu.Engine.Audio;

/// <summary>A short decoded sound that can be played at any speed.</summary>
public sealed class Sound
{
    /// <summary>The sample rate of all sounds, in samples per second.</summary>
    public const int SampleRate = 48000;

    readonly short[] samples;
    readonly int channels;

    Sound(short[] samples, int channels) => (this.samples, this.channels) = (samples, channels);

    /// <summary>The number of samples per channel.</summary>
    public int Length => samples.Length / channels;

    /// <summary>Creates a sound from samples between -1 and 1, with the channels alternating.</summary>
    public static Sound From(ReadOnlySpan<float> samples, int channels)
    {
        var integerSamples = new short[samples.Length];
        for (var i = 0; i < integerSamples.Length; i++)
            integerSamples[i] = (short)Math.Clamp(samples[i] * short.MaxValue, short.MinValue, short.MaxValue);
        return new Sound(integerSamples, channels);
    }

    /// <summary>Decodes an Ogg Vorbis file.</summary>
    public static Sound Read(string file)
    {
        using var reader = Open(File.OpenRead(file), file);
        var samples = new float[reader.TotalSamples * reader.Channels];
        var totalCount = 0;
        while (totalCount < samples.Length && reader.ReadSamples(samples.AsSpan(totalCount)) is > 0 and var readCount)
            totalCount += readCount;
        return From(samples.AsSpan(0, totalCount), reader.Channels);
    }

    /// <summary>Opens Ogg Vorbis data, which the reader then decodes piece by piece.</summary>
    internal static VorbisReader Open(Stream data, string file)
    {
        try
        {
            var reader = new VorbisReader(data) { ClipSamples = false };
            if (reader.SampleRate != SampleRate)
                throw new AssetException(file, $"has {reader.SampleRate} samples a second instead of {SampleRate}");
            return reader;
        }
        catch (ArgumentException)
        {
            throw new AssetException(file, "holds no sound");
        }
    }

    /// <summary>The value at a position, counted in samples. Between two samples, it is interpolated.</summary>
    internal (float Left, float Right) SampleAt(double position)
    {
        var index = (int)position;
        var fraction = (float)(position - index);
        var left = Interpolate(index, fraction, 0);
        return (left, channels == 1 ? left : Interpolate(index, fraction, 1));
    }

    /// <summary>
    /// Interpolates with a curve through four samples. With straight lines, a sound would get duller when its pitch is
    /// changed.
    /// </summary>
    float Interpolate(int index, float fraction, int channel)
    {
        float y0 = Sample(index - 1), y1 = Sample(index), y2 = Sample(index + 1), y3 = Sample(index + 2);
        var slope = (y2 - y0) / 2;
        var quadratic = y0 - 2.5f * y1 + 2 * y2 - 0.5f * y3;
        var cubic = 1.5f * (y1 - y2) + (y3 - y0) / 2;
        return (((cubic * fraction + quadratic) * fraction + slope) * fraction + y1) / short.MaxValue;

        float Sample(int position) =>
            position >= 0 && position < Length ? samples[position * channels + channel] : 0;
    }
}
