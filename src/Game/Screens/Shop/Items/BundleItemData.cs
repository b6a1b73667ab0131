using System.Text;

namespace Korvu.Game.Screens.Shop;

/// <summary>A bundle: several items for one price.</summary>
public sealed class BundleItemData : ShopItemData
{
    public List<ShopBundleItem>? bundleItems;

    public override void PopulateDescriptionBody(UILocLabelBase label) => label.SetTextDirectly(DescribeContents);

    string DescribeContents()
    {
        if (bundleItems is null)
        {
            Log.Error("Bundle items missing - malformed BundleItemData. Cannot get localised string");
            return "";
        }
        var lines = new StringBuilder();
        foreach (var item in bundleItems)
            lines.Append("- ")
                .Append(LocManager.TryGetTextViaLocHashID(new LocStruct(item.bundleItemName, [$"{item.amount}"]),
                    out var text) == LocManager.LocStatus.Success
                    ? text : "LOCALISATION ERROR!").Append('\n');
        return lines.ToString();
    }
}
