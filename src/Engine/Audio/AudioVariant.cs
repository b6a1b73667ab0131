namespace Korvu.Engine.Audio;

/// <summary>One of the sounds of an <see cref="AudioItem"/>.</summary>
public sealed class AudioVariant
{
    readonly Func<Task<Sound>> load;

    /// <param name="load">Called each time the sound is played.</param>
    public AudioVariant(Func<Task<Sound>> load) => this.load = load;

    /// <param name="file">In the format Ogg Vorbis.</param>
    public AudioVariant(string file)
    {
        File = file;
        Task<Sound>? decodingTask = null;
        load = () => decodingTask ??= Task.Run(() => Sound.Read(file));
    }

    public string? File { get; }

    public float SemitoneShift { get; set; }

    internal Task<Sound> Load() => load();
}
