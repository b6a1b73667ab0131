namespace Korvu.Game.Screens.Shop;

/// <summary>One kind of item in a bundle, with its amount.</summary>
public sealed class ShopBundleItem(LocID bundleItemName, int amount)
{
    public LocID bundleItemName = bundleItemName;
    public int amount = amount;

    public Artwork? Picture { get; init; }
}
