using Korvu.Engine.Text;
using Ozl.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

public sealed partial class UI_RewardOpening_RewardScroller
{
    internal static UI_RewardOpening_RewardScroller AddTo(SceneObject parent, GemRow gems)
    {
        var strip = parent.AddArea("Rewards");
        strip.FillPart(Vector2.Zero, Vector2.One, 0, 220, 0, 0);
        return strip.Object.Add<UI_RewardOpening_RewardScroller>(scroller =>
        {
            (scroller.rect, scroller.gemRow) = (strip, gems);
            strip.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
            strip.Object.Add<Button>().OnClick += scroller.ShowNextCard;
            strip.Object.Add<QuietMusic>(static music => music.Enabled = false);
            scroller.darkOverlay = AddOverlay(Color.Parse("#12063A"));
            scroller.chestPainting = strip.Object.AddPainting(new CustomArtwork(static (_, _) => { }), "Chest");
            scroller.chestPainting.IsRaycastTarget = false;
            scroller.chestPainting.Area.Place(new(0.5f, 0), new(0, -40), new(420, 380), new(0.5f, 0));
            scroller.chestPainting.Object.SetActive(false);
            scroller.contentHolder = strip.Object.AddArea("Content");
            scroller.layoutGroup = scroller.contentHolder.Object.Add<StackLayout>(static row =>
                (row.IsRow, row.Spacing, row.Alignment) = (true, new(Spacing), new(0, 0.5f)));
            scroller.centerScreen = AddPoint("Centre", 0);
            scroller.chestCenter = AddPoint("Chest", -180);
            scroller.scrollRect = strip.Object.Add<KorvuScrollRect>(view =>
            {
                (view.Content, view.ScrollsHorizontally, view.ScrollsVertically) =
                    (scroller.contentHolder, true, false);
                (view.OnBeginDragEvent, view.OnEndDragEvent) = (scroller.StartDragging, scroller.EndDragging);
            });
            scroller.flash = AddOverlay(Color.White);
            var title = strip.Object.AddPainting(new ArchedWord(""), "Title");
            title.IsRaycastTarget = false;
            title.Area.Place(new(0.5f, 1), default, new(1300, 160));
            scroller.title = title.Object.Add<DecoratedWord>();

            scroller.arrows = [AddArrow(-1), AddArrow(1)];

            var sign = parent.AddBoard(Palette.Red, hasRivets: true);
            sign.Area.Place(Vector2.Zero, new(60, 44), new(430, 92));
            (scroller.newCardsSign, scroller.newCardsText) = (sign.Object, sign.Object.AddLabel(0, TextStyle.Button));
            scroller.newCardsText.Area.Fill(34, 4, 34, 4);
            sign.Object.SetActive(false);

            Button AddArrow(int side)
            {
                var arrow = strip.Object.AddArrowButton(side, scroller.ScrollPage);
                arrow.Area.Place(new(side < 0 ? 0 : 1, 0.5f), new(-24 * side, -40), arrow.Area.SizeDelta);
                return arrow;
            }

            Image AddOverlay(Color color)
            {
                var overlay = strip.Object.AddArea("Veil");
                overlay.Fill(-80, -260, -80);
                return overlay.Object.Add<Image>(
                    image => (image.Color, image.IsRaycastTarget) = (color.WithAlpha(0), false));
            }

            SceneObject AddPoint(string name, float y)
            {
                var point = strip.Object.AddArea(name);
                point.Place(new(0.5f), new(0, y), default, new(0.5f));
                return point.Object;
            }
        });
    }
}
