/*
 * Draws formatted text onto a Skia canvas, reusing one TextLayout for all calls. Paint and
 * GetLetterShapes both start with Arrange, which shapes the text and places it in the area, and
 * then walk through the layout's characters. The layout's y axis points up and the canvas's points
 * down, so y values are negated on the way in and out.
 */
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>
/// Paints text into pictures, with the same layout as <see cref="TextMesh"/>. Each thread needs its own instance.
/// </summary>
public sealed class TextPainter
{
    readonly TextLayout layout = new();

    /// <returns>The layout of the text, which is valid until the next call.</returns>
    public TextLayout Paint(SKCanvas canvas, string text, SKRect area, in TextFormat format, Color color,
        TextMaterial? material = null)
    {
        material ??= TextMaterial.Normal;
        Arrange(text, area, format, color);

        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (material.OutlineWidthInEm > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            // The canvas is scaled for each letter, so this width is in the units of the glyph's
            // shape. It is doubled because half of a stroke falls inside the letter's edge.
            paint.StrokeWidth = material.OutlineWidthInEm * GlyphShape.PixelsPerEm * 2;
            PaintGlyphs(canvas, paint, material.OutlineOffsetInEm * layout.FontSize, material.OutlineColor);
        }
        paint.Style = SKPaintStyle.Fill;
        if (material.IsUnderlined)
            PaintUnderline(canvas, paint, color);
        PaintGlyphs(canvas, paint, Vector2.Zero, outlineColor: null);
        return layout;
    }

    /// <summary>The y axis of the returned layout points up, unlike that of the area.</summary>
    public TextLayout Arrange(string text, SKRect area, in TextFormat format, Color? color = null)
    {
        layout.Shape(text, format);
        // An area from top 10 to bottom 50 becomes y from -50 to -10, so the lower edge is the
        // minimum.
        layout.Arrange(format, new Vector2(area.Left, -area.Bottom),
            new Vector2(area.Right, -area.Top), color ?? Color.White);
        return layout;
    }

    /// <summary>
    /// Gives one path per character that has a glyph, so spaces add no entry and the indices can
    /// differ from those of the text.
    /// </summary>
    public List<SKPath> GetLetterShapes(string text, SKRect area, in TextFormat format)
    {
        Arrange(text, area, format);
        var (scale, shapes) = (layout.FontSize / GlyphShape.PixelsPerEm, new List<SKPath>());
        foreach (ref readonly var character in layout.Characters)
            if (character.HasGlyph)
            {
                using var shape = new SKPathBuilder();
                shape.AddPath(character.Glyph!.Shape,
                    new SKMatrix(scale, 0, character.Left, 0, scale, -character.Baseline, 0, 0, 1));
                shapes.Add(shape.Detach());
            }
        return shapes;
    }

    void PaintGlyphs(SKCanvas canvas, SKPaint paint, Vector2 offset, Color32? outlineColor)
    {
        var isOutline = outlineColor is not null;
        // The width is copied before the loop, because the loop overwrites paint.StrokeWidth and
        // bold growth would otherwise add up from letter to letter.
        var (scale, outlineWidth) = (layout.FontSize / GlyphShape.PixelsPerEm, isOutline ? paint.StrokeWidth : 0);
        foreach (ref readonly var character in layout.Characters)
        {
            if (!character.HasGlyph)
                continue;
            var characterColor = layout.Meshes[character.MeshIndex].Colors[character.FirstVertexIndex];
            paint.Color = ToSkia(outlineColor is { } color
                ? color with { A = (byte)(color.A * characterColor.A / 255) } : characterColor);
            paint.Style = isOutline || character.Bold ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.StrokeWidth =
                outlineWidth + (character.Bold ? TextMesh.BoldGrowthInEm * GlyphShape.PixelsPerEm * 2 : 0);
            // The sideways shift per unit of height: 0 for upright letters, 0.2 if the top is 2
            // further right at a height of 10. The matrix negates it, since points above the
            // baseline have a negative y on the canvas.
            var slant = (character.TopLeft.X - character.BottomLeft.X) / (character.TopLeft.Y - character.BottomLeft.Y);
            using var savedState = new SKAutoCanvasRestore(canvas);
            canvas.Concat(new SKMatrix(scale, -slant * scale, character.Left + offset.X, 0, scale,
                -character.Baseline - offset.Y, 0, 0, 1));
            canvas.DrawPath(character.Glyph!.Shape, paint);
        }
    }

    void PaintUnderline(SKCanvas canvas, SKPaint paint, Color color)
    {
        paint.Color = ToSkia(color);
        // At font size 100, the rectangle starts 14 - 6 = 8 below the baseline and ends at 14.
        var (baselineToUnderlineBottom, thickness) =
            (TextMesh.UnderlineBottomInEm * layout.FontSize, TextMesh.UnderlineThicknessInEm * layout.FontSize);
        foreach (ref readonly var character in layout.Characters)
            if (character.Right > character.Left)
                canvas.DrawRect(character.Left, -character.Baseline + baselineToUnderlineBottom - thickness,
                    character.Right - character.Left, thickness, paint);
    }

    static SKColor ToSkia(Color32 color) => new(color.R, color.G, color.B, color.A);
}
