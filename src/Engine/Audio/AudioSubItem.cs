namespace Korvu.Engine.Audio;

/// <summary>One of the recordings of an item. In a loop, all sub-items play together as its layers.</summary>
public sealed class AudioSubItem
{
    readonly Func<Task<Sound>> load;

    /// <summary>A sound that is generated when it is played.</summary>
    public AudioSubItem(Func<Task<Sound>> load) => this.load = load;

    /// <summary>An Ogg Vorbis file, which is decoded when it is first played.</summary>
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
