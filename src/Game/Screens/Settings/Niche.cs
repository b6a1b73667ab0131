using SkiaSharp;

namespace Korvu.Game.Screens.Settings;

/// <summary>An arched niche for a musical instrument in the settings. It is bright while the setting is on.</summary>
sealed record Niche(Color DarkColor, Color LightColor, bool IsLit) : Artwork
{
    public override Vector4 Overhang => new(20);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (dark, light, middle) = (DarkColor.ToSkia(), LightColor.ToSkia(), area.MidX);
        using var arch = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            path.LineTo(area.Left, area.Top + 90);
            path.CubicTo(new(area.Left, area.Top + 10), new(area.Left + 90, area.Top), new(middle, area.Top));
            path.CubicTo(new(area.Right - 90, area.Top), new(area.Right, area.Top + 10),
                new(area.Right, area.Top + 90));
            path.LineTo(area.Right, area.Bottom);
            path.Close();
        });
        canvas.Stroke(arch, Skia.Ink, 26);
        canvas.Stroke(arch, Skia.Hex("#E0A050"), 14);
        canvas.Fill(arch, dark.Darken(0.1f), dark);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(arch, antialias: true);
        canvas.DrawGlow(middle, area.Top + 150, 260, light, 1);
        if (IsLit)
            canvas.DrawRays(middle, area.Top + 150, 330, SKColors.White, 14, 0.35f);
        using (var floor = Skia.RoundRect(SKRect.Create(area.Left, area.Bottom - 44, area.Width, 60), 0))
            canvas.Fill(floor, Skia.Hex("#D89A5A").Mix(dark, IsLit ? 0.1f : 0.55f),
                Skia.Hex("#B06A40").Mix(dark, IsLit ? 0.1f : 0.55f));
        canvas.DrawInnerShadow(arch, 34, 0.45f);
    }
}
