namespace Korvu.Game.Screens.Shop;

/// <summary>Shows the items in a bundle side by side, with their amounts.</summary>
sealed class BundleContents : Component
{
    /// <summary>The distance from the top of the popup's paper to the description below the pictures.</summary>
    public const float DescriptionTop = 386;

    public static BundleContents AddTo(SceneObject paper)
    {
        var row = paper.AddArea("Contents");
        row.FillPart(new(0, 1), Vector2.One, 50, -DescriptionTop + 18, 50, 78);
        row.Object.Add<StackLayout>(
            static layout => (layout.IsRow, layout.SharesLengthEqually, layout.StretchesChildren, layout.Spacing) =
                (true, true, true, new(14)));
        return row.Object.Add<BundleContents>();
    }

    public void Show(IEnumerable<ShopBundleItem> items)
    {
        foreach (var child in Object.Children.ToArray())
            child.Destroy();
        foreach (var item in items)
        {
            var picture = Object.AddPainting(item.Picture ?? new DefaultItemPicture(), "Item");
            picture.IsRaycastTarget = false;
            picture.Object.AddText($"×{item.amount}", TextStyle.Number with { Size = 84 })
                .Area.FillPart(Vector2.Zero, new(1, 0), 0, -10, 0, -80);
        }
    }
}
