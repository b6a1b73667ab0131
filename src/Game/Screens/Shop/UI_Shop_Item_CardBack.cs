/*
 * Leaves a bought card back in the shop but covers it, both when it is filled and right after a
 * purchase.
 */
namespace Korvu.Game.Screens.Shop;

public sealed class UI_Shop_Item_CardBack : UI_Shop_Item
{
    public SceneObject SoldOutBlocker = null!;

    public override void PopulateItem(ShopItemData item)
    {
        base.PopulateItem(item);
        SoldOutBlocker.SetActive(item.hasBeenPurchasedPreviously);
        item.OnItemPurchased += CardBackPurchased;
    }

    void CardBackPurchased() => SoldOutBlocker.SetActive(true);
}
