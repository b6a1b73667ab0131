namespace Korvu.Game.Screens.Shop;

/// <summary>A boost, which gives extra experience in the next matches.</summary>
public sealed class XPBoostItemData : ShopItemData
{
    public int xpBoostAmount;

    public override void PopulateDescriptionBody(UILocLabelBase label) =>
        label.Set(purchagePageDescriptionBody, [LocManager.FormatNumber(xpBoostAmount)]);
}
