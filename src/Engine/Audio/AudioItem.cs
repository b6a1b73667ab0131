namespace Korvu.Engine.Audio;

/// <summary>A sound that can have several variants.</summary>
public sealed class AudioItem(string id, string category, List<AudioVariant> variants)
{
    int lastChosenIndex = -1;

    public string Id => id;

    /// <summary>The name of the mixer group that plays the item.</summary>
    public string Category => category;

    public List<AudioVariant> Variants => variants;

    public float Volume { get; set; } = 1;

    /// <summary>The variants of a loop play at the same time, but only the first one is audible at the start.</summary>
    public bool IsLoop { get; init; }

    public bool ChoosesVariantsInOrder { get; init; }

    public double MinSecondsBetweenStarts { get; init; } = 0.03;

    internal double LastStartTime { get; set; } = double.NegativeInfinity;

    public void ResetSequence() => lastChosenIndex = -1;

    internal AudioVariant ChooseVariant()
    {
        if (ChoosesVariantsInOrder)
            lastChosenIndex = (lastChosenIndex + 1) % variants.Count;
        else if (lastChosenIndex < 0 || variants.Count < 2)
            lastChosenIndex = Random.Shared.Next(variants.Count);
        else
            // Chooses any variant except the previously chosen one.
            lastChosenIndex = (lastChosenIndex + 1 + Random.Shared.Next(variants.Count - 1)) % variants.Count;
        return variants[lastChosenIndex];
    }
}
