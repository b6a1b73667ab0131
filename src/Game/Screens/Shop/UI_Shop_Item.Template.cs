/*
 * Builds the templates for the shop's tiles in code, and holds the layout and animation that
 * depend on their parts. CreateTemplate makes the common tile, stores its parts in the item's
 * fields and then lets each kind add or replace parts. ArrangeSmallTile later refits a finished
 * tile for a shelf or the counter. Sizes are measured down from the top of the tile, with
 * CounterTop as the line on which the picture stands.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Game.Screens.Shop;

public partial class UI_Shop_Item
{
    /// <summary>The distance from the top of a large tile to the shop counter below the tile's picture.</summary>
    internal const float CounterTop = 530;

    /// <summary>
    /// The price tag ends at 530 + 62 + 132 = 724, so this height leaves 2 below it.
    /// </summary>
    internal const float LargeItemHeight = 726;

    internal static readonly Color PriceColor = Color.Parse("#7A431C");

    static readonly Color OwnedColor = Color.Parse("#2C8A50");

    ArtworkImage priceTag = null!;
    SceneObject priceRow = null!;

    /// <summary>
    /// A bundle also has a paper with the time left. The ropes and the hourglass are children of
    /// that paper, so hiding timeLeftContainer hides them too.
    /// </summary>
    internal static Template Bundle { get; } = CreateTemplate<UI_Shop_Item_Bundle>(width: 316, static item =>
    {
        item.priceTag.Artwork = new PaperSheet(Color.Parse("#FFD768"));
        var timePaper = item.visualsContainer.AddPaper();
        timePaper.IsRaycastTarget = false;
        timePaper.Area.Place(new(0.5f, 1), new(0, 0), new(304, 50));
        foreach (var anchorX in (ReadOnlySpan<float>)[0.07f, 0.93f])
            timePaper.Object.AddRope(thickness: 8, isUpright: true)
                .Area.Place(new(anchorX, 1), new(0, -6), new(8, 90), pivot: new(0.5f, 0));
        // This moves the paper for one-time items from beside the counter to the top of the tile,
        // 58 lower than the time paper.
        RectTransform.Of(item.oneTimeOnlyContainer).Place(new(0.5f, 1), new(0, -58), new(190, 44));
        timePaper.Object.AddCustomPainting(static (canvas, area) =>
            canvas.DrawIcon("hourglass", Skia.Point(area.MidX, area.MidY), area.Height, Skia.Hex("#C23A2A")),
            name: "Hourglass")
            .Area.Place(new(0, 0.5f), new(12, 0), new(34));
        (item.timeLeftContainer, item.timeLeftLabel) =
            (timePaper.Object, timePaper.Object.AddLabel(0, TextStyle.PaperTitle with { Size = 30 }));
        item.timeLeftLabel.Area.Fill(48, 0, 8);
    });

    /// <summary>
    /// The cover lies over the price, so while it is shown the remaining time stands in the price's
    /// place.
    /// </summary>
    internal static Template Boost { get; } = CreateTemplate<UI_Shop_Item_Boost>(width: 300, static item =>
        item.boostInUseBlocker = item.AddPriceCover(cover =>
        {
            cover.AddCustomPainting(static (canvas, area) =>
                canvas.DrawIcon("sands-of-time", Skia.Point(area.MidX, area.MidY), area.Height, Skia.Hex("#2C8A50")),
                name: "InUse")
                .Area.Place(new(0, 0.5f), new(8, 0), new(36));
            item.remainingBoostText = cover.AddText("", TextStyle.PaperTitle with { Size = 30, Color = OwnedColor });
            item.remainingBoostText.Area.Fill(42, 0, 6);
        }));

    /// <summary>
    /// Pack and Zozove use the plain tile type, so both templates carry the name UI_Shop_Item.
    /// </summary>
    internal static Template Pack { get; } = CreateTemplate<UI_Shop_Item>(width: 244);

    internal static Template Zozove { get; } = CreateTemplate<UI_Shop_Item>(width: 244);

    internal static Template CardBack { get; } = CreateTemplate<UI_Shop_Item_CardBack>(width: 248, static item =>
    {
        item.SoldOutBlocker = item.AddPriceCover(static cover =>
            cover.AddLabel(LocIDs.Shop_Owned,
                TextStyle.PaperTitle with { Size = 34, Color = OwnedColor }).Area.Fill(6, 0, 6));
        // The tile is too small for the text "Once only", so it has a badge instead.
        item.oneTimeOnlyContainer.Destroy();
        // The call returns the text, and its parent is the badge. The field must hold the badge,
        // so that hiding the container hides both.
        item.oneTimeOnlyContainer = item.itemImage.Object.AddTextInBadge("1×").Object.Parent!;
        RectTransform.Of(item.oneTimeOnlyContainer).Place(new(0.5f, 0), new(70, 50), new(56), pivot: new(0.5f));
    });

    /// <summary>
    /// Refits a tile for the upper row, on the shelf, or the lower row, on the counter. The tile
    /// must already have its final width, because the picture and the price tag take their widths
    /// from it.
    /// </summary>
    internal void ArrangeSmallTile(bool isOnShelf)
    {
        // Two rows of small tiles are as high as one large tile. Only the lower row stands on the counter.
        const float counterTopInLowerRow = CounterTop - UI_Shop_SmallItemSlot.UpperRowHeight;
        var surfaceDistanceFromTop = isOnShelf ? UI_Shop_SmallItemSlot.ShelfDistanceFromTop : counterTopInLowerRow;
        PlacePicture(surfaceDistanceFromTop, new(rectTransform.Size.X - 32, surfaceDistanceFromTop));
        // On the shelf the tag overlaps the surface by 8. On the counter it hangs 62 below, as on
        // a large tile.
        priceTag.Area.PlaceTopLeft(8, surfaceDistanceFromTop + (isOnShelf ? -8 : 62), rectTransform.Size.X - 16, 96);
        // The cast throws if a title is another kind of label, so a change to AddLabel's result
        // would show up here.
        foreach (var title in (ReadOnlySpan<UILocLabelBase>)[smallTitle, largeTitle])
        {
            ((UILocLabelTextMesh)title).TextMesh.FontSize = 28;
            title.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, 6, -48, 6, 4);
        }
        // In a tag 96 high, the title takes 4 to 48 from the top and the price 6 to 46 from the
        // bottom, so they do not overlap.
        RectTransform.Of(priceRow).SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 14, 6, 10, -46);
        ((UILocLabelTextMesh)priceLabel).TextMesh.FontSize = 33;
        // The ropes are found by name. A tag on the shelf does not hang, so it shows none.
        foreach (var rope in priceTag.Object.Children.Where(static child => child.Name == "Rope"))
            rope.SetActive(!isOnShelf);
    }

    /// <summary>
    /// The picture waits flat for the delay and then rises from the surface, because its pivot is
    /// at its lower edge. Ease.OutBack takes it a little past full height before it settles.
    /// </summary>
    internal void PlayEntrance(float delay)
    {
        itemImage.Object.LocalScale = new(1, 0.001f, 1);
        itemImage.Object.ScaleTo(1, 0.38f).WithEase(Ease.OutBack).WithDelay(delay);
    }

    /// <summary>
    /// Each template builds the whole tree and fills the fields of the new item. The width is that
    /// of a large tile.
    /// </summary>
    static Template CreateTemplate<T>(float width, Action<T>? customise = null) where T : UI_Shop_Item, new() =>
        new(typeof(T).Name, root =>
        {
            root.Layer = Layers.UI;
            var rect = RectTransform.Of(root);
            rect.SizeDelta = new(width, LargeItemHeight);
            root.Add<T>(item =>
            {
                item.rectTransform = rect;
                var visuals = root.AddArea("Visuals");
                visuals.Fill();
                item.visualsContainer = visuals.Object;
                // The clear image gives the button an area that receives the pointer. The picture
                // and the papers are not raycast targets, so clicks on them reach the button.
                item.itemButton = visuals.Object.Add<Image>(
                    static image => image.Color = Color.Clear).Object.Add<Button>();
                item.itemButton.OnClick += item.UI_OnItemSelected;
                item.itemImage = visuals.Object.AddPainting(new DefaultItemPicture(), "Picture");
                item.itemImage.IsRaycastTarget = false;
                // The picture stands 4 below the counter's top line and is 468 high, so it starts
                // 66 below the top of the tile. It is 14 wider than the tile on each side.
                item.PlacePicture(CounterTop + 4, new(width + 28, CounterTop - 62));
                item.itemButton.StateChanged += item.ScalePicture;

                item.priceTag = visuals.Object.AddPaper();
                item.priceTag.IsRaycastTarget = false;
                item.priceTag.Area.PlaceTopLeft(8, CounterTop + 62, width - 16, 132);
                // The ropes rise 32 above the tag, to 30 below the counter's top line, so the tag
                // seems to hang from the counter.
                foreach (var anchorX in (ReadOnlySpan<float>)[0.18f, 0.82f])
                    item.priceTag.Object.AddRope(thickness: 8, isUpright: true)
                        .Area.Place(new(anchorX, 1), new(0, -2), new(8, 34), pivot: new(0.5f, 0));
                var paper = item.priceTag.Object;
                item.smallTitle = paper.AddLabel(0, TextStyle.PaperTitle with { Size = 35 });
                item.largeTitle = paper.AddLabel(0, TextStyle.PaperTitle with { Size = 35 });
                // Both titles take the same place on the tag.
                foreach (var title in (ReadOnlySpan<UILocLabelBase>)[item.smallTitle, item.largeTitle])
                    title.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, 10, -78, 10, 6);
                var row = paper.AddArea("Price");
                row.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 8, 4, 8, -60);
                item.priceRow = row.Object;
                row.Object.AddCoin().Area.Place(new(0, 0.5f), new(0, 0), new(42));
                item.priceLabel = row.Object.AddLabel(0, TextStyle.PaperTitle with { Size = 38, Color = PriceColor });
                item.priceLabel.Area.Fill(52, 0, 0);

                var discount = visuals.Object.AddCustomPainting(static (canvas, area) =>
                    Emblems.PaintBurst(canvas, Skia.Point(area.MidX, area.MidY), area.Width / 2, Skia.Hex("#F0384A")),
                    overhang: 12, "Discount");
                // The burst passes the right edge by 16: on a tile 244 wide it runs from 144 to
                // 260.
                discount.Area.PlaceTopLeft(width - 100, CounterTop - 70, 116, 116);
                discount.Object.LocalAngles = new(0, 0, -9);
                (item.discountContainer, item.discountLabel) =
                    (discount.Object, discount.Object.AddLabel(0, TextStyle.Caption));
                item.discountLabel.Area.Fill(10, 20, 10, 20);
                var oneTimePaper = visuals.Object.AddPaper(Palette.PaleYellow);
                oneTimePaper.IsRaycastTarget = false;
                oneTimePaper.Area.PlaceTopLeft(10, CounterTop - 40, 150, 44);
                oneTimePaper.Object.AddLabel(LocIDs.Shop_OneTimePurchase, TextStyle.Body with { Size = 28 });
                item.oneTimeOnlyContainer = oneTimePaper.Object;
                item.amountLabel = visuals.Object.AddText("", TextStyle.Number);
                item.amountLabel.Area.PlaceTopLeft(10, CounterTop - 84, width - 20, 70);
                // This runs last, because the kinds change parts that must exist by then, such as
                // the price row and oneTimeOnlyContainer.
                customise?.Invoke(item);
            });
        });

    /// <summary>
    /// The pivot at the lower edge keeps the picture on its surface whenever its scale changes.
    /// </summary>
    void PlacePicture(float surfaceDistanceFromTop, Vector2 size) =>
        itemImage.Area.Place(new(0.5f, 1), new(0, -surfaceDistanceFromTop), size, pivot: new(0.5f, 0));

    /// <summary>
    /// The cover is a child of the price row, so it follows when ArrangeSmallTile moves the row.
    /// Its negative margins reach past the row to hide the coin and the price fully.
    /// </summary>
    SceneObject AddPriceCover(Action<SceneObject> addContent)
    {
        var cover = priceRow.AddPainting(new PaperSheet(Palette.Cream) { OutlineWidth = 0, ShadowSize = 0 }, "Slip");
        cover.IsRaycastTarget = false;
        cover.Area.Fill(-10, -9, -4, -4);
        addContent(cover.Object);
        return cover.Object;
    }

    /// <summary>
    /// Any state other than hovered or pressed brings the picture back to its normal size.
    /// </summary>
    void ScalePicture(SelectableState state) => itemImage.Object.ScaleTo(state switch
    {
        SelectableState.Hovered => 1.05f,
        SelectableState.Pressed => 0.94f,
        _ => 1,
    }, 0.2f).WithEase(Ease.OutBack);
}
