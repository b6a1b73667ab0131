using System.Diagnostics;
using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>Plays the mixed sound on the computer's audio device. Without a device, the game is silent.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>
    /// The buffer size in samples per channel. Small buffers delay the sound less, but run empty on a busy machine.
    /// </summary>
    const int MinBufferSize = 1024, MaxBufferSize = 4096;

    /// <summary>If the sound has this many gaps within this many seconds, the buffers are enlarged.</summary>
    const int MaxGaps = 3, GapCountSeconds = 5;

    // Raylib reduces the volume of centred sounds to this fraction.
    const float CenteredVolume = 0.6875f;

    readonly AudioPlayer player;
    readonly Thread thread;
    volatile bool isClosed;

    public AudioDevice(AudioPlayer player)
    {
        this.player = player;
        player.HasOutput = true;
        // Opening the audio device takes a while, so another thread does it.
        thread = new Thread(Play) { IsBackground = true, Priority = ThreadPriority.Highest, Name = "Sound" };
        thread.Start();
    }

    void Play()
    {
        Raylib.InitAudioDevice();
        // Without an audio device, Raylib's functions for streams crash.
        if (!Raylib.IsAudioDeviceReady())
        {
            player.HasOutput = false;
            return;
        }
        for (var bufferSize = MinBufferSize; !isClosed; bufferSize = Math.Min(bufferSize * 2, MaxBufferSize))
            PlayWithBufferSize(bufferSize);
        player.HasOutput = false;
        Raylib.CloseAudioDevice();
    }

    /// <summary>Plays until the end of the game, or until larger buffers are needed.</summary>
    void PlayWithBufferSize(int bufferSize)
    {
        Raylib.SetAudioStreamBufferSizeDefault(bufferSize);
        var stream = Raylib.LoadAudioStream(Sound.SampleRate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / CenteredVolume);
        Raylib.PlayAudioStream(stream);
        var samples = new float[bufferSize * 2];
        var (gapCount, stopwatch, wereBuffersFull) = (0, Stopwatch.StartNew(), false);
        while (!isClosed && (gapCount < MaxGaps || bufferSize == MaxBufferSize))
        {
            if (!Raylib.IsAudioStreamProcessed(stream))
            {
                wereBuffersFull = true;
                Thread.Sleep(2);
                continue;
            }
            player.Mixer.Render(samples);
            fixed (float* first = samples)
                Raylib.UpdateAudioStream(stream, first, bufferSize);
            if (stopwatch.Elapsed.TotalSeconds > GapCountSeconds)
            {
                gapCount = 0;
                stopwatch.Restart();
            }
            // Raylib plays two buffers in turn. If both were empty, there was a gap in the sound.
            if (wereBuffersFull && Raylib.IsAudioStreamProcessed(stream))
                (gapCount, wereBuffersFull) = (gapCount + 1, false);
        }
        Raylib.UnloadAudioStream(stream);
    }

    public void Dispose()
    {
        isClosed = true;
        thread.Join();
    }
}
