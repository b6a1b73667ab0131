using System.Diagnostics;
using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>
/// Sends the mixed sound to the sound device as soon as the device is ready. Without a device, the game is silent.
/// </summary>
public sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>
    /// The buffer size in samples per channel. The device uses two buffers, so it plays at least 40 ms behind the game.
    /// </summary>
    const int MinBufferSize = 1024, MaxBufferSize = 4096;

    /// <summary>If this many gaps occur within this many seconds, the machine is too busy for small buffers.</summary>
    const int MaxGaps = 3, GapSeconds = 5;

    // Raylib plays centred sounds at this fraction of their volume, which has to be compensated.
    const float CenteredVolume = 0.6875f;

    readonly AudioPlayer player;
    readonly Thread thread;
    volatile bool closed;

    public AudioDevice(AudioPlayer player)
    {
        this.player = player;
        player.HasOutput = true;
        // Opening the device takes longer than the first frame, so it happens on another thread.
        thread = new Thread(Play) { IsBackground = true, Priority = ThreadPriority.Highest, Name = "Sound" };
        thread.Start();
    }

    void Play()
    {
        Raylib.InitAudioDevice();
        // Some of the functions below crash without a device.
        if (!Raylib.IsAudioDeviceReady())
        {
            player.HasOutput = false;
            return;
        }
        for (var bufferSize = MinBufferSize; !closed; bufferSize = Math.Min(bufferSize * 2, MaxBufferSize))
            Stream(bufferSize);
        player.HasOutput = false;
        Raylib.CloseAudioDevice();
    }

    /// <summary>Plays until the end of the game, or until larger buffers are needed.</summary>
    void Stream(int bufferSize)
    {
        Raylib.SetAudioStreamBufferSizeDefault(bufferSize);
        var stream = Raylib.LoadAudioStream(Sound.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / CenteredVolume);
        Raylib.PlayAudioStream(stream);
        var samples = new float[bufferSize * 2];
        var (gaps, stopwatch, isFilled) = (0, Stopwatch.StartNew(), false);
        while (!closed && (gaps < MaxGaps || bufferSize == MaxBufferSize))
        {
            if (!Raylib.IsAudioStreamProcessed(stream))
            {
                isFilled = true;
                Thread.Sleep(2);
                continue;
            }
            player.Mixer.Render(samples);
            fixed (float* first = samples)
                Raylib.UpdateAudioStream(stream, first, bufferSize);
            if (stopwatch.Elapsed.TotalSeconds > GapSeconds)
            {
                gaps = 0;
                stopwatch.Restart();
            }
            // The device has played both buffers, so there was a gap.
            if (isFilled && Raylib.IsAudioStreamProcessed(stream))
                (gaps, isFilled) = (gaps + 1, false);
        }
        Raylib.UnloadAudioStream(stream);
    }

    public void Dispose()
    {
        closed = true;
        thread.Join();
    }
}
