namespace Korvu.Engine.Audio;

/// <summary>
/// A sound with an id. It can have several sub-items, which are chosen at random so that it does not always sound the
/// same.
/// </summary>
public sealed class AudioItem(string id, string category, List<AudioSubItem> subItems)
{
    int lastIndex = -1;

    public string Id => id;

    /// <summary>The name of its mixer group.</summary>
    public string Category => category;

    public List<AudioSubItem> SubItems => subItems;

    public float Volume { get; set; } = 1;

    /// <summary>
    /// Whether the item plays until it is stopped. All sub-items of a loop play together: the first one is audible, and
    /// the others can be faded in.
    /// </summary>
    public bool IsLoop { get; init; }

    /// <summary>Whether the sub-items are played in order instead of at random.</summary>
    public bool IsSequence { get; init; }

    /// <summary>The minimum time between two plays, in seconds. Closer together they would only sound louder.</summary>
    public double MinInterval { get; init; } = 0.03;

    internal double LastStart { get; set; } = double.NegativeInfinity;

    /// <summary>Starts again with the first sub-item.</summary>
    public void ResetSequence() => lastIndex = -1;

    internal AudioSubItem ChooseSubItem()
    {
        // Random, but never the same one twice in a row.
        lastIndex = IsSequence || lastIndex < 0 || subItems.Count < 2
            ? IsSequence ? (lastIndex + 1) % subItems.Count : Random.Shared.Next(subItems.Count)
            : (lastIndex + 1 + Random.Shared.Next(subItems.Count - 1)) % subItems.Count;
        return subItems[lastIndex];
    }
}
