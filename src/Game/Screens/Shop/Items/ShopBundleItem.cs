/*
 * Holds the text ID and amount that BundleItemData turns into one line.
 */
namespace Korvu.Game.Screens.Shop;

public sealed class ShopBundleItem(LocID bundleItemName, int amount)
{
    public LocID bundleItemName = bundleItemName;
    public int amount = amount;

    public Artwork? Picture { get; init; }
}
