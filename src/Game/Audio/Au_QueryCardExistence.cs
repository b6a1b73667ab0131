using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>
/// Leaves each item of the bank beside it only in the first place where it stands.
/// Idle: <c>SoundFiles</c> loads each item once.
/// </summary>
public sealed class Au_QueryCardExistence : Component
{
    public AudioBank controller = null!;
    public List<AudioItem> items = [];

    protected override void Start()
    {
        controller = Get<AudioBank>()!;
        foreach (var places in controller.Categories.Select(category => category.Items))
            for (var i = 0; i < places.Count; i++)
                if (places[i] is not { } item)
                    continue;
                else if (items.Contains(item))
                    places[i] = null;
                else
                    items.Add(item);
    }
}
