/*
 * Paints the cloth from back to front: two ribbons, the cloth itself, its shading, shine and
 * seams, and finally the collar over its left end. `GetWaveOffset` gives the vertical shift at a
 * position, and the outline, seams and shading all use it, so that they follow the same wave.
 * `Seed` moves the phase of that wave, which makes neighbouring kites look different. As a record,
 * the picture is described entirely by its colour, seed and shine.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Quests;

/// <summary>
/// Each quest is shown on a kite: the head of a Korvu with a long cloth behind it. This is the cloth and its collar.
/// </summary>
sealed record KiteCloth(Color Color, int Seed, bool HasShine = false) : Artwork
{
    /// <summary>
    /// The centre of the collar and of the Korvu's head in front of it, measured from the picture's left edge as a
    /// multiple of the picture's height.
    /// </summary>
    public const float HeadCenterX = 0.72f;

    public override Vector4 Overhang => new(40, 60, 60, 60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (color, height, phase) = (Color.ToSkia(), area.Height * 0.92f, Seed * 1.7f);
        var (collarX, right, y) = (area.Left + area.Height * HeadCenterX, area.Right - 60, area.MidY);
        // The ribbons come before the cloth, which hides their starts. They begin at `right - 60`
        // and are 14 steps of 8 long, so they end at `right + 52`, still 8 inside the area.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            PaintRibbon(canvas, right - 60, y + side * height * 0.22f + GetWaveOffset(right - 40),
                side * 1.4f + phase, color);
        using var cloth = Skia.Path(path =>
        {
            // The outline runs along the top to the right, cuts a notch 62 deep into the end and
            // returns along the bottom. The two tips flare by 5. The first point has no wave
            // offset, but the collar covers it.
            path.MoveTo(collarX, y - height / 2);
            for (var x = collarX + 20; x <= right - 30; x += 20)
                path.LineTo(x, y - height / 2 + GetWaveOffset(x));
            path.LineTo(right, y - height / 2 + GetWaveOffset(right) - 5);
            path.LineTo(right - 62, y + GetWaveOffset(right - 60));
            path.LineTo(right, y + height / 2 + GetWaveOffset(right) + 5);
            for (var x = right - 30; x >= collarX; x -= 20)
                path.LineTo(x, y + height / 2 + GetWaveOffset(x));
            path.Close();
        });
        canvas.DrawCloth(cloth, color, foldCount: 5, shadowSize: 16);
        using (new SKAutoCanvasRestore(canvas))
        {
            // Keeps the shading, shine and seams inside the cloth. The clip ends with this block,
            // because the collar extends beyond the cloth.
            canvas.ClipPath(cloth, antialias: true);
            PaintWaveShading(canvas, collarX, right, y, height, color);
            if (HasShine)
                foreach (var (x, width) in (ReadOnlySpan<(float, float)>)[(collarX + 230, 46), (collarX + 300, 16)])
                {
                    // A slanted band that moves right by one height while it rises by two. It is
                    // taller than the cloth, and the clip cuts it to shape.
                    using var highlight = Skia.Polygon(new(x, y + height), new(x + width, y + height),
                        new(x + width + height, y - height), new(x + height, y - height));
                    canvas.Fill(highlight, Skia.Hex("#FFF8C8").WithOpacity(0.45f));
                }
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                // One point per 20 units, 9 inside the edge. A cloth 590 long gets 29 points, the
                // last of them at 560.
                using var seam = Skia.Line([.. Enumerable.Range(0, (int)((right - collarX) / 20))
                    .Select(i => collarX + i * 20)
                    .Select(x => new SKPoint(x, y + side * (height / 2 - 9) + GetWaveOffset(x)))]);
                canvas.DrawSeam(seam, color);
            }
        }
        // The larger, pale collar must be painted first. The smaller one covers its middle and
        // leaves a pale rim as wide as a tenth of the area's height.
        PaintCollar(canvas, collarX, y, area.Height * 0.62f, Skia.Hex("#FFF3DC"), hasOutline: true);
        PaintCollar(canvas, collarX, y, area.Height * 0.52f, color, hasOutline: false);

        float GetWaveOffset(float x)
        {
            // The wave grows towards the free end: its amplitude is 3 at the collar, 4 in the
            // middle and 11 at `right`. The limit of 1.2 stops the growth beyond the cloth at
            // about 16.8.
            var relativeX = Math.Clamp((x - collarX) / (right - collarX), 0, 1.2f);
            return MathF.Sin((x - collarX) / 120 + phase) * (3 + 8 * relativeX * relativeX * relativeX);
        }

        void PaintWaveShading(SKCanvas canvas, float startX, float endX, float centerY, float clothHeight,
            SKColor clothColor)
        {
            // 49 stops make 48 equal steps, so both 0 and 1 are included.
            var stops = Enumerable.Range(0, 49).Select(static i => i / 48f).ToArray();
            // The gradient ends a little lower than it starts, which tilts the folds of light and
            // shadow.
            using var shader = SKShader.CreateLinearGradient(new(startX, centerY - clothHeight / 2),
                new(endX, centerY - clothHeight * 0.34f), [.. stops.Select(stop =>
                {
                    var x = startX + stop * (endX - startX);
                    // Measures the steepness of the wave over 8 units and adds a slight ripple. It
                    // is clamped because it becomes an opacity: -0.5 gives a light tone at 0.31,
                    // and 0.5 a dark one at 0.35.
                    var slope =
                        Math.Clamp((GetWaveOffset(x + 4) - GetWaveOffset(x - 4)) / 8 * 1.5f + 0.1f
                            * MathF.Sin(x / 43 + phase), -1, 1);
                    return slope < 0 ? clothColor.Lighten(0.85f).WithOpacity(-slope * 0.62f)
                        : clothColor.DarkenAndRedden(1).WithOpacity(slope * 0.7f);
                })], stops, SKShaderTileMode.Clamp);
            using var shadingPaint = new SKPaint { Shader = shader };
            canvas.DrawRect(startX, centerY - clothHeight, endX - startX, clothHeight * 2, shadingPaint);
        }
    }

    static void PaintRibbon(SKCanvas canvas, float x, float y, float phase, SKColor color)
    {
        // The swing grows from 0 at the cloth to 14 at the tip, while half the width shrinks from
        // 13 to about 4.3.
        var points = Enumerable.Range(0, 15)
            .Select(i => (X: x + i * 8, Y: y + MathF.Sin(i * 0.5f + phase) * i, HalfWidth: 13 - i * 0.62f)).ToArray();
        // The lower edge is added in reverse, so that the outline goes round the ribbon instead of
        // crossing it.
        using var ribbon = Skia.Polygon([.. points.Select(static p => new SKPoint(p.X, p.Y - p.HalfWidth)),
            .. points.Reverse().Select(static p => new SKPoint(p.X, p.Y + p.HalfWidth))]);
        canvas.Stroke(ribbon, Skia.Ink, 10);
        canvas.FillWithGradient(ribbon, color.Lighten(0.7f), color.Lighten(0.3f));
    }

    static void PaintCollar(SKCanvas canvas, float x, float y, float radius, SKColor color, bool hasOutline)
    {
        using var collar = Skia.Path(path =>
        {
            for (var i = 0; i <= 180; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 180);
                // The absolute sine has 16 humps in a full turn, so the edge has 16 scallops
                // between 0.92 and 1.04 of the radius.
                var waveRadius = radius * (0.92f + 0.12f * MathF.Abs(MathF.Sin(i * MathF.Tau / 180 * 8)));
                if (i == 0)
                    path.MoveTo(x + cosine * waveRadius, y + sine * waveRadius);
                else
                    path.LineTo(x + cosine * waveRadius, y + sine * waveRadius);
            }
            path.Close();
        });
        if (hasOutline)
        {
            canvas.DrawShadow(collar, size: 9, strength: 0.5f);
            canvas.Stroke(collar, Skia.Ink, 11);
        }
        canvas.FillWithGradient(collar, color.Lighten(0.25f), color.DarkenAndRedden(0.25f));
        canvas.DrawBevel(collar, width: 4, SKColors.White.WithOpacity(0.6f),
            color.DarkenAndRedden(0.9f).WithOpacity(0.6f));
    }
}
