namespace Korvu.Game.Screens.Shop;

public sealed class XPBoostItemData : ShopItemData
{
    public int xpBoostAmount;

    public override void PopulateDescriptionBody(UILocLabelBase label) =>
        label.Set(purchagePageDescriptionBody, [LocManager.FormatNumber(xpBoostAmount)]);
}
