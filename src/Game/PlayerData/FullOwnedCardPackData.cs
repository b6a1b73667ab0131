/*
 * Joins an item id with the matching inventory item and catalog item, storing the references as
 * given, without checks.
 */
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.PlayerData;

/// <summary>The unopened packs of one kind.</summary>
public sealed class FullOwnedCardPackData(string itemID, PlayFabInventoryItem inventoryItem, ICatalogItem catalogItem)
{
    public string itemID = itemID;
    public PlayFabInventoryItem inventoryItem = inventoryItem;
    public ICatalogItem catalogItem = catalogItem;
}
