namespace Quorvell.Server;

/// <summary>What a player owns.</summary>
public interface IInventory
{
    IReadOnlyList<IInventoryItem> Items { get; }

    IReadOnlyDictionary<string, int> VirtualCurrency { get; }
}
