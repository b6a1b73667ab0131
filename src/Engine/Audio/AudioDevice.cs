using System.Diagnostics;
using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>
/// Makes a player heard, once the machine's sound device is ready. Without one the game stays silent.
/// </summary>
public sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>
    /// Samples a side that are handed over at once. Two such pieces wait in the device: the shortest bridge a busy
    /// moment of 40 ms.
    /// </summary>
    const int ShortestPiece = 1024, LongestPiece = 4096;

    /// <summary>So many gaps in a few seconds show that the machine is too busy for short pieces.</summary>
    const int Gaps = 3, Seconds = 5;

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
        for (var piece = ShortestPiece; !closed; piece = Math.Min(piece * 2, LongestPiece))
            Stream(piece);
        player.IsHeard = false;
        Raylib.CloseAudioDevice();
    }

    /// <summary>Plays until the end, or until longer pieces would sound better.</summary>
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
            // Both pieces had been played to the end.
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
