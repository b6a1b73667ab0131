using SkiaSharp;

namespace Korvu.Game.Screens.Account;

/// <summary>A postage stamp with a portrait, and a postmark beside it.</summary>
sealed record Stamp : Artwork
{
    const float Width = 92, ToothWidth = 11.5f;

    public override Vector4 Overhang => new(12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var postmarkCenter = new SKPoint(area.Left + 44, area.MidY + 6);
        foreach (var radius in (ReadOnlySpan<float>)[40, 30])
        {
            using var ring = Skia.Circle(postmarkCenter.X, postmarkCenter.Y, radius);
            canvas.Stroke(ring, Skia.Hex("#8A7488").WithOpacity(0.6f), 4);
        }
        canvas.DrawIcon("paw-print", postmarkCenter, 36, Skia.Hex("#8A7488").WithOpacity(0.6f));

        canvas.RotateDegrees(5, area.Right - Width / 2, area.MidY);
        var paper = area with { Left = area.Right - Width };
        using var outline = Skia.Path(path =>
        {
            path.AddRect(paper);
            for (var x = paper.Left + ToothWidth / 2; x < paper.Right; x += ToothWidth)
                foreach (var y in (ReadOnlySpan<float>)[paper.Top, paper.Bottom])
                    path.AddCircle(x, y, ToothWidth * 0.42f);
            for (var y = paper.Top + ToothWidth / 2; y < paper.Bottom; y += ToothWidth)
                foreach (var x in (ReadOnlySpan<float>)[paper.Left, paper.Right])
                    path.AddCircle(x, y, ToothWidth * 0.42f);
        });
        canvas.DrawShadow(outline, 5);
        canvas.Stroke(outline, Skia.Ink, 6);
        canvas.Fill(outline, SKColors.White);
        using var pictureFrame = Skia.RoundRect(SKRect.Inflate(paper, -8, -8), 3);
        canvas.Fill(pictureFrame, Skia.Hex("#FFE27A"), Skia.Hex("#F7A23A"));
        canvas.ClipPath(pictureFrame, antialias: true);
        canvas.DrawRays(paper.MidX, paper.MidY, Width, Skia.Hex("#FFF6C8"), 12, 0.5f);
        new Cutout(Cutout.LoadPicture("friend-caramel-Joy")) { OutlineWidth = 2, ShadowSize = 0 }
            .Paint(canvas, new(paper.Left + 6, paper.Top + 16, paper.Right - 6, paper.Bottom + 14));
    }
}
