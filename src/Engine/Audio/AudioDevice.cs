using System.Diagnostics;
using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>
/// Sends the mixed sound to the sound device as soon as that is ready. Without a device, the game is silent.
/// </summary>
public sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>
    /// The buffer size in samples per channel. The device holds two buffers. The smallest ones last 40 ms together.
    /// </summary>
    const int ShortestPiece = 1024, LongestPiece = 4096;

    /// <summary>If this many gaps occur within this many seconds, the machine is too busy for small buffers.</summary>
    const int Gaps = 3, Seconds = 5;

    // Raylib plays centred sounds at this fraction of their volume, which has to be compensated.
    const float MiddleOfPanorama = 0.6875f;

    readonly AudioPlayer player;
    readonly Thread thread;
    volatile bool closed;

    public AudioDevice(AudioPlayer player)
    {
        this.player = player;
        player.IsHeard = true;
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
            player.IsHeard = false;
            return;
        }
        for (var piece = ShortestPiece; !closed; piece = Math.Min(piece * 2, LongestPiece))
            Stream(piece);
        player.IsHeard = false;
        Raylib.CloseAudioDevice();
    }

    /// <summary>Plays until the end of the game, or until larger buffers are needed.</summary>
    void Stream(int piece)
    {
        Raylib.SetAudioStreamBufferSizeDefault(piece);
        var stream = Raylib.LoadAudioStream(Sound.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / MiddleOfPanorama);
        Raylib.PlayAudioStream(stream);
        var samples = new float[piece * 2];
        var (gaps, since, isFilled) = (0, Stopwatch.StartNew(), false);
        while (!closed && (gaps < Gaps || piece == LongestPiece))
        {
            if (!Raylib.IsAudioStreamProcessed(stream))
            {
                isFilled = true;
                Thread.Sleep(2);
                continue;
            }
            player.Mixer.Render(samples);
            fixed (float* first = samples)
                Raylib.UpdateAudioStream(stream, first, piece);
            if (since.Elapsed.TotalSeconds > Seconds)
            {
                gaps = 0;
                since.Restart();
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
