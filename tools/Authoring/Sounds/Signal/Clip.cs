using System.Diagnostics;
using Korvu.Engine.Audio;
using NVorbis;

namespace Korvu.Authoring.Sounds.Signal;

/// <summary>A piece of stereo sound.</summary>
sealed class Clip(int length)
{
    public readonly float[] Left = new float[length], Right = new float[length];

    public int Length => Left.Length;

    public double Seconds => Length / (double)Sound.SampleRate;

    public float[][] Sides => [Left, Right];

    public static int CountSamples(double seconds) => (int)Math.Round(seconds * Sound.SampleRate);

    public static Clip FromMono(float[] mono)
    {
        var clip = new Clip(mono.Length);
        mono.CopyTo(clip.Left, 0);
        mono.CopyTo(clip.Right, 0);
        return clip;
    }

    /// <summary>
    /// Mixes another clip into this one. In a loop, a sound that reaches the end continues at the start.
    /// </summary>
    /// <param name="at">The start of the other clip in this one, in seconds.</param>
    /// <param name="pan">The stereo position, from -1 (left) to 1 (right).</param>
    public Clip Add(Clip other, double at = 0, double decibels = 0, double pan = 0, bool loop = false)
    {
        var start = CountSamples(at);
        var gain = Decibels.ToGain(decibels);
        var leftGain = (float)(gain * Math.Sqrt(Math.Min(1, 1 - pan)));
        var rightGain = (float)(gain * Math.Sqrt(Math.Min(1, 1 + pan)));
        for (var i = 0; i < other.Length; i++)
        {
            var target = start + i;
            if (loop)
                target = (target % Length + Length) % Length;
            else if (target < 0 || target >= Length)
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
        for (int at = 0, read; at < samples.Length && (read = reader.ReadSamples(samples.AsSpan(at))) > 0;)
            at += read;
        var clip = new Clip((int)reader.TotalSamples);
        for (var i = 0; i < clip.Length; i++)
            (clip.Left[i], clip.Right[i]) = (samples[i * reader.Channels],
                samples[i * reader.Channels + reader.Channels - 1]);
        return clip;
    }

    public Clip ApplyGain(double decibels)
    {
        var gain = (float)Decibels.ToGain(decibels);
        foreach (var side in Sides)
            for (var i = 0; i < side.Length; i++)
                side[i] *= gain;
        return this;
    }

    public Clip ApplyFilter(Filter filter)
    {
        foreach (var side in Sides)
            filter.Apply(side);
        return this;
    }

    public Clip CopyRange(int from, int length)
    {
        var clip = new Clip(length);
        Array.Copy(Left, from, clip.Left, 0, Math.Min(length, Length - from));
        Array.Copy(Right, from, clip.Right, 0, Math.Min(length, Length - from));
        return clip;
    }

    public Clip FadeIn(double seconds)
    {
        var fadeLength = CountSamples(seconds);
        foreach (var side in Sides)
            for (var i = 0; i < fadeLength; i++)
                side[i] *= i / (float)fadeLength;
        return this;
    }

    /// <summary>Returns a copy without silence at both ends. Its end fades out, so that it does not click.</summary>
    public Clip Trim(double silenceLevel = -60)
    {
        var threshold = Decibels.ToGain(silenceLevel);
        bool IsAudible(int i) => Math.Abs(Left[i]) > threshold || Math.Abs(Right[i]) > threshold;
        int first = 0, last = Length - 1;
        while (first < last && !IsAudible(first)) first++;
        while (last > first && !IsAudible(last)) last--;
        first = Math.Max(0, first - CountSamples(0.001));
        var clip = CopyRange(first, last - first + 1);
        var fadeLength = Math.Min(clip.Length / 4, CountSamples(0.03));
        foreach (var side in clip.Sides)
            for (var i = 0; i < fadeLength; i++)
                side[side.Length - 1 - i] *= i / (float)fadeLength;
        return clip;
    }

    /// <summary>Writes an Ogg Vorbis file with oggenc. The same clip always gives the same bytes.</summary>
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
            for (var i = 0; i < Length; i++)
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
