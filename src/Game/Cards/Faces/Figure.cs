using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// Turns a flat icon into a figure with an ink outline, light from the upper left, two colours and a shadow.
/// </summary>
static class Figure
{
    /// <summary>The space for the outline and the shadow, relative to the size of the icon.</summary>
    const float Margin = 0.07f;

    /// <summary>The width of the outline in the units of the icons.</summary>
    const float InkWidth = 30;

    static readonly ConcurrentDictionary<SKPath, SKPath> Details = [];

    /// <summary>A figure in the colours of a card set.</summary>
    public static void Paint(SKCanvas canvas, string icon, SKRect area, CardSetLook look) =>
        Paint(canvas, icon, area, SKColor.Parse(look.FigureColor), FigureColors.Choose(icon, look));

    public static void Paint(SKCanvas canvas, string icon, SKRect area, SKColor lightColor, SKColor accentColor)
    {
        var silhouette = Icons.TryGet(icon, out var iconPath) ? iconPath : Icons.Get("uncertainty");
        using var restored = new SKAutoCanvasRestore(canvas);
        var bounds = silhouette.TightBounds;
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(MathF.Min(area.Width / bounds.Width, area.Height / bounds.Height) * (1 - 2 * Margin));
        canvas.Translate(-bounds.MidX, -bounds.MidY);

        canvas.Translate(16, 24);
        PaintInk(canvas, silhouette, Skia.Ink.WithOpacity(0.34f));
        canvas.Translate(-16, -24);
        PaintInk(canvas, silhouette, Skia.Ink);

        // This dark layer stays visible along the lower right edge, because the light layer on top of it is shifted.
        canvas.Fill(silhouette, accentColor.Mix(lightColor, 0.25f).Darken(0.22f), accentColor.Darken(0.4f));
        canvas.ClipPath(silhouette, antialias: true);
        canvas.Translate(-9, -13);
        canvas.Fill(silhouette, lightColor.Lighten(0.4f), lightColor.Mix(accentColor, 0.5f));
        var details = Details.GetOrAdd(silhouette, FindDetails);
        if (!details.IsEmpty)
            canvas.Fill(details, accentColor.Lighten(0.3f), accentColor);
    }

    static void PaintInk(SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = color, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = InkWidth,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Finds the small parts of an icon and the parts inside larger ones, such as buttons, eyes and labels.
    /// </summary>
    static SKPath FindDetails(SKPath silhouette)
    {
        var pieces = new List<SKPath>();
        using (var measure = new SKPathMeasure(silhouette, forceClosed: true))
            do
            {
                using var piece = new SKPathBuilder();
                if (measure.GetSegment(0, measure.Length, piece, startWithMoveTo: true))
                    pieces.Add(piece.Detach());
            }
            while (measure.NextContour());

        var largestArea = pieces.Max(GetArea);
        return Skia.Path(builder =>
        {
            foreach (var piece in pieces)
            {
                var start = piece.GetPoint(0);
                var depth = pieces.Count(other => other != piece && other.Contains(start.X, start.Y));
                if (depth % 2 == 0 && (depth > 0 || GetArea(piece) < largestArea * 0.4f))
                    builder.AddPath(piece);
            }
        });

        static float GetArea(SKPath path) => path.Bounds.Width * path.Bounds.Height;
    }
}
