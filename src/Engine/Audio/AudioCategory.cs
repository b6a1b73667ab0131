namespace Korvu.Engine.Audio;

/// <summary>Sounds of an <see cref="AudioBank"/> that share a volume.</summary>
public sealed class AudioCategory(string name, List<AudioItem?> items)
{
    public string Name => name;

    /// <summary>An item is null if it was removed as a duplicate.</summary>
    public List<AudioItem?> Items => items;
}
