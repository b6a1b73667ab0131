namespace Korvu.Game.PlayerData;

/// <summary>A slot on the screen that can show a chest.</summary>
public interface IChestSlot
{
    TrackedChest? currentChest { get; }

    /// <summary>The price in Zozove for opening the chest now. 0 if the chest's waiting time is over.</summary>
    int GetChestCostToUnlock();

    void SetupChest(TrackedChest? chest, ChestOpeningManager manager);
}
