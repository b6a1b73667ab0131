/*
 * Paints an icon in layers from back to front: shadow, outline, dark shape, light shape and
 * details in the accent colour. The first Paint takes the colours from the card set's look and the
 * icon's name and hands over to the second. That one moves the canvas into the icon's own
 * coordinates, so all later offsets and stroke widths are in icon units. FindDetails splits a
 * shape into its contours, and DetailsByIcon keeps the result for later calls.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Paints an icon as a figure with two colours, an outline and a shadow.</summary>
static class IconFigure
{
    const float RelativeMargin = 0.07f;

    /// <summary>For an icon of the size <see cref="Icons.Size"/>.</summary>
    const float OutlineStrokeWidth = 30;

    /// <summary>
    /// The paths in here are drawn again by later calls, so they must not be disposed or changed.
    /// </summary>
    static readonly ConcurrentDictionary<SKPath, SKPath> DetailsByIcon = [];

    public static void Paint(SKCanvas canvas, string icon, SKRect area, CardSetLook look) =>
        Paint(canvas, icon, area, SKColor.Parse(look.FigureColor), IconColors.Choose(icon, look));

    public static void Paint(SKCanvas canvas, string icon, SKRect area, SKColor lightColor, SKColor accentColor)
    {
        var iconShape = Icons.TryGet(icon, out var iconPath) ? iconPath : Icons.Get("uncertainty");
        using var autoRestore = new SKAutoCanvasRestore(canvas);
        var bounds = iconShape.TightBounds;
        canvas.Translate(area.MidX, area.MidY);
        // The smaller ratio keeps the whole icon inside the area. Bounds of 400 x 500 in an area
        // of 280 x 280 give min(0.7, 0.56) * 0.86 = 0.48.
        canvas.Scale(MathF.Min(area.Width / bounds.Width, area.Height / bounds.Height) * (1 - 2 * RelativeMargin));
        canvas.Translate(-bounds.MidX, -bounds.MidY);

        canvas.Translate(16, 24);
        FillWithOutline(canvas, iconShape, Skia.Ink.WithOpacity(0.34f));
        canvas.Translate(-16, -24);
        FillWithOutline(canvas, iconShape, Skia.Ink);

        // This dark layer stays visible at the lower right edge, because the light layer on top is shifted.
        canvas.FillWithGradient(iconShape, accentColor.Mix(lightColor, 0.25f).Darken(0.22f), accentColor.Darken(0.4f));
        // The clip is set before the shift, so it stays on the unshifted shape, and the light
        // layer cannot spill over the outline at the upper left.
        canvas.ClipPath(iconShape, antialias: true);
        canvas.Translate(-9, -13);
        canvas.FillWithGradient(iconShape, lightColor.Lighten(0.4f), lightColor.Mix(accentColor, 0.5f));
        var details = DetailsByIcon.GetOrAdd(iconShape, FindDetails);
        if (!details.IsEmpty)
            canvas.FillWithGradient(details, accentColor.Lighten(0.3f), accentColor);
    }

    static void FillWithOutline(SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = color, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = OutlineStrokeWidth,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Finds the parts of an icon that are small or lie inside a hole of a larger part.</summary>
    static SKPath FindDetails(SKPath iconShape)
    {
        var contours = new List<SKPath>();
        using (var measure = new SKPathMeasure(iconShape, forceClosed: true))
            do
            {
                using var contourBuilder = new SKPathBuilder();
                if (measure.GetSegment(0, measure.Length, contourBuilder, startWithMoveTo: true))
                    contours.Add(contourBuilder.Detach());
            }
            while (measure.NextContour());

        var largestBoundsArea = contours.Max(GetBoundsArea);
        return Skia.Path(builder =>
        {
            foreach (var contour in contours)
            {
                var start = contour.GetPoint(0);
                // Counts the contours around this one, judged by its first point. For a ring with
                // a dot inside, the ring has depth 0, its hole 1 and the dot 2.
                var depth = contours.Count(other => other != contour && other.Contains(start.X, start.Y));
                var isHole = depth % 2 == 1;
                // A contour inside a hole is a detail at any size. An outermost one needs bounds
                // below 40 percent of the largest: if that is 10000, then 3000 is a detail and
                // 4800 is not. Holes are skipped here, but the clip in Paint keeps them open.
                if (!isHole && (depth > 0 || GetBoundsArea(contour) < largestBoundsArea * 0.4f))
                    builder.AddPath(contour);
            }
        });

        static float GetBoundsArea(SKPath path) => path.Bounds.Width * path.Bounds.Height;
    }
}
