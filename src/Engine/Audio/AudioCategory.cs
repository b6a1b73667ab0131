namespace Korvu.Engine.Audio;

/// <summary>Sounds of an <see cref="AudioBank"/> that share a volume.</summary>
public sealed class AudioCategory(string name, List<AudioItem?> items)
{
    public string Name => name;

    /// <summary>Where a duplicate was removed, the list contains null.</summary>
    public List<AudioItem?> Items => items;
}
