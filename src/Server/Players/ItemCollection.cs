using Korvu.Records.Calls;

namespace Korvu.Server.Players;

/// <summary>The player's items, such as card packs and card backs.</summary>
public sealed class ItemCollection
{
    public List<InventoryItem> Items { get; set; } = [];

    /// <summary>
    /// The id of the latest purchase. If the game receives no answer, it repeats the purchase, but must not pay twice.
    /// </summary>
    public string? LastOrder { get; set; }

    public InventoryItem? Find(string itemId) => Items.Find(item => item.ItemId == itemId);

    /// <summary>Adds an item. If it is stackable and the player already has one, only its uses increase.</summary>
    public void Add(CatalogueItem item, DateTime now)
    {
        if (item.Stackable && Find(item.ItemId) is { RemainingUses: { } uses } entry)
            entry.RemainingUses = uses + item.Uses;
        else
            Items.Add(new InventoryItem
            {
                ItemId = item.ItemId,
                ItemInstanceId = Guid.NewGuid().ToString("N"),
                ItemClass = item.ItemClass,
                RemainingUses = item.Uses > 0 ? item.Uses : null,
                PurchaseDate = now,
            });
    }

    public void Use(string itemId, int amount)
    {
        if (amount < 1 || Find(itemId) is not { RemainingUses: { } uses } entry || uses < amount)
            throw new Refusal("You do not have that many.");
        entry.RemainingUses = uses - amount;
        if (entry.RemainingUses == 0)
            Items.Remove(entry);
    }
}
