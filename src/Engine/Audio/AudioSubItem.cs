namespace Korvu.Engine.Audio;

/// <summary>One of the sounds of an <see cref="AudioItem"/>. A loop plays all of them at the same time.</summary>
public sealed class AudioSubItem
{
    readonly Func<Task<Sound>> load;

    /// <summary>Creates a sub-item whose sound is generated each time it is played.</summary>
    public AudioSubItem(Func<Task<Sound>> load) => this.load = load;

    /// <summary>Creates a sub-item from an Ogg Vorbis file, which is decoded when it is first played.</summary>
    public AudioSubItem(string file)
    {
        File = file;
        Task<Sound>? decoded = null;
        load = () => decoded ??= Task.Run(() => Sound.Read(file));
    }

    public string? File { get; }

    /// <summary>The change of pitch in semitones.</summary>
    public float PitchShift { get; set; }

    internal Task<Sound> Load() => load();
}
