/*
 * Paints catalog cards side by side into one JPEG file, directly on a bitmap and without a window.
 * Run filters the catalog, derives the sheet size from the kind of face, and moves the canvas to
 * each cell before Paint draws there. The kind is evaluated in both methods, for the size and for
 * the look, so a new kind needs a case in each.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Developer.Showroom;
using SkiaSharp;

namespace Korvu.Game.Developer;

/// <summary>For example, `card-sheet FILE.jpg hand 25 133 gold` paints two golden cards.</summary>
static class CardSheetCommand
{
    const int ColumnCount = 8, Gap = 40;

    public static int Run(string path, string kind, string[] filters)
    {
        using var world = new World();
        Game.UI.LocalisationSetup.ConnectTextsTo(world);
        new SceneObject("Cards").Add<CardService>().InitEssentials();
        SimulatedPlayer.SignIn();
        // Each filter other than "gold" has to be a whole number, otherwise parsing throws.
        var cardIds = filters.Where(static filter => filter != "gold").Select(int.Parse).ToHashSet();
        // The word "gold" selects gold cards instead of standard ones, not in addition to them.
        // Without ids, all cards of that finish are painted.
        var cards = CardService.instance.catalogCards.allCatalogDataList
            .Where(card => card.id.isGold == filters.Contains("gold")
                && (cardIds.Count == 0 || cardIds.Contains(card.id.id))).ToList();
        // Sizes are in the units of the face, before scaling. Any unknown kind gets the detailed
        // face, just as in Paint.
        var (width, height, scale) = kind switch
        {
            "board" => (BoardFaceLayout.Width, BoardFaceLayout.Height, 0.6f),
            "shelf" => (CompactFace.Width, CompactFace.Height, 0.46f),
            _ => (DetailedFaceLayout.Width, DetailedFaceLayout.Height, 0.6f),
        };
        // Rounds up, so that a partly filled last row has space: 17 cards need (17 + 7) / 8 = 3
        // rows.
        var rowCount = (cards.Count + ColumnCount - 1) / ColumnCount;
        using var sheet = new SKBitmap(
            (int)(ColumnCount * (width + Gap) * scale), (int)(rowCount * (height + Gap) * scale));
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new SKColor(92, 70, 110));
        // From here on, positions are in unscaled units, while the bitmap size above already
        // includes the scale.
        canvas.Scale(scale);
        for (var i = 0; i < cards.Count; i++)
        {
            // Undoes the translation at the end of each pass. Otherwise the offsets would add up
            // from card to card.
            using var canvasState = new SKAutoCanvasRestore(canvas);
            // Card 10 goes to column 2 and row 1, counted from 0. The margins are 20 units on the
            // left and 32 at the top.
            canvas.Translate(
                i % ColumnCount * (width + Gap) + Gap / 2f, i / ColumnCount * (height + Gap) + Gap * 0.8f);
            Paint(canvas, kind, CardRenderer.CreateCardFace(cards[i].id),
                CardService.instance.GetRequiredUICardData(cards[i].id));
        }
        using var stream = File.Create(path);
        sheet.Encode(stream, SKEncodedImageFormat.Jpeg, 88);
        return 0;
    }

    static void Paint(SKCanvas canvas, string kind, CardFace face, UI_CardData cardData)
    {
        switch (kind)
        {
            case "board":
                BoardFace.Paint(canvas, face);
                break;
            case "shelf":
                new CompactFace(face, cardData.ManaCost, cardData.Attack, cardData.Life).Paint(canvas);
                break;
            default:
                DetailedFace.Paint(canvas, face);
                // Painted after the face and therefore on top of it. Cards without a sprite name
                // use the icon of the face.
                FacePainter.PaintPicture(canvas, CardArt.GetSpriteName(face.CardId) ?? face.Icon, face.CardSetLook);
                break;
        }
    }
}
