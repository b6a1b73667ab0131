using Korvu.Records.Calls;

namespace Korvu.Server.Players;

/// <summary>The player's items, such as card packs and card backs.</summary>
public sealed class ItemCollection
{
    public List<InventoryItem> Items { get; set; } = [];

    /// <summary>The id of the latest purchase. If the game sends it again, the player pays only once.</summary>
    public string? LastOrder { get; set; }

    public InventoryItem? Find(string itemId) => Items.Find(item => item.ItemId == itemId);

    public void Add(CatalogueItem item, DateTime now)
    {
        if (item.Stackable && Find(item.ItemId) is { RemainingUses: { } remainingUses } ownedItem)
            ownedItem.RemainingUses = remainingUses + item.Uses;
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
        if (amount < 1 || Find(itemId) is not { RemainingUses: { } remainingUses } item || remainingUses < amount)
            throw new Refusal("You do not have that many.");
        item.RemainingUses = remainingUses - amount;
        if (item.RemainingUses == 0)
            Items.Remove(item);
    }
}
