namespace Korvu.Engine.Audio;

/// <summary>A collection of sounds. They can only be played while the bank's scene object is active.</summary>
public sealed class AudioBank : Component
{
    public List<AudioCategory> Categories { get; } = [];

    IEnumerable<AudioItem> Items => Categories.SelectMany(category => category.Items).OfType<AudioItem>();

    protected override void OnEnable()
    {
        foreach (var item in Items)
            World.Audio.Add(item);
    }

    protected override void OnDisable()
    {
        foreach (var item in Items)
            World.Audio.Remove(item);
    }
}
