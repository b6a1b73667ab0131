/*
 * Builds the objects of the reward row and connects them to the scroller's fields and handlers.
 * AddTo creates the children from back to front, so their order decides what covers what. The
 * points and the spacing made here are what the scroller later measures offsets against. The skip
 * button is not made here and must be assigned before SetupRewards uses it.
 */
using Korvu.Engine.Text;
using Ozl.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

public sealed partial class UI_RewardOpening_RewardScroller
{
    internal static UI_RewardOpening_RewardScroller AddTo(SceneObject parent, RarityGemRow gemRow)
    {
        var area = parent.AddArea("Rewards");
        area.Fill(bottom: 220);
        return area.Object.Add<UI_RewardOpening_RewardScroller>(scroller =>
        {
            (scroller.rect, scroller.gemRow) = (area, gemRow);
            // The invisible image gives the whole area a surface for clicks, which the button
            // turns into ShowNextCard.
            area.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
            area.Object.Add<Button>().OnClick += scroller.ShowNextCard;
            // Stays off until UpdateSuspenseEffects finds a trembling item of high rarity.
            area.Object.Add<QuietMusic>(static quietMusic => quietMusic.Enabled = false);
            // Comes before the content, so it darkens what lies behind the rewards and not the
            // rewards themselves.
            scroller.darkOverlay = AddOverlay(Color.Parse("#12063A"));
            // Paints nothing until ChestArtwork is set.
            scroller.chestPainting = area.Object.AddPainting(new CustomArtwork(static (_, _) => { }), "Chest");
            scroller.chestPainting.IsRaycastTarget = false;
            scroller.chestPainting.Area.Place(new(0.5f, 0), new(0, -40), new(420, 380), pivot: new(0.5f, 0));
            scroller.chestPainting.Object.SetActive(false);
            scroller.contentHolder = area.Object.AddArea("Content");
            // ItemDistance uses the same Spacing, so one step in the layout equals an offset of
            // one.
            scroller.layoutGroup = scroller.contentHolder.Object.Add<StackLayout>(static row =>
                (row.IsRow, row.Spacing, row.Alignment) = (true, new(Spacing), new(0, 0.5f)));
            // GetOffsetFromCenter measures from the first point, and the rewards fly out of the
            // second, which lies 180 lower.
            scroller.centerScreen = AddPoint("Centre", y: 0);
            scroller.chestCenter = AddPoint("Chest", y: -180);
            scroller.scrollRect = area.Object.Add<KorvuScrollRect>(scrollRect =>
            {
                (scrollRect.Content, scrollRect.ScrollsHorizontally, scrollRect.ScrollsVertically) =
                    (scroller.contentHolder, true, false);
                (scrollRect.OnBeginDragEvent, scrollRect.OnEndDragEvent) =
                    (scroller.StartDragging, scroller.EndDragging);
            });
            // Comes after the content, so the flash covers the rewards too.
            scroller.flashOverlay = AddOverlay(Color.White);
            var titlePainting = area.Object.AddPainting(new ArchedWord(""), "Title");
            titlePainting.IsRaycastTarget = false;
            titlePainting.Area.Place(new(0.5f, 1), default, new(1300, 160));
            scroller.title = titlePainting.Object.Add<ArchedLabel>();

            // UpdateArrows relies on this order: index 0 is the left arrow and index 1 the right
            // one.
            scroller.arrows = [AddArrow(side: -1), AddArrow(side: 1)];

            // Belongs to the parent because it stands in the strip of 220 that the reward area
            // leaves free at the bottom.
            var sign = parent.AddWoodBoard(Palette.Red, hasRivets: true);
            sign.Area.Place(Vector2.Zero, new(60, 44), new(430, 92));
            (scroller.newCardsSign, scroller.newCardsLabel) =
                (sign.Object, sign.Object.AddLabel(textId: 0, TextStyle.Button));
            scroller.newCardsLabel.Area.Fill(left: 34, bottom: 4, right: 34, top: 4);
            sign.Object.SetActive(false);

            Button AddArrow(int side)
            {
                var arrow = area.Object.AddArrowButton(side, scroller.ScrollPage);
                // The sign of side mirrors the margin: -1 gives 24 to the right of the left edge,
                // 1 gives 24 to the left of the right edge.
                arrow.Area.Place(new(side < 0 ? 0 : 1, 0.5f), new(-24 * side, -40), arrow.Area.SizeDelta);
                return arrow;
            }

            Image AddOverlay(Color color)
            {
                var overlay = area.Object.AddArea("Overlay");
                // The area ends 220 above the parent's lower edge, so -260 takes the overlay 40
                // past that edge.
                overlay.Fill(left: -80, bottom: -260, right: -80);
                // Starts transparent and lets clicks through to the area.
                return overlay.Object.Add<Image>(
                    image => (image.Color, image.IsRaycastTarget) = (color.WithAlpha(0), false));
            }

            SceneObject AddPoint(string name, float y)
            {
                var point = area.Object.AddArea(name);
                point.Place(new(0.5f), new(0, y), size: default);
                return point.Object;
            }
        });
    }
}
