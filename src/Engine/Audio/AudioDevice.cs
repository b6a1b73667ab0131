using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvu.Engine.Audio;

/// <summary>Makes a player heard, once the machine's sound device is ready. Without one the game stays silent.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    // Raylib plays whatever stands in the middle at this share of its volume.
    const float MiddleOfPanorama = 0.6875f;

    static Mixer? mixer;

    readonly AudioPlayer player;
    readonly Task opening;
    AudioStream stream;

    public AudioDevice(AudioPlayer player)
    {
        this.player = player;
        mixer = player.Mixer;
        player.IsHeard = true;
        // Finding the device takes longer than the first frame.
        opening = Task.Run(Open);
    }

    void Open()
    {
        // The first block compiles the mixer, which would be too late for a device that waits.
        mixer!.Render(stackalloc float[2]);
        Raylib.InitAudioDevice();
        // Some of the calls below crash without a device.
        if (!Raylib.IsAudioDeviceReady())
        {
            player.IsHeard = false;
            return;
        }
        stream = Raylib.LoadAudioStream(Sound.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / MiddleOfPanorama);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint count) => mixer!.Render(new Span<float>(samples, (int)count * 2));

    public void Dispose()
    {
        opening.Wait();
        if (!player.IsHeard)
            return;
        player.IsHeard = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }
}
