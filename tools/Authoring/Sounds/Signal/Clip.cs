using System.Diagnostics;
using Korvu.Engine.Audio;
using NVorbis;

namespace Korvu.Authoring.Sounds.Signal;

sealed class Clip(int sampleCount)
{
    public readonly float[] Left = new float[sampleCount], Right = new float[sampleCount];

    public int SampleCount => Left.Length;

    public double Seconds => SampleCount / (double)Sound.SampleRate;

    public float[][] Channels => [Left, Right];

    public static int CountSamples(double seconds) => (int)Math.Round(seconds * Sound.SampleRate);

    public static Clip FromMono(float[] mono)
    {
        var clip = new Clip(mono.Length);
        mono.CopyTo(clip.Left, 0);
        mono.CopyTo(clip.Right, 0);
        return clip;
    }

    /// <param name="at">The start of the other clip in this one, in seconds.</param>
    /// <param name="pan">The stereo position, from -1 (left) to 1 (right).</param>
    /// <param name="loop">
    /// If true, the part of the other clip that extends past one end of this clip is added at the opposite end.
    /// </param>
    public Clip Add(Clip other, double at = 0, double decibels = 0, double pan = 0, bool loop = false)
    {
        var start = CountSamples(at);
        var gain = Decibels.ToGain(decibels);
        var leftGain = (float)(gain * Math.Sqrt(Math.Min(1, 1 - pan)));
        var rightGain = (float)(gain * Math.Sqrt(Math.Min(1, 1 + pan)));
        for (var i = 0; i < other.SampleCount; i++)
        {
            var target = start + i;
            if (loop)
                target = (target % SampleCount + SampleCount) % SampleCount;
            else if (target < 0 || target >= SampleCount)
                continue;
            Left[target] += other.Left[i] * leftGain;
            Right[target] += other.Right[i] * rightGain;
        }
        return this;
    }

    public static Clip Load(string file)
    {
        using var reader = new VorbisReader(file) { ClipSamples = false };
        var samples = new float[reader.TotalSamples * reader.Channels];
        for (int position = 0, readCount;
            position < samples.Length && (readCount = reader.ReadSamples(samples.AsSpan(position))) > 0;)
            position += readCount;
        var clip = new Clip((int)reader.TotalSamples);
        for (var i = 0; i < clip.SampleCount; i++)
            (clip.Left[i], clip.Right[i]) = (samples[i * reader.Channels],
                samples[i * reader.Channels + reader.Channels - 1]);
        return clip;
    }

    public Clip ApplyGain(double decibels)
    {
        var gain = (float)Decibels.ToGain(decibels);
        foreach (var channel in Channels)
            for (var i = 0; i < channel.Length; i++)
                channel[i] *= gain;
        return this;
    }

    public Clip ApplyFilter(Filter filter)
    {
        foreach (var channel in Channels)
            filter.Apply(channel);
        return this;
    }

    public Clip CopyRange(int from, int sampleCount)
    {
        var clip = new Clip(sampleCount);
        Array.Copy(Left, from, clip.Left, 0, Math.Min(sampleCount, SampleCount - from));
        Array.Copy(Right, from, clip.Right, 0, Math.Min(sampleCount, SampleCount - from));
        return clip;
    }

    public Clip FadeIn(double seconds)
    {
        var fadeSampleCount = CountSamples(seconds);
        foreach (var channel in Channels)
            for (var i = 0; i < fadeSampleCount; i++)
                channel[i] *= i / (float)fadeSampleCount;
        return this;
    }

    /// <summary>Returns a copy without the silence at both ends. The copy fades out to avoid a click.</summary>
    public Clip Trim(double silenceDecibels = -60)
    {
        var threshold = Decibels.ToGain(silenceDecibels);
        bool IsAudible(int i) => Math.Abs(Left[i]) > threshold || Math.Abs(Right[i]) > threshold;
        int first = 0, last = SampleCount - 1;
        while (first < last && !IsAudible(first)) first++;
        while (last > first && !IsAudible(last)) last--;
        first = Math.Max(0, first - CountSamples(0.001));
        var clip = CopyRange(first, last - first + 1);
        var fadeSampleCount = Math.Min(clip.SampleCount / 4, CountSamples(0.03));
        foreach (var channel in clip.Channels)
            for (var i = 0; i < fadeSampleCount; i++)
                channel[channel.Length - 1 - i] *= i / (float)fadeSampleCount;
        return clip;
    }

    /// <summary>The same clip always gives the same bytes.</summary>
    /// <param name="quality">The quality setting of oggenc, from -1 to 10.</param>
    public void Save(string path, double quality, bool mono = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var startInfo = new ProcessStartInfo("oggenc") { RedirectStandardInput = true, UseShellExecute = false };
        foreach (var argument in new[]
        {
            "--quiet", "--raw", "--raw-bits=16", $"--raw-rate={Sound.SampleRate}", $"--raw-chan={(mono ? 1 : 2)}",
            FormattableString.Invariant($"--quality={quality}"), "--serial=1", $"--output={path}", "-",
        })
            startInfo.ArgumentList.Add(argument);
        using var encoder = Process.Start(startInfo)!;
        var dither = new Random(1);
        using (var stream = new BufferedStream(encoder.StandardInput.BaseStream, 1 << 16))
            for (var i = 0; i < SampleCount; i++)
                foreach (var sample in mono ? [(Left[i] + Right[i]) / 2] : new[] { Left[i], Right[i] })
                {
                    var value = (int)Math.Clamp(
                        Math.Round(sample * 32767 + dither.NextDouble() - dither.NextDouble()), -32768, 32767);
                    stream.WriteByte((byte)value);
                    stream.WriteByte((byte)(value >> 8));
                }
        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
            throw new InvalidOperationException($"oggenc could not write {path}");
    }
}
