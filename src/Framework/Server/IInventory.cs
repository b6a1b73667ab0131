namespace Quorvell.Server;

/// <summary>The items and currencies of a player.</summary>
public interface IInventory
{
    IReadOnlyList<IInventoryItem> Items { get; }

    IReadOnlyDictionary<string, int> VirtualCurrency { get; }
}
