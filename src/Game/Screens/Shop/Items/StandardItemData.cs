namespace Korvu.Game.Screens.Shop;

/// <summary>An item that one text describes.</summary>
public sealed class StandardItemData : ShopItemData
{
    public override void PopulateDescriptionBody(UILocLabelBase label) => label.Set(purchagePageDescriptionBody);
}
