using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>Makes a player heard, once the machine's sound device is ready. Without one the game stays silent.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>Samples a side that are handed over at once. Two such pieces wait in the device, which bridges a busy moment of 40 ms.</summary>
    const int Piece = 1024;

    // Raylib plays whatever stands in the middle at this share of its volume.
    const float MiddleOfPanorama = 0.6875f;

    readonly AudioPlayer player;
    readonly Thread thread;
    volatile bool closed;

    public AudioDevice(AudioPlayer player)
    {
        this.player = player;
        player.IsHeard = true;
        // Finding the device takes longer than the first frame.
        thread = new Thread(Play) { IsBackground = true, Priority = ThreadPriority.Highest, Name = "Sound" };
        thread.Start();
    }

    void Play()
    {
        Raylib.InitAudioDevice();
        // Some of the calls below crash without a device.
        if (!Raylib.IsAudioDeviceReady())
        {
            player.IsHeard = false;
            return;
        }
        Raylib.SetAudioStreamBufferSizeDefault(Piece);
        var stream = Raylib.LoadAudioStream(Sound.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / MiddleOfPanorama);
        Raylib.PlayAudioStream(stream);
        var samples = new float[Piece * 2];
        while (!closed)
        {
            if (!Raylib.IsAudioStreamProcessed(stream))
            {
                Thread.Sleep(2);
                continue;
            }
            player.Mixer.Render(samples);
            fixed (float* first = samples)
                Raylib.UpdateAudioStream(stream, first, Piece);
        }
        player.IsHeard = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    public void Dispose()
    {
        closed = true;
        thread.Join();
    }
}
