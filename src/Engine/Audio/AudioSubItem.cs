namespace Korvu.Engine.Audio;

/// <summary>One of the sounds that an item has to choose from; in a loop, one of its layers.</summary>
public sealed class AudioSubItem
{
    readonly Func<Task<Sound>> load;

    /// <summary>A sound that is made when it is played.</summary>
    public AudioSubItem(Func<Task<Sound>> load) => this.load = load;

    /// <summary>An Ogg Vorbis file, decoded when it is first played.</summary>
    public AudioSubItem(string file)
    {
        File = file;
        Task<Sound>? decoded = null;
        load = () => decoded ??= Task.Run(() => Sound.Read(file));
    }

    public string? File { get; }

    /// <summary>How much higher than recorded it plays, in semitones.</summary>
    public float PitchShift { get; set; }

    internal Task<Sound> Load() => load();
}
