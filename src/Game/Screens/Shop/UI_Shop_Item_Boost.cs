using Korvu.Game.Backend;

namespace Korvu.Game.Screens.Shop;

/// <summary>A boost waits while another one is at work.</summary>
public sealed class UI_Shop_Item_Boost : UI_Shop_Item
{
    public SceneObject boostInUseBlocker = null!;

    public override void PopulateItem(ShopItemData item)
    {
        base.PopulateItem(item);
        item.OnItemPurchased += CheckBoostActive;
    }

    public override void ChecksWhenActive()
    {
        base.ChecksWhenActive();
        CheckBoostActive();
    }

    public void CheckBoostActive()
    {
        var isInUse = ServerService.User.Inventory.VirtualCurrency.GetValueOrDefault(VirtualCurrencies.XPBoost) > 0;
        boostInUseBlocker.SetActive(isInUse);
        itemButton.Interactable = !isInUse;
    }
}
