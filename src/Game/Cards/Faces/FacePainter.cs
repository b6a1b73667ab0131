using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Paints cards and the figures on them into textures. Can run on any thread.</summary>
static class FacePainter
{
    const float FigureResolution = 1.2f;

    public static Texture Paint(CardFace face, RenderType renderType, CardQuality quality)
    {
        var isBoard = renderType == RenderType.Board;
        var scale = quality switch
        {
            CardQuality.Medium => 0.8f,
            CardQuality.High => 1.2f,
            CardQuality.Ultra => 2,
            _ => 0.5f
        };
        var (width, height, margin) = isBoard ? (BoardFaceLayout.Width, BoardFaceLayout.Height, BoardFaceLayout.Margin)
            : (HandFaceLayout.Width, HandFaceLayout.Height, 0);
        return PaintTexture($"{quality} Quality : CardRenderer Texture", width, height, margin, scale, canvas =>
        {
            if (isBoard)
                BoardFace.Paint(canvas, face);
            else
                HandFace.Paint(canvas, face);
            // The id is near the lower edge, where no figure covers it.
            if (face.ShowsId)
                new TextPainter().Paint(canvas, $"{face.CardId}", new(0, height - 120, width, height - 56),
                    new TextFormat(Font.ExtraBold, 40) { WordWrap = false }, Color.White, TextMaterial.Stroked);
        });
    }

    /// <summary>The glow is blurred, so half the resolution is enough.</summary>
    public static Texture PaintGlow(CardFace face) =>
        PaintTexture("Rim", BoardFaceLayout.Width, BoardFaceLayout.Height, BoardFaceLayout.Margin, 0.5f,
            canvas => BoardFace.PaintGlow(canvas, face));

    public static Texture PaintCompactFace(CompactFace face) =>
        PaintTexture("Shelf Card", CompactFace.Width, CompactFace.Height, CompactFace.Margin, 0.64f, face.Paint);

    public static Texture PaintBack(LocalCardBackData back)
    {
        const float scale = 1.2f;
        return Texture.PaintInBackground(back.ImageName, (int)(HandFaceLayout.Width * scale),
            (int)(HandFaceLayout.Height * scale), canvas =>
            {
                canvas.Scale(scale);
                CardBackFace.Paint(canvas, back);
            });
    }

    /// <summary>Paints the artwork or the icon with this name, or a question mark if there is neither.</summary>
    public static Texture PaintFigure(string name, CardSetLook look)
    {
        var area = HandFaceLayout.FigureArea;
        var (width, height) = ((int)(area.Width * FigureResolution), (int)(area.Height * FigureResolution));
        return Texture.Paint(name, width, height, canvas =>
        {
            canvas.Scale(FigureResolution);
            canvas.Translate(-area.Left, -area.Top);
            PaintFigure(canvas, name, look);
        });
    }

    /// <summary>
    /// The figure may extend beyond the frame, but must not cover the name or the symbols in the corners.
    /// </summary>
    internal static void PaintFigure(SKCanvas canvas, string name, CardSetLook look)
    {
        if (CardArt.FromSpriteName(name) is not { } picture)
        {
            Figure.Paint(canvas, name, HandFaceLayout.IconArea, look);
            return;
        }
        using var restored = new SKAutoCanvasRestore(canvas);
        using var visibleShape = Skia.Path(path =>
        {
            var area = HandFaceLayout.FigureArea;
            path.MoveTo(area.Left, area.Top);
            path.LineTo(area.Right, area.Top);
            path.LineTo(area.Right, area.Bottom - 2);
            path.QuadTo(new(area.MidX, area.Bottom - 15), new(area.Left, area.Bottom - 2));
            path.Close();
            path.AddCircle(HandFaceLayout.CostPosition.X, HandFaceLayout.CostPosition.Y, HandFaceLayout.DiscRadius + 5,
                SKPathDirection.CounterClockwise);
            path.AddCircle(HandFaceLayout.CategoryPosition.X, HandFaceLayout.CategoryPosition.Y, 29,
                SKPathDirection.CounterClockwise);
        });
        canvas.ClipPath(visibleShape, antialias: true);
        CardArt.Paint(canvas, picture, HandFaceLayout.FigureCenter, HandFaceLayout.FigureScale);
    }

    static Texture PaintTexture(string name, float width, float height, float margin, float scale,
        Action<SKCanvas> paint) =>
        Texture.Paint(name, (int)((width + 2 * margin) * scale), (int)((height + 2 * margin) * scale), canvas =>
        {
            canvas.Scale(scale);
            canvas.Translate(margin, margin);
            paint(canvas);
        });
}
