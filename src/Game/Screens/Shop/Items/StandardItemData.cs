namespace Korvu.Game.Screens.Shop;

/// <summary>An item with a single text as its description.</summary>
public sealed class StandardItemData : ShopItemData
{
    public override void PopulateDescriptionBody(UILocLabelBase label) => label.Set(purchagePageDescriptionBody);
}
