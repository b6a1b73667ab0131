/*
 * Contract for a slot whose chest may be null, both when read and when set up.
 */
namespace Korvu.Game.PlayerData;

public interface IChestSlot
{
    TrackedChest? currentChest { get; }

    int GetChestCostToUnlock();

    void SetupChest(TrackedChest? chest, ChestOpeningManager manager);
}
