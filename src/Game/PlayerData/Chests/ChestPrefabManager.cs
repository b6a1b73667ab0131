/*
 * Shows the chests or card packs of one rarity by switching scene objects on and off. A selection
 * first clears the managers in otherChestManagers, so that nothing selected there stays visible
 * beside it. Chests and packs are switched separately.
 */
namespace Korvu.Game.PlayerData;

/// <summary>Selects which of the chests and packs in a scene is visible.</summary>
public sealed class ChestPrefabManager : Component
{
    public List<ChestPrefabRarity> allChestPrefabs = [];
    public List<CardPackPrefabRarity> allCardPackPrefabs = [];
    public List<ChestPrefabManager> otherChestManagers = [];

    public void SelectNewChest(ChestRarityEnum rarity)
    {
        DeselectInOtherManagers();
        SelectChests(chest => chest.rarity == rarity);
    }

    public void SelectNewCardPack(CardPackRarityEnum rarity)
    {
        DeselectInOtherManagers();
        SelectCardPacks(pack => pack.rarity == rarity);
    }

    public void DeselectChests() => SelectChests(_ => false);

    public void DeselectCardPacks() => SelectCardPacks(_ => false);

    /// <summary>
    /// The deselect methods called here do not call this method in turn, so managers may list each
    /// other without an endless loop.
    /// </summary>
    void DeselectInOtherManagers()
    {
        foreach (var other in otherChestManagers)
        {
            other.DeselectCardPacks();
            other.DeselectChests();
        }
    }

    /// <summary>
    /// Sets each chest on or off, so the previous selection needs no separate reset. Chests that
    /// share a rarity appear together.
    /// </summary>
    void SelectChests(Predicate<ChestPrefabRarity> isSelected)
    {
        foreach (var chest in allChestPrefabs)
        {
            chest.prefab.SetActive(isSelected(chest));
            chest.chestFX?.SetActive(isSelected(chest));
        }
    }

    void SelectCardPacks(Predicate<CardPackPrefabRarity> isSelected)
    {
        foreach (var pack in allCardPackPrefabs)
            pack.prefab.SetActive(isSelected(pack));
    }

    public sealed record ChestPrefabRarity(ChestRarityEnum rarity, SceneObject prefab, SceneObject? chestFX = null);

    public sealed record CardPackPrefabRarity(CardPackRarityEnum rarity, SceneObject prefab);
}
