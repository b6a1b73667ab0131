namespace Korvu.Engine.Audio;

public sealed class AudioCategory(string name, List<AudioItem?> items)
{
    public string Name => name;

    /// <summary>Where a duplicate was removed, the list contains null.</summary>
    public List<AudioItem?> Items => items;
}
