namespace Korvu.Game.Screens.Shop;

/// <summary>One kind of item in a bundle, and how many of it the bundle contains.</summary>
public sealed class ShopBundleItem(LocID bundleItemName, int amount)
{
    public LocID bundleItemName = bundleItemName;
    public int amount = amount;

    public Artwork? Picture { get; init; }
}
