/*
 * Builds up the face of a card from back to front, in the coordinates of HandFaceLayout. The frame
 * leaves its middle open, the picture and the parchment go there, and the ribbon, the stat symbols
 * and the emblems lie on top, so the calls in Paint can't be reordered freely. The card's type
 * decides the outline, the stat symbols and the space for text. GetSmallestTextSize measures with
 * the area and flag that PaintParchment paints with, so the two must change together.
 */
using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.HandFaceLayout;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// The face of a card in the hand and in menus. The numbers and the creature or object on it are drawn separately.
/// </summary>
static class HandFace
{
    /// <summary>The text size of the keywords or the description, whichever is smaller.</summary>
    public static float GetSmallestTextSize(CardFace face) => MathF.Min(KeywordLabels.GetTextSize(face.Keywords),
        HandText.GetDescriptionTextSize(face.Description, GetDescriptionArea(face),
            hasDiscs: face.Type != CardTypesEnum.Spell));

    public static void Paint(SKCanvas canvas, CardFace face)
    {
        var frameColor = SKColor.Parse(face.Look.FrameColor);
        PaintFrame(canvas, face, frameColor);
        PaintPictureBackground(canvas, face);
        PaintParchment(canvas, face, frameColor);
        PaintRibbon(canvas, face);
        PaintStatSymbols(canvas, face);
        Emblems.PaintCategory(canvas, CategoryPosition, face, frameColor);
        Emblems.PaintGem(canvas, GemPosition, face);
        if (face.IsLegendary)
            SymbolCache.Draw(canvas, "crown", CrownPosition, 84, Emblems.PaintCrown);
    }

    static void PaintFrame(SKCanvas canvas, CardFace face, SKColor frameColor)
    {
        using var outer = CreateOutline(face.Type, CardArea, 0);
        using var inner = CreateOutline(face.Type, CardArea, 6);
        // Painted before the ring, which covers the inner half of this line; the outer half
        // remains as the card's border.
        canvas.Stroke(outer, Skia.Ink, 9);
        var isPrecious = face.IsGold || face.IsLegendary;
        var edgeColor = isPrecious ? Skia.Gold : frameColor;
        // Paints only the visible edge, because the picture and the text cover the rest of the card.
        using var ring = Skia.Path(builder =>
        {
            // With even-odd filling, the area inside both the outline and the rectangle counts
            // twice and stays empty. The rectangle is 40 units smaller on each side than the
            // picture and parchment together, so the frame reaches under their edges.
            builder.FillType = SKPathFillType.EvenOdd;
            builder.AddPath(outer);
            builder.AddRect(SKRect.Inflate(PictureArea with { Bottom = ParchmentArea.Bottom }, -40, -40));
        });
        canvas.Fill(ring, edgeColor.Lighten(0.4f), edgeColor.Darken(isPrecious ? 0.3f : 0.36f));
        canvas.Stroke(inner, edgeColor.Lighten(0.62f).WithOpacity(0.75f), 3);
        if (isPrecious)
        {
            // Gold and legendary cards have a gold edge, so this line is where the card set's
            // colour still shows on the frame.
            using var band = CreateOutline(face.Type, CardArea, 11);
            canvas.Stroke(band, frameColor.Darken(0.25f), 3);
        }
    }

    static void PaintPictureBackground(SKCanvas canvas, CardFace face)
    {
        using var window = CreateOutline(face.Type, PictureArea, 0);
        // Limits the clip to the backdrop and the objects. Were it still active at the stroke
        // below, only the inner half of the ink line would appear.
        canvas.Save();
        // A clip without smooth edges is much faster. The ink outline hides the rough edge.
        canvas.ClipPath(window, antialias: false);
        Backdrop.Paint(canvas, face, PictureArea);
        CardArt.PaintObjectsBehindFigure(canvas, face.CardId, FigureCenter, FigureScale);
        canvas.Restore();
        canvas.Stroke(window, Skia.Ink, 8);
    }

    static void PaintParchment(SKCanvas canvas, CardFace face, SKColor frameColor)
    {
        using var parchment = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(ParchmentArea, 16)));
        if (face.IsGold)
            canvas.Fill(parchment, new SKColor(255, 248, 216), new SKColor(255, 226, 158));
        else
            canvas.Fill(parchment, new SKColor(255, 250, 234), new SKColor(246, 226, 190));
        canvas.Stroke(parchment, Skia.Ink, 5);

        KeywordLabels.Paint(canvas, face.Keywords);
        var space = GetDescriptionArea(face);
        if (face.Description.Length == 0)
        {
            // Only spells lack discs at the bottom, so for other types the space is cut at
            // TopOfDiscs to keep the paw clear of them.
            PaintPawForEmptyText(canvas, face.Look.Motif, frameColor,
                face.Type == CardTypesEnum.Spell ? space : space with { Bottom = HandText.TopOfDiscs });
            return;
        }
        HandText.WriteDescription(canvas, face.Description, space, hasDiscs: face.Type != CardTypesEnum.Spell);
    }

    /// <summary>The space for the description, below the keyword labels.</summary>
    static SKRect GetDescriptionArea(CardFace face) =>
        TextArea with { Top = TextArea.Top + (face.Keywords.Count > 0 ? KeywordLabels.Height : 0) };

    /// <summary>Shown on cards without a description: a paw between two symbols of the card's set.</summary>
    static void PaintPawForEmptyText(SKCanvas canvas, string motif, SKColor frameColor, SKRect space)
    {
        // The icons follow the height that is left, up to 104. With 60 units the paw has size 60
        // and the motifs 33.6, centred 57 to each side.
        var size = MathF.Min(space.Height, 104);
        var color = frameColor.Darken(0.12f);
        canvas.DrawIcon("paw-print", new(space.MidX, space.MidY + 2), size, color.WithOpacity(0.85f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            canvas.DrawIcon(motif, new(space.MidX + side * size * 0.95f, space.MidY + 2), size * 0.56f,
                color.WithOpacity(0.42f), side * 12);
    }

    static void PaintRibbon(SKCanvas canvas, CardFace face)
    {
        var ribbonColor = face.RibbonColor;
        using var ribbon = Skia.Path(builder =>
        {
            var (area, bend) = (RibbonArea, 7f);
            builder.MoveTo(area.Left, area.Top + bend);
            // A quadratic curve's middle lies halfway between its control point and the line
            // through its ends. With the ends 7 below area.Top and the control point 7 above, the
            // ribbon peaks exactly at area.Top.
            builder.QuadTo(new(area.MidX, area.Top - bend), new(area.Right, area.Top + bend));
            builder.LineTo(area.Right - 9, area.MidY + bend / 2);
            builder.LineTo(area.Right, area.Bottom);
            builder.QuadTo(new(area.MidX, area.Bottom - bend * 2), new(area.Left, area.Bottom));
            builder.LineTo(area.Left + 9, area.MidY + bend / 2);
            builder.Close();
        });
        canvas.Fill(ribbon, ribbonColor.Lighten(0.2f), ribbonColor);
        canvas.Stroke(ribbon, Skia.Ink, 6);
        HandText.Write(canvas, face.Name, NameArea,
            new TextFormat(Font.ExtraBold, 33) { SmallestSize = 21, WordWrap = false }, Color.White,
            TextMaterial.Stroked);
    }

    static void PaintStatSymbols(SKCanvas canvas, CardFace face)
    {
        const float size = DiscRadius * 2.6f;
        SymbolCache.Draw(canvas, "cost", CostPosition, size, Emblems.PaintCost);
        // Spells show only the cost. Because of this return, the last branch below is reached by
        // neither spells nor weapons.
        if (face.Type is CardTypesEnum.Spell)
            return;
        SymbolCache.Draw(canvas, "attack", AttackPosition, size, Emblems.PaintAttack);
        if (face.Type == CardTypesEnum.Weapon)
            SymbolCache.Draw(canvas, "durability", LifePosition, size, Emblems.PaintDurability);
        else
            SymbolCache.Draw(canvas, "life", LifePosition, size, Emblems.PaintLife);
    }

    /// <summary>
    /// The outline of a card or its picture: round corners for fighters, cut corners for weapons, an arch for spells.
    /// </summary>
    static SKPath CreateOutline(CardTypesEnum type, SKRect area, float inset) => Skia.Path(builder =>
    {
        // Only the copy in this parameter shrinks, as SKRect is a struct; the shared layout areas
        // stay as they are.
        area.Inflate(-inset, -inset);
        // An outline further in gets smaller corners: 30 at inset 0, 24 at 6, 19 at 11. From inset
        // 26 on, the size stays at 4.
        var corner = MathF.Max(30 - inset, 4);
        if (type == CardTypesEnum.Weapon)
        {
            builder.MoveTo(area.Left + corner, area.Top);
            builder.LineTo(area.Right - corner, area.Top);
            builder.LineTo(area.Right, area.Top + corner);
            builder.LineTo(area.Right, area.Bottom - corner);
            builder.LineTo(area.Right - corner, area.Bottom);
            builder.LineTo(area.Left + corner, area.Bottom);
            builder.LineTo(area.Left, area.Bottom - corner);
            builder.LineTo(area.Left, area.Top + corner);
            builder.Close();
            return;
        }
        var shape = new SKRoundRect();
        // Each top radius of a spell is 42% of the width, so 16% stays flat between them: an area
        // 300 wide gets radii of 126 and a flat piece of 48.
        var topCorner = type == CardTypesEnum.Spell ? new SKPoint(area.Width * 0.42f, 62 - inset)
            : new SKPoint(corner, corner);
        // SetRectRadii expects the corners clockwise from the upper left, so the first two are the
        // top ones.
        shape.SetRectRadii(area, [topCorner, topCorner, new(corner, corner), new(corner, corner)]);
        builder.AddRoundRect(shape);
    });
}
