using System.Diagnostics;
using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>Plays the mixed sound on the computer's audio device, if there is one.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    // In samples per channel. Small buffers delay the sound less, but run empty on a busy machine.
    const int MinBufferSize = 1024, MaxBufferSize = 4096;

    const int GapsBeforeLargerBuffers = 3, GapCountingSeconds = 5;

    // Raylib reduces the volume of centred sounds to this fraction.
    const float CenteredVolume = 0.6875f;

    readonly AudioPlayer player;
    readonly Thread thread;
    volatile bool isDisposed;

    public AudioDevice(AudioPlayer player)
    {
        this.player = player;
        player.PlaysShortSounds = true;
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
            player.PlaysShortSounds = false;
            return;
        }
        for (var bufferSize = MinBufferSize; !isDisposed; bufferSize = Math.Min(bufferSize * 2, MaxBufferSize))
            PlayWithBufferSize(bufferSize);
        player.PlaysShortSounds = false;
        Raylib.CloseAudioDevice();
    }

    void PlayWithBufferSize(int bufferSize)
    {
        Raylib.SetAudioStreamBufferSizeDefault(bufferSize);
        var stream = Raylib.LoadAudioStream(Sound.SampleRate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / CenteredVolume);
        Raylib.PlayAudioStream(stream);
        var samples = new float[bufferSize * 2];
        // Raylib plays two buffers in turn, and the sound has a gap when both are empty.
        var (gapCount, stopwatch, bothFilledSinceGap) = (0, Stopwatch.StartNew(), false);
        while (!isDisposed && (gapCount < GapsBeforeLargerBuffers || bufferSize == MaxBufferSize))
        {
            var isAnyBufferEmpty = Raylib.IsAudioStreamProcessed(stream);
            if (!isAnyBufferEmpty)
            {
                bothFilledSinceGap = true;
                Thread.Sleep(2);
                continue;
            }
            player.Mixer.Render(samples);
            fixed (float* firstSample = samples)
                Raylib.UpdateAudioStream(stream, firstSample, bufferSize);
            if (stopwatch.Elapsed.TotalSeconds > GapCountingSeconds)
            {
                gapCount = 0;
                stopwatch.Restart();
            }
            // One buffer has just been filled. If the other buffer is still empty, the sound had a gap.
            if (bothFilledSinceGap && Raylib.IsAudioStreamProcessed(stream))
                (gapCount, bothFilledSinceGap) = (gapCount + 1, false);
        }
        Raylib.UnloadAudioStream(stream);
    }

    public void Dispose()
    {
        isDisposed = true;
        thread.Join();
    }
}
