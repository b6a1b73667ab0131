/*
 * Builds the armoury screen: a painted hall, a title board and four niches in a row that work as
 * buttons. Template calls AddNiche once for each niche, with a press handler and a method that
 * adds the niche's own pictures, and keeps the pack count label for ShowPackCount to fill.
 * PaintHall and PaintNiche do the background painting with the help of ArmouryScenery. The hall's
 * lights use the same spacing of 448 as the niches, so a change to one needs the same change to
 * the other.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Packs;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Armoury;

public sealed partial class PNL_Armory
{
    /// <summary>
    /// The stones and the opening are both built from this height. They would no longer meet if the
    /// two calls in PaintNiche used different values.
    /// </summary>
    const float NicheArchHeight = 170;

    /// <summary>
    /// With 40 units of stone on both sides a niche is 428 wide, which leaves 20 between neighbours
    /// at the spacing of 448.
    /// </summary>
    static readonly Vector2 NicheSize = new(348, 600);

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Armory>(Hub_UIPanelIds.Armory, static panel =>
        {
            // The hall is added first so that everything else appears in front of it. The negative
            // margins extend it 60 beyond the left and right edges.
            panel.Object.AddCustomPainting(PaintHall, name: "Hall").Area.Fill(left: -60, right: -60);
            var titleBoard = panel.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            titleBoard.Area.Place(new(0, 1), new(24, -16), new(400, 100));
            titleBoard.Object.AddLabel(LocIDs.Armory_Title, TextStyle.Title).Area.Fill(40, 6, 40, 6);

            panel.AddNiche(0, LocIDs.Armory_Cards, "smith", "#FFB84A", "#C8402E",
                panel.OnCardsButtonPressed, AddCardBacks);
            // The badge starts without text. ShowPackCount writes the number and hides the badge
            // when there are no packs.
            panel.packCountText = panel.AddNiche(1, LocIDs.Armory_CardPacks, "emote-Wow", "#F070D0", "#4A1C96",
                panel.OnCardPacksButtonPressed, AddPackPictures).Object.AddTextInBadge("");
            // The label sits inside the badge, so it is the label's parent that has to be placed
            // on the corner of the niche.
            panel.packCountText.ParentArea.Place(new(1, 0), new(20, 18), new(66), new(0.5f));
            panel.AddNiche(2, LocIDs.Armory_Disciplines, "torvik", "#7FE8C8", "#1F7078",
                panel.OnDisciplinesButtonPressed, AddDisciplineEmblems);
            var loreNiche = panel.AddNiche(3, LocIDs.Armory_Lore, "scribe", "#9FD8FF", "#3A5AB0",
                panel.OnLoreButtonPressed, AddBook).Object;
            // This is the same test that OnLoreButtonPressed uses to choose the coming soon
            // message. It runs once, when the panel is built, so a later change of lorePageUrl
            // does not add or remove the padlock.
            if (panel.lorePageUrl.Length == 0)
            {
                var padlockDisc = loreNiche.AddDisc(Tone.Stone);
                padlockDisc.Area.Place(new(0.5f, 0), new(0, 158), new(130, 130), new(0.5f));
                padlockDisc.Object.AddIcon("padlock").Area.Fill(30, 30, 30, 30);
            }
        });

    /// <summary>
    /// The order of the additions decides what covers what: the character stands at the back, the
    /// pictures from addContent come before it and the title board is in front. The button is
    /// returned so that the caller can attach more to the niche.
    /// </summary>
    Button AddNiche(int index, LocID titleId, string pictureName, string lightColor, string darkColor,
        Action onPress, Action<SceneObject> addContent)
    {
        // The stones and their outline reach 45 units beyond the niche's area, and the overhang of
        // 60 leaves room for them.
        var niche = Object.AddCustomPainting(
            (canvas, area) => PaintNiche(canvas, area, Skia.Hex(lightColor), Skia.Hex(darkColor)),
            overhang: 60, $"Niche {index}");
        // Subtracting 1.5 centres four niches: indices 0 to 3 give x offsets of -672, -224, 224
        // and 672.
        niche.Area.Place(new(0.5f), new((index - 1.5f) * 448, 6), NicheSize, new(0.5f));
        // The button below sits on this same object, so the painted niche has to take the pointer
        // for a press to count.
        niche.IsRaycastTarget = true;
        var character = niche.Object.AddCutoutPicture(pictureName);
        character.Area.Place(new(0.5f, 0), new(0, 190), new(340, 340), new(0.5f, 0));
        character.Object.Add<RiseAnimation>(static rise => rise.Distance = 90);
        addContent(niche.Object);
        var titleBoard = niche.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
        titleBoard.Area.Place(new(0.5f, 0), new(0, -26), new(400, 100), new(0.5f, 0.5f));
        titleBoard.Object.AddLabel(titleId, TextStyle.Title with { Size = 52 }).Area.Fill(34, 6, 34, 6);
        var button = niche.Object.Add<Button>();
        button.OnClick += onPress;
        niche.Object.Add<HoverAnimation>();
        return button;
    }

    static void AddCardBacks(SceneObject niche)
    {
        // The outer two cards lean in opposite directions and the upright one is listed last, so
        // that it lies on top of the fan.
        foreach (var (x, angle, backId) in (ReadOnlySpan<(float, float, int)>)[(-92, 13, 1), (92, -13, 2), (0, 0, 0)])
        {
            // The card backs ignore the pointer so that a press on them still belongs to the
            // niche.
            var cardBack = niche.AddArea("Card").Object.Add<RawImage>(
                image => (image.Material, image.IsRaycastTarget) = (CardBacks.Material(backId), false));
            cardBack.Area.Place(new(0.5f, 0), new(x, 58), new(166, 232), new(0.5f, 0));
            cardBack.Object.LocalAngles = new(0, 0, angle);
        }
    }

    static void AddPackPictures(SceneObject niche)
    {
        // The fan is built like the one of card backs: outer packs first, the middle one last and
        // on top, and none of them takes the pointer.
        foreach (var (x, angle, rarity) in (ReadOnlySpan<(float, float, CardPackRarityEnum)>)
            [(-90, 11, CardPackRarityEnum.Rare), (90, -11, CardPackRarityEnum.Epic), (0, 0, CardPackRarityEnum.Common)])
        {
            var packPicture = niche.AddPainting(new PackArtwork(rarity));
            packPicture.IsRaycastTarget = false;
            packPicture.Area.Place(new(0.5f, 0), new(x, 54), new(168, 224), new(0.5f, 0));
            packPicture.Object.LocalAngles = new(0, 0, angle);
        }
    }

    static void AddDisciplineEmblems(SceneObject niche) => niche.AddCustomPainting(static (canvas, area) =>
    {
        // Counts painted emblems, not disciplines, so a discipline without a look leaves no hole
        // in the grid.
        var emblemCount = 0;
        foreach (var discipline in Enum.GetValues<DisciplineEnum>())
            // Each discipline has a card set with the same id.
            if (GameTables.Shipped.CardSetLooks.TryGetValue((int)discipline, out var look))
            {
                // The grid has three columns and two rows. The fifth emblem has count 4, which
                // gives column 1 and row 1, so its centre is at 50% of the width and 75% of the
                // height.
                Emblems.PaintBadge(canvas,
                    new(area.Left + area.Width * (emblemCount % 3 + 0.5f) / 3,
                        area.Top + area.Height * (emblemCount / 3 + 0.5f) / 2),
                    radius: 50, look.Icon, SKColor.Parse(look.FrameColor), isGold: true);
                emblemCount++;
            }
    }, overhang: 12, "Emblems").Area.Place(new(0.5f, 0), new(0, 52), new(338, 234), new(0.5f, 0));

    static void AddBook(SceneObject niche) => niche.AddCustomPainting(static (canvas, area) =>
    {
        // The cover is 8 larger than the area on each side and painted first, so a rim of it shows
        // around the pages.
        using (var cover = Skia.RoundRect(SKRect.Inflate(area, 8, 8), 16))
            canvas.DrawCloth(cover, Skia.Hex("#94344A"), foldCount: 2, outlineWidth: 7, shadowSize: 18);
        // Every horizontal offset below is multiplied by side, so the same steps draw the left
        // page and its mirror image.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var page = Skia.Path(path =>
            {
                path.MoveTo(area.MidX, area.Top + 16);
                path.QuadTo(new(area.MidX + side * area.Width * 0.25f, area.Top - 18),
                    new(area.MidX + side * area.Width * 0.49f, area.Top + 10));
                path.LineTo(area.MidX + side * area.Width * 0.49f, area.Bottom - 12);
                path.QuadTo(new(area.MidX + side * area.Width * 0.25f, area.Bottom - 40),
                    new(area.MidX, area.Bottom - 4));
                path.Close();
            });
            canvas.DrawPaper(page, outlineWidth: 5);
            for (var line = 0; line < 5; line++)
            {
                // The remainder shortens the five lines by 0, 13, 26, 39 and 12, so they end
                // unevenly like written text. Each line ends 8 higher at the outer edge than at
                // the spine.
                using var textLine = Skia.Line(new(area.MidX + side * 22, area.Top + 52 + line * 26),
                    new(area.MidX + side * (area.Width * 0.44f - line * 13 % 40), area.Top + 44 + line * 26));
                canvas.Stroke(textLine, Skia.Hex("#B08A6A"), 6);
            }
        }
        canvas.DrawIcon("paw-print", new(area.MidX + area.Width * 0.24f, area.MidY + 14), 74, Skia.Hex("#D8582E"));
    }, overhang: 40, "Book").Area.Place(new(0.5f, 0), new(0, 60), new(312, 196), new(0.5f, 0));

    static void PaintHall(SKCanvas canvas, SKRect area)
    {
        // There is one light behind each niche. The reach of 430 is a little less than the spacing
        // of 448, so a light fades out before it gets to the next one's centre.
        var lights = new (SKPoint Position, float Reach)[4];
        for (var i = 0; i < lights.Length; i++)
            lights[i] = (new(area.MidX + (i - 1.5f) * 448, area.Top + 500), 430);
        canvas.DrawBricks(area, lights);
        // The floor is painted over the lower part of the brick wall and runs 20 past the bottom
        // of the area.
        using var floor = Skia.RoundRect(new(area.Left, area.Top + 858, area.Right, area.Bottom + 20), 0);
        canvas.DrawPlanks(floor, Skia.Hex("#6A3048"), plankWidth: 62, upright: false);
    }

    static void PaintNiche(SKCanvas canvas, SKRect area, SKColor lightColor, SKColor darkColor)
    {
        // The arch has to come first, because the inner half of its thick outline falls into the
        // opening and is covered by the fill that follows.
        canvas.DrawArchAround(area, NicheArchHeight);
        using var opening = ArmouryScenery.CreateArchedOpening(area, NicheArchHeight);
        canvas.FillWithGradient(opening, darkColor.Darken(0.25f), darkColor);
        using (new SKAutoCanvasRestore(canvas))
        {
            // The glow and the rays are far wider than the niche, and the floor runs 20 below it.
            // The clip keeps them inside the arch.
            canvas.ClipPath(opening, antialias: true);
            canvas.DrawGlow(area.MidX, area.MidY + 30, radius: 380, lightColor, strength: 0.95f);
            canvas.DrawRays(area.MidX, area.MidY + 30, radius: 460, lightColor.Lighten(0.5f),
                rayCount: 14, strength: 0.28f);
            canvas.DrawPlanks(Skia.RoundRect(new(area.Left, area.Bottom - 90, area.Right, area.Bottom + 20), 0),
                Skia.Hex("#8A4A3C"), plankWidth: 40, upright: false, outlineWidth: 6);
        }
        // The shadow and the outline are painted after the clip is gone, as it would cut off the
        // outer half of the outline.
        canvas.DrawInnerShadow(opening, width: 30, strength: 0.6f);
        canvas.Stroke(opening, Skia.Ink, 7);
    }
}
