/*
 * Paints the print of a card pack onto a shape that the caller supplies. ForPack and ForDiscipline
 * choose the colours, the Korvu's picture and the medal icon; Draw then builds the layers from
 * back to front. The Korvu is painted either before the band, which hides its feet, or after the
 * medal, so that it seems to jump out. Draw and its helpers measure from the middle of the pack's
 * lower edge, with y negative upwards.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

/// <summary>The print on a pack: a Korvu in front of rays, and a band with a medal at the bottom.</summary>
/// <param name="RelativeKorvuHeight">The Korvu's height as a multiple of the pack's height.</param>
sealed record PackDesign(
    SKColor LightColor, SKColor DarkColor, Func<SKImage> LoadKorvu, float RelativeKorvuHeight = 0.9f)
{
    /// <summary>
    /// The print is laid out for this width, so the shape passed to Draw should span -103 to 103.
    /// PackPicture takes its own width from here.
    /// </summary>
    public const float Width = 206;

    public string MedalIcon { get; init; } = "paw-print";

    public bool IsKorvuInFrontOfBand { get; init; }

    /// <summary>
    /// Normal has no case of its own and gets the last design, as does any value not listed.
    /// </summary>
    public static PackDesign ForPack(CardPackType kind) => kind switch
    {
        CardPackType.Rare =>
            new(Skia.Hex("#6FC8FF"), Skia.Hex("#2560C8"), static () => Cutout.LoadPicture("pack-shadow")),
        CardPackType.Foil =>
            new(Skia.Hex("#FFE88A"), Skia.Hex("#E8921E"), static () => Cutout.LoadPicture("pack-king")),
        _ => new(Skia.Hex("#FF7A6A"), Skia.Hex("#D8303F"), static () => Cutout.LoadPicture("pack-kicker"),
            RelativeKorvuHeight: 0.8f)
        {
            IsKorvuInFrontOfBand = true,
        },
    };

    /// <summary>
    /// The discipline's id serves directly as the card set's id. The set's frame colour becomes the
    /// dark colour, and a lighter mix of it the light one.
    /// </summary>
    public static PackDesign ForDiscipline(int disciplineId)
    {
        var cardSetId = disciplineId;
        var cardSetLook = GameTables.Shipped.CardSetLooks[cardSetId];
        // MaxBy gives null if the set has no fighter, which LoadFighter has to cope with.
        var rarestFighter = GameTables.Shipped.CardRules.Where(
            card => card.cardSetID == cardSetId && card.cardTypeId == (int)CardTypesEnum.Fighter)
            .MaxBy(static card => card.cardRarityID);
        var color = Skia.Hex(cardSetLook.FrameColor);
        return new(color.Lighten(0.45f), color, LoadFighter, RelativeKorvuHeight: 1.2f)
        {
            MedalIcon = cardSetLook.Icon,
        };

        // Runs only when the Korvu is drawn. Without a fighter it asks for id 0, and where there
        // is no foreground it falls back to the picture "face".
        SKImage LoadFighter() => CardArt.GetForeground(rarestFighter?.currentId ?? 0) ?? Cutout.LoadPicture("face");
    }

    /// <summary>The origin of the canvas must be the middle of the pack's bottom edge.</summary>
    public void Draw(SKCanvas canvas, SKPath packShape, float height, float korvuScale = 1)
    {
        // For a height of 352, a korvuScale of 1 and the default 0.9 this is 316.8. A korvuScale
        // of 0 leaves the Korvu out, and its picture is not loaded.
        var korvuHeight = height * korvuScale * RelativeKorvuHeight;
        canvas.Stroke(packShape, Skia.Ink, 12);
        // Runs diagonally from the upper left to the lower right. Each colour needs its own stop,
        // so the two lists must keep the same length.
        using (var shader = SKShader.CreateLinearGradient(Skia.Point(-Width / 2, -height), Skia.Point(Width / 2, 0),
            [LightColor, DarkColor, LightColor.Mix(DarkColor, 0.3f), DarkColor.Darken(0.15f),
                LightColor.Mix(DarkColor, 0.5f)],
            [0, 0.32f, 0.5f, 0.8f, 1], SKShaderTileMode.Clamp))
        using (var gradientPaint = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawPath(packShape, gradientPaint);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(packShape, antialias: true);
            canvas.DrawRays(0, -height * 0.52f, radius: 330, LightColor.Lighten(0.6f), rayCount: 14, strength: 0.45f);
            canvas.DrawGlow(0, -height * 0.54f, Width * 0.66f, LightColor.Lighten(0.8f), strength: 0.9f);
            // The strip starts above the pack's top and is wider than the pack, so it must be
            // drawn while the clip is active.
            DrawSealedEdge(canvas, -height - 10);
        }
        // The clip at -90 cuts off the feet, but the cut stays out of sight: the band's upper edge
        // lies between about -110 in the middle and -106 at the pack's sides, and it is painted
        // over the cut.
        if (!IsKorvuInFrontOfBand)
            DrawKorvu(canvas, korvuHeight, feetY: -76, clipBottomY: -90);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(packShape, antialias: true);
            using (var band = Skia.Path(static path =>
            {
                path.MoveTo(-Width, -96);
                path.QuadTo(Skia.Point(0, -124), Skia.Point(Width, -96));
                path.LineTo(Width, 20);
                path.LineTo(-Width, 20);
                path.Close();
            }))
            {
                canvas.Stroke(band, Skia.Ink, 9);
                canvas.FillWithGradient(band, DarkColor.Mix(LightColor, 0.15f), DarkColor.Darken(0.35f));
                canvas.DrawBevel(band, width: 5, LightColor.Lighten(0.6f).WithOpacity(0.8f),
                    Skia.Ink.WithOpacity(0.2f));
            }
            // Covers -26 to 10; the clip removes what falls below the pack.
            DrawSealedEdge(canvas, -26);
            using var highlight =
                Skia.Polygon(Skia.Point(-Width * 0.5f, -height * 0.62f), Skia.Point(-Width * 0.08f, -height - 10),
                    Skia.Point(Width * 0.08f, -height - 10), Skia.Point(-Width * 0.5f, -height * 0.42f));
            canvas.Fill(highlight, SKColors.White.WithOpacity(0.26f));
        }
        using (var medal = Skia.Circle(0, -60, 32))
        {
            canvas.Stroke(medal, Skia.Ink, 10);
            canvas.FillWithGradient(medal, Skia.Hex("#FFF0A8"), Skia.Hex("#F0992A"));
            canvas.DrawBevel(medal, width: 4, SKColors.White.WithOpacity(0.8f), Skia.Hex("#9C5A22").WithOpacity(0.6f));
            canvas.DrawIcon(MedalIcon, Skia.Point(0, -60), 44, Skia.Hex("#8A3A1E"));
        }
        // The feet stand at -94, just above the medal's top at -60 - 32 = -92, so the medal stays
        // visible.
        if (IsKorvuInFrontOfBand)
            DrawKorvu(canvas, korvuHeight, feetY: -94, clipBottomY: 0);
    }

    void DrawKorvu(SKCanvas canvas, float korvuHeight, float feetY, float clipBottomY)
    {
        if (korvuHeight <= 0)
            return;
        using var restore = new SKAutoCanvasRestore(canvas);
        // Lets the Korvu stick out by 30 units on each side of the pack. The 120 units on top
        // cover the raised feet and leave 44 or 26 for outline and shadow.
        canvas.ClipRect(new SKRect(-Width / 2 - 30, -korvuHeight - 120, Width / 2 + 30, clipBottomY));
        new Cutout(LoadKorvu()) { OutlineWidth = 4, ShadowSize = 10 }
            .Paint(canvas, SKRect.Create(-korvuHeight, feetY - korvuHeight, korvuHeight * 2, korvuHeight));
    }

    public void DrawSealedEdge(SKCanvas canvas, float y)
    {
        using var strip = Skia.RoundRect(Skia.Rect(-Width / 2 - 10, y, Width + 20, 36), radius: 0);
        canvas.FillWithGradient(strip, LightColor.Lighten(0.35f).WithOpacity(0.85f),
            LightColor.Mix(DarkColor, 0.4f).WithOpacity(0.95f));
        using var foldPaint = new SKPaint
        {
            IsAntialias = true, StrokeWidth = 2.4f, Color = DarkColor.Darken(0.3f).WithOpacity(0.5f),
        };
        // Gives 28 folds, from x = -103 to 99.5.
        for (var x = -Width / 2; x < Width / 2; x += 7.5f)
            canvas.DrawLine(x, y, x, y + 36, foldPaint);
    }
}
