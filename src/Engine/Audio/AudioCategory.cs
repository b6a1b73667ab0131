namespace Korvu.Engine.Audio;

public sealed class AudioCategory(string name, List<AudioItem?> items)
{
    public string Name => name;

    /// <summary>If a bank contains a sound twice, the second one can be replaced by null.</summary>
    public List<AudioItem?> Items => items;
}
