using Korvu.Records.Calls;

namespace Korvu.Server.Players;

/// <summary>The player's items from the catalogues: packs, card backs and bundles.</summary>
public sealed class ItemCollection
{
    public List<InventoryItem> Items { get; set; } = [];

    /// <summary>
    /// The id of the latest purchase. A client that receives no answer repeats its order, and must not pay twice.
    /// </summary>
    public string? LastOrder { get; set; }

    public InventoryItem? Find(string itemId) => Items.Find(item => item.ItemId == itemId);

    /// <summary>Adds one item. Stackable items share an entry.</summary>
    public void Add(CatalogueItem item, DateTime now)
    {
        if (item.Stackable && Find(item.ItemId) is { RemainingUses: { } uses } pile)
            pile.RemainingUses = uses + item.Uses;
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
        if (amount < 1 || Find(itemId) is not { RemainingUses: { } uses } pile || uses < amount)
            throw new Refusal("You do not have that many.");
        pile.RemainingUses = uses - amount;
        if (pile.RemainingUses == 0)
            Items.Remove(pile);
    }
}
