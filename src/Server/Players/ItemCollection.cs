using Korvu.Records.Calls;

namespace Korvu.Server.Players;

/// <summary>What a player owns of the catalogues: packs, card backs, bundles.</summary>
public sealed class ItemCollection
{
    public List<InventoryItem> Items { get; set; } = [];

    /// <summary>The latest purchase. Who hears no answer sends his order again, and must not pay twice.</summary>
    public string? LastOrder { get; set; }

    public InventoryItem? Find(string itemId) => Items.Find(item => item.ItemId == itemId);

    /// <summary>Adds one piece. Stackable items lie on one pile.</summary>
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
