namespace Korvu.Engine.Audio;

/// <summary>Sounds that can only be played while this component is active.</summary>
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
