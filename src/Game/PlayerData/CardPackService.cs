namespace Korvu.Game.PlayerData;

/// <summary>The card packs that the player has not opened yet.</summary>
public sealed class CardPackService : IServiceStandard
{
    public static CardPackService instance = null!;

    public readonly OrganizedOwnedCardPackData allOwnedCardPackData = new();

    /// <summary>Invoke this when the player's packs may have changed, so that this service reads them again.</summary>
    public Action? OnCardPackDataUpdated;

    public int Count => allOwnedCardPackData.allPackByItemID.Values.Sum(static pack => pack.inventoryItem.Count);

    public void InitEssentials()
    {
        instance = this;
        OnCardPackDataUpdated += UpdateAllOwnedCardPackData;
    }

    public void InitFinal() { }

    public void UpdateAllOwnedCardPackData()
    {
        if (!ServerService.Shop.CatalogueLoaded)
            return;
        allOwnedCardPackData.allPackByItemID.Clear();
        foreach (var item in ServerService.User.Inventory.Items)
            if (item.ItemClass == catalogItemClass_bundleItem_Pack
                && ServerService.Shop.GetCatalogItem(item.ItemId) is { } pack)
                allOwnedCardPackData.allPackByItemID[item.ItemId] = new FullOwnedCardPackData(item.ItemId, item, pack);
    }
}
