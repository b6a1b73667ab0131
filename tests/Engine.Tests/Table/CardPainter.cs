/*
 * Paints cards and fighters onto a Skia canvas from the values in a Face. Card and Fighter build
 * their picture from back to front with Box, Art, Badge and Write, so the order of the calls
 * decides what covers what. They share one paint: a shader left on it would override the next
 * colour, and Box and Badge expect the fill style. Therefore each helper that sets a shader clears
 * it, and Art and Write return to Fill before they end.
 */
using Korvu.Engine.Rendering;
using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Engine.Tests.Table;

/// <summary>Paints simple cards and fighters, as large and as busy as the game's own.</summary>
sealed class CardPainter(SKCanvas canvas)
{
    static readonly SKColor Ink = new(43, 27, 46), Parchment = new(255, 244, 220);

    readonly SKPaint paint = new() { IsAntialias = true };

    /// <summary>A card of 400 by 560.</summary>
    public void Card(Face face)
    {
        // The frame is inset by 8 at the sides, from 18 to 26, and its corner radius shrinks by
        // the same 8, from 44 to 36, which keeps the ink rim even around the corners.
        Box(18, 22, 364, 524, 44, Ink);
        Box(26, 30, 348, 506, 36, face.Frame);
        Box(40, 46, 320, 282, 31, Ink);
        Art(face, new SKRect(46, 52, 354, 322), corner: 26, size: 230);
        Box(40, 346, 320, 158, 26, Ink);
        Box(46, 352, 308, 146, 22, Parchment);
        // The name plate spans 306 to 370, so it must come after the art and the rules box to
        // cover the edges of both.
        Box(28, 306, 344, 64, 22, Ink);
        Box(36, 312, 328, 50, 16, Mix(face.Frame, Ink, 0.45f));
        Write(face.Name, 200, 348, 32, Font.ExtraBold, SKColors.White, stroke: 7);
        // The first line adds 4 and later ones 29, so the baselines are 406, 435, 464 and so on.
        var y = 402f;
        foreach (var line in face.Rules.Split('|'))
            Write(line, 200, y += y > 402 ? 29 : 4, 25, Font.SemiBold, Ink);
        Badge(56, 62, 40, new(58, 134, 232), face.Cost);
        // A life of 0 marks a card that shows only its cost; its attack is left out too.
        if (face.Life == 0)
            return;
        Badge(58, 498, 38, new(240, 160, 40), face.Attack);
        Badge(342, 498, 38, new(222, 62, 72), face.Life);
    }

    /// <summary>A fighter on the board, 260 by 300.</summary>
    public void Fighter(Face face)
    {
        (paint.Color, paint.Shader) = (Ink, null);
        canvas.DrawOval(130, 140, 112, 132, paint);
        paint.Color = Mix(face.Frame, SKColors.White, 0.35f);
        canvas.DrawOval(130, 138, 104, 123, paint);
        paint.Color = Ink;
        canvas.DrawOval(130, 140, 94, 113, paint);
        // The oval clip must be undone before the badges, which reach past the oval's edge.
        canvas.Save();
        using (var inside = new SKPathBuilder())
        {
            inside.AddOval(new SKRect(42, 33, 218, 247));
            canvas.ClipPath(inside.Detach(), antialias: true);
        }
        Art(face, new SKRect(40, 30, 220, 250), corner: 0, size: 190);
        canvas.Restore();
        Badge(54, 240, 36, new(240, 160, 40), face.Attack);
        Badge(206, 240, 36, new(222, 62, 72), face.Life);
    }

    /// <summary>A burst of light behind a bold silhouette.</summary>
    void Art(Face face, SKRect area, float corner, float size)
    {
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(area, corner), antialias: true);
        var middle = new SKPoint(area.MidX, area.MidY + 10);
        paint.Shader = SKShader.CreateRadialGradient(middle, area.Width * 0.75f, [Mix(face.Frame, SKColors.White, 0.65f), face.Frame, Mix(face.Frame, Ink, 0.45f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(area, paint);
        (paint.Shader, paint.Color) = (null, SKColors.White.WithAlpha(34));
        // Twelve wedges start 30 degrees apart, each 0.24 radians or about 14 degrees wide. A
        // length of 600 passes the edge of the area, where the clip cuts them off.
        for (var ray = 0; ray < 12; ray++)
        {
            using var wedge = new SKPathBuilder();
            wedge.MoveTo(middle);
            foreach (var angle in new[] { ray * MathF.PI / 6, ray * MathF.PI / 6 + 0.24f })
                wedge.LineTo(middle.X + MathF.Cos(angle) * 600, middle.Y + MathF.Sin(angle) * 600);
            canvas.DrawPath(wedge.Detach(), paint);
        }
        // The icon is drawn three times: a translucent, thickened copy moved right and down as a
        // shadow, a thickened ink copy, and the plain gradient shape, which leaves only the outer
        // half of the ink stroke visible.
        using var icon = Icon(face.Icon, area.MidX, area.MidY + 4, size);
        (paint.Color, paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (Ink.WithAlpha(90), SKPaintStyle.StrokeAndFill, size * 0.07f, SKStrokeJoin.Round);
        canvas.Translate(size * 0.03f, size * 0.05f);
        canvas.DrawPath(icon, paint);
        canvas.Translate(size * -0.03f, size * -0.05f);
        paint.Color = Ink;
        canvas.DrawPath(icon, paint);
        paint.Style = SKPaintStyle.Fill;
        paint.Shader = SKShader.CreateLinearGradient(new(area.MidX, area.MidY - size / 2), new(area.MidX, area.MidY + size / 2), [SKColors.White, new(255, 232, 180)], SKShaderTileMode.Clamp);
        canvas.DrawPath(icon, paint);
        paint.Shader = null;
        canvas.Restore();
    }

    void Badge(float x, float y, float radius, SKColor color, int number)
    {
        paint.Color = Ink;
        // The ink disc is 6 larger and 3 lower, so the rim is 3 thick at the top and 9 at the
        // bottom.
        canvas.DrawCircle(x, y + 3, radius + 6, paint);
        paint.Shader = SKShader.CreateLinearGradient(new(x, y - radius), new(x, y + radius), [Mix(color, SKColors.White, 0.4f), color, Mix(color, Ink, 0.25f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(x, y, radius, paint);
        paint.Shader = null;
        Write(number.ToString(), x, y + radius * 0.45f, radius * 1.4f, Font.ExtraBold, SKColors.White, stroke: 9);
    }

    void Box(float x, float y, float width, float height, float corner, SKColor color)
    {
        // The shader supplies the hue, but Skia still applies the alpha of the paint's colour, so
        // earlier drawing must leave that colour opaque.
        paint.Shader = SKShader.CreateLinearGradient(new(0, y), new(0, y + height), [color == Ink ? Ink : Mix(color, SKColors.White, 0.25f), color], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(x, y, width, height, corner, corner, paint);
        paint.Shader = null;
    }

    void Write(string text, float x, float y, float size, Font font, SKColor color, float stroke = 0)
    {
        using var type = new SKFont(font.Typeface, size) { Subpixel = true };
        // The stroke is centred on the letters' edges. Filling them again on top leaves half its
        // width outside, 3.5 for a stroke of 7.
        if (stroke > 0)
        {
            (paint.Color, paint.Style, paint.StrokeWidth) = (Ink, SKPaintStyle.StrokeAndFill, stroke);
            canvas.DrawText(text, x, y, SKTextAlign.Center, type, paint);
        }
        (paint.Color, paint.Style) = (color, SKPaintStyle.Fill);
        canvas.DrawText(text, x, y, SKTextAlign.Center, type, paint);
    }

    static SKPath Icon(string name, float x, float y, float size)
    {
        var outline = new SKPath();
        var scale = size / Icons.Size;
        // Scales first and then moves, so that the icon's square is centred on x and y. The result
        // goes into a new path, which the caller disposes.
        Icons.Get(name).Transform(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x - size / 2, y - size / 2)), outline);
        return outline;
    }

    /// <summary>
    /// An amount of 0 gives the first colour and 1 the second; fractions are cut off and the result
    /// is opaque.
    /// </summary>
    static SKColor Mix(SKColor from, SKColor to, float amount) => new(
        (byte)float.Lerp(from.Red, to.Red, amount), (byte)float.Lerp(from.Green, to.Green, amount), (byte)float.Lerp(from.Blue, to.Blue, amount));

    /// <summary>
    /// Rules holds its lines separated by '|', and Icon is the name passed to Icons.Get.
    /// </summary>
    public sealed record Face(string Name, string Rules, int Cost, int Attack, int Life, string Icon, SKColor Frame);
}
