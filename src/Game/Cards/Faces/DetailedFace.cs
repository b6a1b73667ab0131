/*
 * Paints a card in layers from back to front, in the coordinates of DetailedFaceLayout. Paint
 * parses the frame colour once and hands it to the steps that tint with it; later steps draw over
 * earlier ones, so their order decides what stays visible. CreateOutline shapes the frame and the
 * picture by card type, and GetDescriptionArea gives the same text space to measuring and
 * painting. Paths made here are disposed of by the method that asked for them.
 */
using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.DetailedFaceLayout;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// Paints cards as they look in the hand and in menus, but neither their numbers nor the fighter or object in the
/// picture.
/// </summary>
static class DetailedFace
{
    /// <summary>
    /// Measures with the same keywords, area and hasAttackAndLife value that PaintParchment paints
    /// with. Change them in both places, or this size no longer matches the painted text.
    /// </summary>
    public static float GetSizeOfSmallestText(CardFace face) =>
        MathF.Min(KeywordLabels.GetFittingTextSize(face.Keywords),
            CardTextWriter.GetDescriptionTextSize(face.Description, GetDescriptionArea(face),
                hasAttackAndLife: face.Type != CardTypesEnum.Spell));

    public static void Paint(SKCanvas canvas, CardFace face)
    {
        var frameColor = SKColor.Parse(face.CardSetLook.FrameColor);
        PaintFrame(canvas, face, frameColor);
        PaintPictureBackground(canvas, face);
        PaintParchment(canvas, face, frameColor);
        // The ribbon has to follow the picture and the parchment: it spans y 288 to 344 and so
        // hides the seam between them at 316 to 320.
        PaintRibbon(canvas, face);
        PaintStatSymbols(canvas, face);
        Emblems.PaintDisciplineOrTrait(canvas, DisciplineOrTraitPosition, face, frameColor);
        Emblems.PaintGem(canvas, RarityGemPosition, face);
        if (face.IsLegendary)
            SymbolCache.Draw(canvas, "crown", LegendaryCrownPosition, size: 84, Emblems.PaintCrown);
    }

    static void PaintFrame(SKCanvas canvas, CardFace face, SKColor frameColor)
    {
        using var outerEdge = CreateOutline(face.Type, CardArea, inset: 0);
        // The stroke is centred on the edge. The ring painted next covers its inner half, so about
        // 4.5 of the 9 units remain, outside the card.
        canvas.Stroke(outerEdge, Skia.Ink, 9);
        var isPrecious = face.IsGold || face.IsLegendary;
        var edgeColor = isPrecious ? Skia.Gold : frameColor;
        // The picture and the text cover the middle of the card.
        using var ring = Skia.Path(builder =>
        {
            // Even-odd filling turns the rectangle into a hole from (72, 72) to (328, 486). That
            // is 40 units inside the picture and the parchment, so their rounded or cut corners
            // still have frame colour behind them.
            builder.FillType = SKPathFillType.EvenOdd;
            builder.AddPath(outerEdge);
            builder.AddRect(SKRect.Inflate(PictureArea with { Bottom = ParchmentArea.Bottom }, -40, -40));
        });
        canvas.FillWithGradient(ring, topColor: edgeColor.Lighten(0.4f),
            bottomColor: edgeColor.Darken(isPrecious ? 0.3f : 0.36f));
        using var highlight = CreateOutline(face.Type, CardArea, inset: 6);
        canvas.Stroke(highlight, edgeColor.Lighten(0.62f).WithOpacity(0.75f), 3);
        if (isPrecious)
        {
            using var decorativeLine = CreateOutline(face.Type, CardArea, inset: 11);
            canvas.Stroke(decorativeLine, frameColor.Darken(0.25f), 3);
        }
    }

    static void PaintPictureBackground(SKCanvas canvas, CardFace face)
    {
        using var pictureOutline = CreateOutline(face.Type, PictureArea, inset: 0);
        canvas.Save();
        // A clip without smooth edges is much faster. The ink outline hides the rough edge.
        canvas.ClipPath(pictureOutline, antialias: false);
        Backdrop.Paint(canvas, face, PictureArea);
        CardArt.PaintPartBehindFigure(canvas, face.CardId, CardArtCenter, CardArtScale);
        // Has to come before the stroke: inside the clip, the outer half of the ink line would be
        // cut off.
        canvas.Restore();
        canvas.Stroke(pictureOutline, Skia.Ink, 8);
    }

    static void PaintParchment(SKCanvas canvas, CardFace face, SKColor frameColor)
    {
        using var parchment = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(ParchmentArea, 16)));
        if (face.IsGold)
            canvas.FillWithGradient(parchment, topColor: new SKColor(255, 248, 216),
                bottomColor: new SKColor(255, 226, 158));
        else
            canvas.FillWithGradient(parchment, topColor: new SKColor(255, 250, 234),
                bottomColor: new SKColor(246, 226, 190));
        canvas.Stroke(parchment, Skia.Ink, 5);

        KeywordLabels.Paint(canvas, face.Keywords);
        var descriptionArea = GetDescriptionArea(face);
        if (face.Description.Length == 0)
        {
            PaintPawInsteadOfDescription(canvas, face.CardSetLook.Icon, frameColor, face.Type == CardTypesEnum.Spell
                ? descriptionArea : descriptionArea with { Bottom = CardTextWriter.AttackAndLifeTop });
            return;
        }
        CardTextWriter.WriteDescription(
            canvas, face.Description, descriptionArea, hasAttackAndLife: face.Type != CardTypesEnum.Spell);
    }

    /// <summary>
    /// Keyword labels take their height from the top of the text area; without keywords the
    /// description gets all of it, y 346 to 488.
    /// </summary>
    static SKRect GetDescriptionArea(CardFace face) =>
        TextArea with { Top = TextArea.Top + (face.Keywords.Count > 0 ? KeywordLabels.Height : 0) };

    static void PaintPawInsteadOfDescription(SKCanvas canvas, string motifIcon, SKColor frameColor, SKRect area)
    {
        // A spell without keywords has an area 142 high, so the size is capped at 104. The motif
        // icons then have size 58.24 and are centred 98.8 units to each side of the paw, at x
        // 101.2 and 298.8.
        var size = MathF.Min(area.Height, 104);
        var color = frameColor.Darken(0.12f);
        canvas.DrawIcon("paw-print", new(area.MidX, area.MidY + 2), size, color.WithOpacity(0.85f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            canvas.DrawIcon(motifIcon, new(area.MidX + side * size * 0.95f, area.MidY + 2), size * 0.56f,
                color.WithOpacity(0.42f), side * 12);
    }

    static void PaintRibbon(SKCanvas canvas, CardFace face)
    {
        var ribbonColor = face.RibbonColor;
        using var ribbon = Skia.Path(builder =>
        {
            var (area, bend) = (RibbonArea, 7f);
            builder.MoveTo(area.Left, area.Top + bend);
            builder.QuadTo(new(area.MidX, area.Top - bend), new(area.Right, area.Top + bend));
            builder.LineTo(area.Right - 9, area.MidY + bend / 2);
            builder.LineTo(area.Right, area.Bottom);
            builder.QuadTo(new(area.MidX, area.Bottom - bend * 2), new(area.Left, area.Bottom));
            builder.LineTo(area.Left + 9, area.MidY + bend / 2);
            builder.Close();
        });
        canvas.FillWithGradient(ribbon, topColor: ribbonColor.Lighten(0.2f), bottomColor: ribbonColor);
        canvas.Stroke(ribbon, Skia.Ink, 6);
        CardTextWriter.Write(canvas, face.Name, NameArea,
            new TextFormat(Font.ExtraBold, 33) { SmallestFontSize = 21, WordWrap = false }, Color.White,
            TextMaterial.Stroked);
    }

    static void PaintStatSymbols(SKCanvas canvas, CardFace face)
    {
        // 44 * 2.6 = 114.4, which is more than the 104 units that a disc takes up with its outline
        // of 8 units on both sides.
        const float symbolSize = NumberDiscRadius * 2.6f;
        SymbolCache.Draw(canvas, "cost", CostPosition, symbolSize, Emblems.PaintCost);
        if (face.Type is CardTypesEnum.Spell)
            return;
        SymbolCache.Draw(canvas, "attack", AttackPosition, symbolSize, Emblems.PaintAttack);
        if (face.Type == CardTypesEnum.Weapon)
            SymbolCache.Draw(canvas, "durability", LifePosition, symbolSize, Emblems.PaintShield);
        else
            SymbolCache.Draw(canvas, "life", LifePosition, symbolSize, Emblems.PaintLife);
    }

    static SKPath CreateOutline(CardTypesEnum type, SKRect area, float inset) => Skia.Path(builder =>
    {
        // SKRect is a struct, so this shrinks a copy and the caller's area keeps its size.
        area.Inflate(-inset, -inset);
        // Corners shrink with the inset so that nested outlines look alike: 30 at inset 0, 24 at 6
        // and 19 at 11, but never under 4.
        var cornerSize = MathF.Max(30 - inset, 4);
        if (type == CardTypesEnum.Weapon)
        {
            builder.MoveTo(area.Left + cornerSize, area.Top);
            builder.LineTo(area.Right - cornerSize, area.Top);
            builder.LineTo(area.Right, area.Top + cornerSize);
            builder.LineTo(area.Right, area.Bottom - cornerSize);
            builder.LineTo(area.Right - cornerSize, area.Bottom);
            builder.LineTo(area.Left + cornerSize, area.Bottom);
            builder.LineTo(area.Left, area.Bottom - cornerSize);
            builder.LineTo(area.Left, area.Top + cornerSize);
            builder.Close();
            return;
        }
        var roundRect = new SKRoundRect();
        // For a spell, wide top radii form an arch: on the card, 372 units wide, each is 156.24
        // across and 62 down, which leaves a flat piece of about 60 in the middle.
        var topRadii = type == CardTypesEnum.Spell ? new SKPoint(area.Width * 0.42f, 62 - inset)
            : new SKPoint(cornerSize, cornerSize);
        roundRect.SetRectRadii(area, [topRadii, topRadii, new(cornerSize, cornerSize), new(cornerSize, cornerSize)]);
        builder.AddRoundRect(roundRect);
    });
}
