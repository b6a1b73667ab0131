namespace Korvu.Game.Screens.Shop;

/// <summary>The contents of a bundle side by side, with their numbers.</summary>
sealed class BundleContents : Component
{
    /// <summary>The distance from the upper edge of the paper to the text below the pictures.</summary>
    public const float TextTop = 386;

    public static BundleContents AddTo(SceneObject paper)
    {
        var row = paper.AddArea("Contents");
        row.Between(new(0, 1), Vector2.One, 50, -TextTop + 18, 50, 78);
        row.Object.Add<StackLayout>(
            static row => (row.IsRow, row.DividesLength, row.StretchesChildren, row.Spacing) =
                (true, true, true, new(14)));
        return row.Object.Add<BundleContents>();
    }

    public void Show(IEnumerable<ShopBundleItem> things)
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        foreach (var thing in things)
        {
            var picture = Object.AddPainting(thing.Picture ?? new DefaultItemPicture(), "Thing");
            picture.RaycastTarget = false;
            picture.Object.AddText($"×{thing.amount}", TextStyle.Number with { Size = 84 })
                .Area.Between(Vector2.Zero, new(1, 0), 0, -10, 0, -80);
        }
    }
}
