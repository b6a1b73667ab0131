/*
 * Describes one item in an Inventory. The two ids must be set at creation, and only RemainingUses
 * can be assigned again later.
 */
namespace Korvu.Records.Calls;

public sealed record InventoryItem
{
    public required string ItemId { get; init; }
    public required string ItemInstanceId { get; init; }
    public string ItemClass { get; init; } = "";

    /// <summary>Null if the item can be used without limit.</summary>
    public int? RemainingUses { get; set; }

    public DateTime? PurchaseDate { get; init; }
    public DateTime? Expiration { get; init; }
    public Dictionary<string, string>? CustomData { get; init; }
}
