using Korvu.Engine.Timelines;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>An animation and all objects that appear in it.</summary>
public sealed class RewardOpeningGroup
{
    public Timeline director = null!;
    public List<SceneObject> allItemsToActive = [];

    public void SetActive() => Switch(true);

    public void SetInActive() => Switch(false);

    void Switch(bool isOn)
    {
        director.Object.SetActive(isOn);
        foreach (var item in allItemsToActive)
            item.SetActive(isOn);
    }
}
