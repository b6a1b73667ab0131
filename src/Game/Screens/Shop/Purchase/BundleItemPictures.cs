/*
 * Shows the pictures of a bundle's items in a row of equal widths on the purchase popup, each with
 * its amount below; AddTo builds the row once, and Show refills it.
 */
namespace Korvu.Game.Screens.Shop;

sealed class BundleItemPictures : Component
{
    public const float Height = 290;

    public static BundleItemPictures AddTo(SceneObject paper)
    {
        var row = paper.AddArea("Contents");
        // Both anchors are on the top edge, so the row reaches from 78 to 368 units below it.
        row.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 50, bottom: -78 - Height, right: 50, top: 78);
        row.Object.Add<StackLayout>(
            static layout => (layout.IsRow, layout.ChildrenHaveEqualLength, layout.StretchesChildren, layout.Spacing) =
                (true, true, true, new(14)));
        return row.Object.Add<BundleItemPictures>();
    }

    public void Show(IEnumerable<ShopBundleItem> items)
    {
        // Destroying a child can change the list of children, so the loop uses a copy.
        foreach (var child in Object.Children.ToArray())
            child.Destroy();
        foreach (var item in items)
        {
            var picture = Object.AddPainting(item.Picture ?? new DefaultItemPicture(), "Item");
            picture.IsRaycastTarget = false;
            picture.Object.AddText($"×{item.amount}", TextStyle.Number with { Size = 84 })
                .Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 0, bottom: -10, right: 0, top: -80);
        }
    }
}
