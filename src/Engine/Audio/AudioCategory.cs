namespace Korvu.Engine.Audio;

/// <summary>Items of a bank that share a volume.</summary>
public sealed class AudioCategory(string name, List<AudioItem?> items)
{
    public string Name => name;

    /// <summary>A null entry means that the item is in another place of the same bank.</summary>
    public List<AudioItem?> Items => items;
}
