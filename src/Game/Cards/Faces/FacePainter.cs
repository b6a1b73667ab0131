/*
 * Sets up canvases for the card painters and returns what they draw as textures. The painters work
 * in card units; the methods here choose the texture's size, scale the canvas and, where needed,
 * shift it so that the wanted area starts at the texture's corner. PaintTexture does this for the
 * faces and the glow, while backs and pictures set up their own canvas.
 */
using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Paints cards into textures. Any thread may call these methods.</summary>
static class FacePainter
{
    const float PictureTextureScale = 1.2f;

    public static Texture Paint(CardFace face, RenderType renderType, CardQuality quality)
    {
        var isBoardFace = renderType == RenderType.Board;
        var scale = quality switch
        {
            CardQuality.Medium => 0.8f,
            CardQuality.High => 1.2f,
            CardQuality.Ultra => 2,
            _ => 0.5f
        };
        // Only the board face needs a margin here; the detailed layout includes its own in Width
        // and Height. At high quality a detailed face is 400 * 1.2 = 480 by 672 pixels.
        var (width, height, margin) = isBoardFace
            ? (BoardFaceLayout.Width, BoardFaceLayout.Height, BoardFaceLayout.OuterMargin)
            : (DetailedFaceLayout.Width, DetailedFaceLayout.Height, 0);
        return PaintTexture($"{quality} Quality : CardRenderer Texture", width, height, margin, scale, canvas =>
        {
            if (isBoardFace)
                BoardFace.Paint(canvas, face);
            else
                DetailedFace.Paint(canvas, face);
            if (face.ShowsId)
                new TextPainter().Paint(canvas, $"{face.CardId}", new(0, height - 120, width, height - 56),
                    new TextFormat(Font.ExtraBold, 40) { WordWrap = false }, Color.White, TextMaterial.Stroked);
        });
    }

    /// <summary>
    /// Uses the measurements and margin of the board face, so the glow lines up with it when both
    /// are stretched to the same rectangle.
    /// </summary>
    public static Texture PaintGlow(CardFace face) =>
        PaintTexture("Rim", BoardFaceLayout.Width, BoardFaceLayout.Height, BoardFaceLayout.OuterMargin,
            scale: 0.5f, canvas => BoardFace.PaintGlow(canvas, face));

    public static Texture PaintCompactFace(CompactFace face) =>
        PaintTexture("Shelf Card", CompactFace.Width, CompactFace.Height, CompactFace.Margin, scale: 0.64f,
            face.Paint);

    public static Texture PaintBack(LocalCardBackData back)
    {
        const float scale = 1.2f;
        return Texture.PaintInBackground(back.ImageName, (int)(DetailedFaceLayout.Width * scale),
            (int)(DetailedFaceLayout.Height * scale), canvas =>
            {
                canvas.Scale(scale);
                CardBackFace.Paint(canvas, back);
            });
    }

    public static Texture PaintPicture(string spriteName, CardSetLook look)
    {
        var area = DetailedFaceLayout.PortraitArea;
        var (width, height) = ((int)(area.Width * PictureTextureScale), (int)(area.Height * PictureTextureScale));
        return Texture.Paint(spriteName, width, height, canvas =>
        {
            canvas.Scale(PictureTextureScale);
            // Moves the corner of PortraitArea, (16, -80), to the texture's origin, so the part of
            // the figure above the card is kept.
            canvas.Translate(-area.Left, -area.Top);
            PaintPicture(canvas, spriteName, look);
        });
    }

    internal static void PaintPicture(SKCanvas canvas, string spriteName, CardSetLook look)
    {
        // Without a picture, the name is used as an icon's name and painted without the clip
        // below.
        if (CardArt.FromSpriteName(spriteName) is not { } picture)
        {
            IconFigure.Paint(canvas, spriteName, DetailedFaceLayout.FallbackIconArea, look);
            return;
        }
        using var autoRestore = new SKAutoCanvasRestore(canvas);
        // The picture must not cover the card's name, the cost, or the emblem of the discipline or trait.
        using var clipPath = Skia.Path(path =>
        {
            var area = DetailedFaceLayout.PortraitArea;
            path.MoveTo(area.Left, area.Top);
            path.LineTo(area.Right, area.Top);
            path.LineTo(area.Right, area.Bottom - 2);
            // Follows the ribbon's arched top: the curve is at y 292 at its ends and 285.5 in the
            // middle.
            path.QuadTo(new(area.MidX, area.Bottom - 15), new(area.Left, area.Bottom - 2));
            path.Close();
            // The outline runs clockwise, so a circle in the other direction brings the winding to
            // zero and cuts a hole. Its radius of 49 is slightly less than the 52 of the outlined
            // disc, so no gap shows between them.
            path.AddCircle(DetailedFaceLayout.CostPosition.X, DetailedFaceLayout.CostPosition.Y,
                DetailedFaceLayout.NumberDiscRadius + 5,
                SKPathDirection.CounterClockwise);
            path.AddCircle(DetailedFaceLayout.DisciplineOrTraitPosition.X,
                DetailedFaceLayout.DisciplineOrTraitPosition.Y, 29,
                SKPathDirection.CounterClockwise);
        });
        canvas.ClipPath(clipPath, antialias: true);
        CardArt.Paint(canvas, picture, DetailedFaceLayout.CardArtCenter, DetailedFaceLayout.CardArtScale);
    }

    static Texture PaintTexture(string name, float width, float height, float margin, float scale,
        Action<SKCanvas> paint) =>
        Texture.Paint(name, (int)((width + 2 * margin) * scale), (int)((height + 2 * margin) * scale), canvas =>
        {
            // Scaling first keeps the margin in card units: with a margin of 10 and scale 0.5,
            // painting starts 5 pixels in.
            canvas.Scale(scale);
            canvas.Translate(margin, margin);
            paint(canvas);
        });
}
