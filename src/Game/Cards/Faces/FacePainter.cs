using Korvu.Records.Tables;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Turns cards and figures into textures, as large as their quality asks. Any thread may paint.</summary>
static class FacePainter
{
    const int FigureSize = 400;

    public static Texture Paint(CardFace face, RenderType renderType, CardQuality quality)
    {
        var isBoard = renderType == RenderType.Board;
        var scale = quality switch { CardQuality.Medium => 0.8f, CardQuality.High => 1.2f, CardQuality.Ultra => 2, _ => 0.5f };
        var (width, height) = isBoard ? (BoardLayout.Width, BoardLayout.Height) : (HandLayout.Width, HandLayout.Height);
        return Texture.Paint($"{quality} Quality : CardRenderer Texture", (int)(width * scale), (int)(height * scale), canvas =>
        {
            canvas.Scale(scale);
            if (isBoard)
                BoardFace.Paint(canvas, face);
            else
                HandFace.Paint(canvas, face);
        });
    }

    public static Texture PaintBack(LocalCardBackData back)
    {
        const float scale = 1.2f;
        return Texture.Paint(back.ImageName, (int)(HandLayout.Width * scale), (int)(HandLayout.Height * scale), canvas =>
        {
            canvas.Scale(scale);
            CardBackFace.Paint(canvas, back);
        });
    }

    /// <summary>A name without an icon shows as a question mark.</summary>
    public static Texture PaintFigure(string name, CardSetLook look) => Texture.Paint(name, FigureSize, FigureSize, canvas =>
        Figure.Paint(canvas, name, SKRect.Create(FigureSize, FigureSize), look));
}
