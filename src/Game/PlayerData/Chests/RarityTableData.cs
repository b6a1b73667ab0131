namespace Korvu.Game.PlayerData;

/// <summary>A table that shows players the probability of each rarity.</summary>
public readonly struct RarityTableData(List<RarityTableData.RarityTableEntry> entries)
{
    public readonly List<RarityTableEntry> entries = entries;

    public readonly struct RarityTableEntry(int entryTitleLocID, float entryValue)
    {
        public readonly int entryTitleLocID = entryTitleLocID;
        public readonly float entryValue = entryValue;
    }
}
