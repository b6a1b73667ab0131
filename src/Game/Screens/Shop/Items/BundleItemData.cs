/*
 * Describes a bundle as a text with one line for each item in it.
 */
using System.Text;

namespace Korvu.Game.Screens.Shop;

/// <summary>Several items for one price.</summary>
public sealed class BundleItemData : ShopItemData
{
    public List<ShopBundleItem>? bundleItems;

    public override void PopulateDescriptionBody(UILocLabelBase label) => label.SetTextDirectly(DescribeContents);

    string DescribeContents()
    {
        // A missing list is logged and gives an empty text; an empty list gives the same text
        // without an error.
        if (bundleItems is null)
        {
            Log.Error("Bundle items missing - malformed BundleItemData. Cannot get localised string");
            return "";
        }
        var lines = new StringBuilder();
        foreach (var item in bundleItems)
        {
            // The amount fills the placeholder of the item's text. A failed lookup spoils only its
            // own line, and the loop goes on.
            var status = LocManager.TryGetTextViaLocHashID(
                new LocStruct(item.bundleItemName, [$"{item.amount}"]), out var itemText);
            lines.Append("- ").Append(status == LocManager.LocStatus.Success ? itemText : "LOCALISATION ERROR!")
                .Append('\n');
        }
        return lines.ToString();
    }
}
