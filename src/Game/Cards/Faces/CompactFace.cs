using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// A card without its description, so that its picture and name can be larger. In a match, its cost, attack and life
/// are null, because they are drawn separately.
/// </summary>
sealed record CompactFace(CardFace Face, int? Cost = null, int? Attack = null, int? Life = null)
{
    public const float Width = 424, Height = 600;

    /// <summary>The space around the card for parts that extend beyond its edge.</summary>
    public const float Margin = 36;

    const float FigureScale = 0.94f;

    public const float AttackX = 62, LifeX = 362;

    /// <summary>Where the life is while the next card in the hand covers the right side of this card.</summary>
    public const float LifeXWhenCovered = 270;

    const float VisibleRightEdgeWhenCovered = 306;

    static readonly SKPoint FigureCenter = new(Width / 2, 204);

    public bool IsPartlyCovered { get; init; }

    public void Paint(SKCanvas canvas)
    {
        var frameColor = SKColor.Parse(Face.CardSetLook.FrameColor);
        PaintFrame(canvas, frameColor);
        var innerArea = Skia.Rect(26, 26, Width - 52, Height - 52);
        using (var innerShape = Skia.RoundRect(innerArea, 22))
        {
            canvas.Save();
            canvas.ClipPath(innerShape, antialias: true);
            Backdrop.Paint(canvas, Face, Skia.Rect(26, 26, Width - 52, 420));
            CardArt.PaintPartBehindFigure(canvas, Face.CardId, FigureCenter, FigureScale);
            using (var lowerPart = Skia.RoundRect(innerArea with { Top = 430 }, 0))
                canvas.FillWithGradient(lowerPart, Face.IsGold ? Skia.Gold.Lighten(0.3f) : frameColor.Darken(0.3f),
                    Face.IsGold ? Skia.Gold : frameColor.Darken(0.55f));
            canvas.Restore();
            canvas.Stroke(innerShape, Skia.Ink, 9);
        }
        PaintFigure(canvas);
        PaintRibbon(canvas);
        PaintSymbols(canvas);
    }

    void PaintFrame(SKCanvas canvas, SKColor frameColor)
    {
        var edgeColor = Face.IsGold || Face.IsLegendary ? Skia.Gold : frameColor;
        using var outerShape = Skia.RoundRect(Skia.Rect(0, 0, Width, Height), 40);
        canvas.DrawShadow(outerShape, 20, strength: 0.5f);
        canvas.Stroke(outerShape, Skia.Ink, 16);
        canvas.FillWithGradient(outerShape, edgeColor.Lighten(0.42f), edgeColor.Darken(0.34f));
        canvas.DrawBevel(outerShape, 9, edgeColor.Lighten(0.85f).WithOpacity(0.85f),
            edgeColor.Darken(0.6f).WithOpacity(0.6f));
    }

    void PaintFigure(SKCanvas canvas)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        // The head may extend beyond the frame. The ribbon covers the lower end of the figure.
        canvas.ClipRect(new SKRect(14, -Margin, Width - 14, 440));
        if (CardArt.GetForeground(Face.CardId) is { } picture)
            CardArt.Paint(canvas, picture, FigureCenter, FigureScale);
        else if (Face.Icon.Length > 0)
            IconFigure.Paint(canvas, Face.Icon, Skia.Rect(72, 78, Width - 144, 280), Face.CardSetLook);
    }

    void PaintRibbon(SKCanvas canvas)
    {
        var ribbonColor = Face.RibbonColor;
        using var ribbon = Skia.Path(path =>
        {
            path.MoveTo(-6, 406);
            path.QuadTo(new(212, 384), new(430, 406));
            path.LineTo(420, 464);
            path.LineTo(430, 522);
            path.QuadTo(new(212, 500), new(-6, 522));
            path.LineTo(4, 464);
            path.Close();
        });
        canvas.DrawShadow(ribbon, 8);
        canvas.Stroke(ribbon, Skia.Ink, 14);
        canvas.FillWithGradient(ribbon, ribbonColor.Lighten(0.26f), ribbonColor);
        canvas.DrawBevel(ribbon, 6, ribbonColor.Lighten(0.7f).WithOpacity(0.55f),
            ribbonColor.Darken(0.6f).WithOpacity(0.5f));
        Write(canvas, Face.Name, new(14, 382, IsPartlyCovered ? VisibleRightEdgeWhenCovered : 410, 507),
            fontSize: 57, minFontSize: 42);
    }

    void PaintSymbols(SKCanvas canvas)
    {
        if (Face.Type != CardTypesEnum.Spell)
        {
            PaintSymbol(AttackX, 552, scale: 1.25f, Emblems.PaintAttack, Attack, fontSize: 80);
            PaintSymbol(IsPartlyCovered ? LifeXWhenCovered : LifeX, 552, scale: 1.25f,
                Face.Type == CardTypesEnum.Weapon ? Emblems.PaintShield : Emblems.PaintLife, Life,
                fontSize: 80);
        }
        PaintSymbol(IsPartlyCovered ? (AttackX + LifeXWhenCovered) / 2 : Width / 2, 558, scale: 1.35f,
            (_, center) => Emblems.PaintGem(canvas, center, Face));
        PaintSymbol(46, 44, scale: 1.4f, Emblems.PaintCost, Cost, fontSize: 90);
        if (Face.IsLegendary)
            PaintSymbol(236, 10, scale: 1.1f, Emblems.PaintCrown);

        void PaintSymbol(float x, float y, float scale, Action<SKCanvas, SKPoint> paint,
            int? number = null, float fontSize = 0)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            paint(canvas, default);
            canvas.Restore();
            if (number is { } value)
                Write(canvas, value.ToString(), Skia.Rect(x - 70, y - 54, 140, 104), fontSize,
                    minFontSize: fontSize / 2);
        }
    }

    internal static bool IsHindiLetter(char letter) => letter is >= '\u0900' and <= '\u097F';

    static void Write(SKCanvas canvas, string text, SKRect area, float fontSize, float minFontSize) =>
        CardTextWriter.Write(canvas, text, area, new TextFormat(Font.ExtraBold, fontSize)
        {
            SmallestFontSize = minFontSize, LineSpacing = text.Any(IsHindiLetter) ? -18 : -36,
        }, Color.White, TextMaterial.Stroked);
}
