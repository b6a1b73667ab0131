using System.Text;

namespace Korvu.Game.Screens.Shop;

/// <summary>Several things for one price.</summary>
public sealed class BundleItemData : ShopItemData
{
    public List<ShopBundleItem>? bundleItems;

    public override void PopulateDescriptionBody(UILocLabelBase label) => label.SetTextDirectly(Contents);

    string Contents()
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
