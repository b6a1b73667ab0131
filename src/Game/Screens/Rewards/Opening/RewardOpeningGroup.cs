/*
 * Switches a timeline's object and the objects that appear with it on or off together; director
 * must be assigned before the first call, and its object needs no entry in the list.
 */
using Korvu.Engine.Timelines;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>An animation and all objects that appear in it.</summary>
public sealed class RewardOpeningGroup
{
    public Timeline director = null!;
    public List<SceneObject> allItemsToActive = [];

    public void SetActive() => SetObjectsActive(true);

    public void SetInActive() => SetObjectsActive(false);

    void SetObjectsActive(bool isActive)
    {
        director.Object.SetActive(isActive);
        foreach (var item in allItemsToActive)
            item.SetActive(isActive);
    }
}
