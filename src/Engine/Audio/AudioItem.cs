namespace Korvu.Engine.Audio;

/// <summary>Something that can be heard, by an id. It never sounds twice alike when it has several sub-items.</summary>
public sealed class AudioItem(string id, string category, List<AudioSubItem> subItems)
{
    int last = -1;

    public string Id => id;

    /// <summary>The name of the mixer group that it sounds in.</summary>
    public string Category => category;

    public List<AudioSubItem> SubItems => subItems;

    public float Volume { get; set; } = 1;

    /// <summary>
    /// It plays until it is stopped, all its sub-items together: the first is heard, the others wait to be turned up.
    /// </summary>
    public bool IsLoop { get; init; }

    /// <summary>Its sub-items play in their order, not by chance.</summary>
    public bool IsSequence { get; init; }

    /// <summary>Seconds in which a second one would only make the first one louder.</summary>
    public double Gap { get; init; } = 0.03;

    internal double LastStart { get; set; } = double.NegativeInfinity;

    /// <summary>The next one is the first one again.</summary>
    public void ResetSequence() => last = -1;

    internal AudioSubItem Next()
    {
        // By chance, but not the same one twice.
        last = IsSequence || last < 0 || subItems.Count < 2
            ? IsSequence ? (last + 1) % subItems.Count : Random.Shared.Next(subItems.Count)
            : (last + 1 + Random.Shared.Next(subItems.Count - 1)) % subItems.Count;
        return subItems[last];
    }
}
