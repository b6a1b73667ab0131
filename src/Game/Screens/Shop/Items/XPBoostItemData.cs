namespace Korvu.Game.Screens.Shop;

public sealed class XPBoostItemData : ShopItemData
{
    /// <summary>Matches and quests bring double XP until the player has received this much extra.</summary>
    public int xpBoostAmount;

    public override void PopulateDescriptionBody(UILocLabelBase label) =>
        label.Set(purchagePageDescriptionBody, [LocManager.FormatNumber(xpBoostAmount)]);
}
