namespace Korvu.Game.Screens.Shop;

/// <summary>A boost. It cannot be bought while another one is active.</summary>
public sealed class UI_Shop_Item_Boost : UI_Shop_Item
{
    public SceneObject boostInUseBlocker = null!;
    internal UILocLabelTextMesh boostLeft = null!;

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
        var remainingBoost = ServerService.User.Inventory.VirtualCurrency.GetValueOrDefault(VirtualCurrencies.XPBoost);
        var isInUse = remainingBoost > 0;
        boostInUseBlocker.SetActive(isInUse);
        boostLeft.Set(LocIDs.Shop_BoostWaits, [LocManager.WriteNumber(remainingBoost)]);
        itemButton.Interactable = !isInUse;
    }
}
