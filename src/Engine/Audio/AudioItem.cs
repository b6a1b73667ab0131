namespace Korvu.Engine.Audio;

/// <summary>
/// A sound with an id. Its sub-items are variants: by default, one of them is chosen at random each time it plays.
/// </summary>
public sealed class AudioItem(string id, string category, List<AudioSubItem> subItems)
{
    int lastIndex = -1;

    public string Id => id;

    /// <summary>The name of the mixer group that plays the item.</summary>
    public string Category => category;

    public List<AudioSubItem> SubItems => subItems;

    public float Volume { get; set; } = 1;

    /// <summary>
    /// Whether the item plays until it is stopped. All sub-items of a loop play together: the first one is audible,
    /// and the others can be faded in.
    /// </summary>
    public bool IsLoop { get; init; }

    /// <summary>Whether the sub-items are played in order instead of at random.</summary>
    public bool IsSequence { get; init; }

    /// <summary>
    /// How many seconds must pass before the item can start again. The same sound twice at once would only be louder.
    /// </summary>
    public double MinInterval { get; init; } = 0.03;

    internal double LastStartTime { get; set; } = double.NegativeInfinity;

    /// <summary>Makes the first sub-item the next one to be played.</summary>
    public void ResetSequence() => lastIndex = -1;

    internal AudioSubItem ChooseSubItem()
    {
        if (IsSequence)
            lastIndex = (lastIndex + 1) % subItems.Count;
        else if (lastIndex < 0 || subItems.Count < 2)
            lastIndex = Random.Shared.Next(subItems.Count);
        else
            // Chooses any sub-item except the last one.
            lastIndex = (lastIndex + 1 + Random.Shared.Next(subItems.Count - 1)) % subItems.Count;
        return subItems[lastIndex];
    }
}
