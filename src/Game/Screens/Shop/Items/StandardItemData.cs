namespace Korvu.Game.Screens.Shop;

/// <summary>A shop item with a fixed description.</summary>
public sealed class StandardItemData : ShopItemData
{
    public override void PopulateDescriptionBody(UILocLabelBase label) => label.Set(purchagePageDescriptionBody);
}
