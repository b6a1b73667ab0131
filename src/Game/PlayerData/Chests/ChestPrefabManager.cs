namespace Korvu.Game.PlayerData;

/// <summary>Selects which of the chests and packs in a scene is visible.</summary>
public sealed class ChestPrefabManager : Component
{
    public List<ChestPrefabRarity> allChestPrefabs = [];
    public List<CardPackPrefabRarity> allCardPackPrefabs = [];

    /// <summary>The chests and packs of these managers are hidden when this manager shows one.</summary>
    public List<ChestPrefabManager> otherChestManagers = [];

    public void SelectNewChest(ChestRarityEnum rarity)
    {
        HideOthers();
        ShowChests(chest => chest.rarity == rarity);
    }

    public void SelectNewCardPack(CardPackRarityEnum rarity)
    {
        HideOthers();
        ShowCardPacks(pack => pack.rarity == rarity);
    }

    public void DeselectChests() => ShowChests(_ => false);

    public void DeselectCardPacks() => ShowCardPacks(_ => false);

    void HideOthers()
    {
        foreach (var other in otherChestManagers)
        {
            other.DeselectCardPacks();
            other.DeselectChests();
        }
    }

    void ShowChests(Predicate<ChestPrefabRarity> isShown)
    {
        foreach (var chest in allChestPrefabs)
        {
            chest.prefab.SetActive(isShown(chest));
            chest.chestFX?.SetActive(isShown(chest));
        }
    }

    void ShowCardPacks(Predicate<CardPackPrefabRarity> isShown)
    {
        foreach (var pack in allCardPackPrefabs)
            pack.prefab.SetActive(isShown(pack));
    }

    public sealed record ChestPrefabRarity(ChestRarityEnum rarity, SceneObject prefab, SceneObject? chestFX = null);

    public sealed record CardPackPrefabRarity(CardPackRarityEnum rarity, SceneObject prefab);
}
