namespace Korvu.Game.PlayerData;

public interface IChestSlot
{
    TrackedChest? currentChest { get; }

    /// <summary>The price in Zozove for opening the chest before its waiting time is over.</summary>
    int GetChestCostToUnlock();

    void SetupChest(TrackedChest? chest, ChestOpeningManager manager);
}
