namespace Korvu.Engine.Audio;

/// <summary>The items of a bank that are turned up and down together.</summary>
public sealed class AudioCategory(string name, List<AudioItem?> items)
{
    public string Name => name;

    /// <summary>An emptied place stands for an item that the bank has elsewhere.</summary>
    public List<AudioItem?> Items => items;
}
