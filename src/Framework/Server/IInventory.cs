/*
 * Read-only view of a player's items and virtual currency amounts.
 */
namespace Quorvell.Server;

public interface IInventory
{
    IReadOnlyList<IInventoryItem> Items { get; }

    IReadOnlyDictionary<string, int> VirtualCurrency { get; }
}
