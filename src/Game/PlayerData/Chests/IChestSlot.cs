namespace Korvu.Game.PlayerData;

/// <summary>A place on the screen for a chest.</summary>
public interface IChestSlot
{
    TrackedChest? currentChest { get; }

    /// <summary>The Zozove that it takes to open the chest now; nothing once its time is over.</summary>
    int GetChestCostToUnlock();

    void SetupChest(TrackedChest? chest, ChestOpeningManager manager);
}
