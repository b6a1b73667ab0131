/*
 * Goes through the bank's categories once, in order, and keeps the first occurrence of each item.
 */
using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Removes duplicate sounds from a bank. Currently unused.</summary>
public sealed class Au_QueryCardExistence : Component
{
    public AudioBank controller = null!;
    /// <summary>
    /// Holds the items met so far in all categories, so a repeat in another category is found too.
    /// </summary>
    public List<AudioItem> items = [];

    protected override void Start()
    {
        controller = Get<AudioBank>()!;
        // Repeats are set to null instead of being removed, so the indexes stay valid during the
        // loop.
        foreach (var categoryItems in controller.Categories.Select(category => category.Items))
            for (var i = 0; i < categoryItems.Count; i++)
                if (categoryItems[i] is not { } item)
                    continue;
                else if (items.Contains(item))
                    categoryItems[i] = null;
                else
                    items.Add(item);
    }
}
