/*
 * Expires the tile as soon as OnItemPurchased is raised, or at the next check if the data already
 * marks the bundle as bought.
 */
namespace Korvu.Game.Screens.Shop;

/// <summary>Disappears when the player has bought the bundle.</summary>
public sealed class UI_Shop_Item_Bundle : UI_Shop_Item
{
    public override void PopulateItem(ShopItemData item)
    {
        base.PopulateItem(item);
        if (!item.hasBeenPurchasedPreviously)
            item.OnItemPurchased += ExpireItem;
    }

    public override void ChecksWhenActive()
    {
        base.ChecksWhenActive();
        if (cachedData is { hasBeenPurchasedPreviously: true } && !ItemExpired)
            ExpireItem();
    }
}
