/*
 * Presents a wrapped server item as an IInventoryItem. Count starts at the remaining uses, or at 1
 * if none are given, and changes to Count or CustomData stay in this object.
 */
using Korvu.Records.Calls;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

public sealed class PlayFabInventoryItem(InventoryItem item) : IInventoryItem
{
    public string ItemId => item.ItemId;

    public string ItemClass => item.ItemClass;

    public string ItemInstanceId => item.ItemInstanceId;

    public int Count { get; set; } = item.RemainingUses ?? 1;

    public DateTime? PurchaseDate => item.PurchaseDate;

    public DateTime? Expires => item.Expiration;

    public IDictionary<string, string> CustomData { get; } = new Dictionary<string, string>(item.CustomData ?? []);
}
