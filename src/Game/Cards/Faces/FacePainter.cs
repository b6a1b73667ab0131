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

    /// <summary>Soft, so that half the size is enough.</summary>
    public static Texture PaintRim(CardFace face) => Texture.Paint("Rim", (int)BoardLayout.Width / 2, (int)BoardLayout.Height / 2, canvas =>
    {
        canvas.Scale(0.5f);
        BoardFace.PaintRim(canvas, face);
    });

    public static Texture PaintShelf(ShelfFace face)
    {
        const float scale = 0.64f, margin = ShelfFace.Margin;
        var (width, height) = (ShelfFace.Width + 2 * margin, ShelfFace.Height + 2 * margin);
        return Texture.Paint("Shelf Card", (int)(width * scale), (int)(height * scale), canvas =>
        {
            canvas.Scale(scale);
            canvas.Translate(margin, margin);
            face.Paint(canvas);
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

    /// <summary>A name without a picture or an icon shows as a question mark.</summary>
    public static Texture PaintFigure(string name, CardSetLook look) => Texture.Paint(name, FigureSize, FigureSize, canvas =>
    {
        if (FighterPicture.Named(name) is { } picture)
            FighterPicture.Stand(canvas, picture, new(FigureSize / 2, FigureSize * 1.24f), new(FigureSize * 0.97f, FigureSize * 1.22f), 1.36f, 5);
        else
            Figure.Paint(canvas, name, SKRect.Create(FigureSize, FigureSize), look);
    });
}
