using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// A card with a large picture, name and numbers, but without a description. In a match, the numbers are null,
/// because they can change and are drawn separately.
/// </summary>
sealed record ShortFace(CardFace Face, int? Cost = null, int? Attack = null, int? Life = null)
{
    public const float Width = 424, Height = 600;

    /// <summary>The space for parts that extend beyond the edge.</summary>
    public const float Margin = 36;

    const float FigureScale = 0.94f;

    /// <summary>The horizontal positions of the numbers. Life moves to the left on a partly covered card.</summary>
    public const float AttackX = 62, LifeX = 362, CoveredLifeX = 270;

    /// <summary>The visible width of a card that is partly covered.</summary>
    const float UncoveredWidth = 306;

    static readonly SKPoint FigureCenter = new(Width / 2, 204);

    /// <summary>
    /// Whether the next card covers the right side, so that everything important has to be on the left.
    /// </summary>
    public bool IsPartlyCovered { get; init; }

    public void Paint(SKCanvas canvas)
    {
        var frameColor = SKColor.Parse(Face.Look.FrameColor);
        PaintFrame(canvas, frameColor);
        var window = Skia.Rect(26, 26, Width - 52, Height - 52);
        using (var inner = Skia.RoundRect(window, 22))
        {
            canvas.Save();
            canvas.ClipPath(inner, antialias: true);
            Backdrop.Paint(canvas, Face, Skia.Rect(26, 26, Width - 52, 420));
            CardArt.PaintObjectsBehindFigure(canvas, Face.CardId, FigureCenter, FigureScale);
            using (var lowerPart = Skia.RoundRect(window with { Top = 430 }, 0))
                canvas.Fill(lowerPart, Face.IsGold ? Skia.Gold.Lighten(0.3f) : frameColor.Darken(0.3f),
                    Face.IsGold ? Skia.Gold : frameColor.Darken(0.55f));
            canvas.Restore();
            canvas.Stroke(inner, Skia.Ink, 9);
        }
        PaintFigure(canvas);
        PaintRibbon(canvas);
        PaintNumbers(canvas);
    }

    void PaintFrame(SKCanvas canvas, SKColor frameColor)
    {
        var edgeColor = Face.IsGold || Face.IsLegendary ? Skia.Gold : frameColor;
        using var outer = Skia.RoundRect(Skia.Rect(0, 0, Width, Height), 40);
        canvas.DrawShadow(outer, 20, 0.5f);
        canvas.Stroke(outer, Skia.Ink, 16);
        canvas.Fill(outer, edgeColor.Lighten(0.42f), edgeColor.Darken(0.34f));
        canvas.DrawBevel(outer, 9, edgeColor.Lighten(0.85f).WithOpacity(0.85f),
            edgeColor.Darken(0.6f).WithOpacity(0.6f));
    }

    /// <summary>The head may extend beyond the frame. The feet are behind the ribbon.</summary>
    void PaintFigure(SKCanvas canvas)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(new SKRect(14, -Margin, Width - 14, 440));
        if (CardArt.Get(Face.CardId) is { } picture)
            CardArt.Paint(canvas, picture, FigureCenter, FigureScale);
        else if (Face.Icon.Length > 0)
            Figure.Paint(canvas, Face.Icon, Skia.Rect(72, 78, Width - 144, 280), Face.Look);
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
        canvas.Fill(ribbon, ribbonColor.Lighten(0.26f), ribbonColor);
        canvas.DrawBevel(ribbon, 6, ribbonColor.Lighten(0.7f).WithOpacity(0.55f),
            ribbonColor.Darken(0.6f).WithOpacity(0.5f));
        Write(canvas, Face.Name, new(14, 382, IsPartlyCovered ? UncoveredWidth : 410, 507), 57, 42);
    }

    void PaintNumbers(SKCanvas canvas)
    {
        if (Face.Type != CardTypesEnum.Spell)
        {
            PaintSymbol(AttackX, 552, 1.25f, Emblems.PaintAttack, Attack, 80);
            PaintSymbol(IsPartlyCovered ? CoveredLifeX : LifeX, 552, 1.25f,
                Face.Type == CardTypesEnum.Weapon ? Emblems.PaintDurability : Emblems.PaintLife, Life, 80);
        }
        PaintSymbol(IsPartlyCovered ? (AttackX + CoveredLifeX) / 2 : Width / 2, 558, 1.35f,
            (target, center) => Emblems.PaintGem(target, center, Face));
        PaintSymbol(46, 44, 1.4f, Emblems.PaintCost, Cost, 90);
        if (Face.IsLegendary)
            PaintSymbol(236, 10, 1.1f, Emblems.PaintCrown);

        void PaintSymbol(float x, float y, float scale, Action<SKCanvas, SKPoint> paintSymbol,
            int? number = null, float numberSize = 0)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            paintSymbol(canvas, default);
            canvas.Restore();
            if (number is { } value)
                Write(canvas, value.ToString(), Skia.Rect(x - 70, y - 54, 140, 104), numberSize, numberSize / 2);
        }
    }

    /// <summary>Whether a letter is Hindi. Such letters have marks above and below, which need space.</summary>
    internal static bool IsDevanagari(char letter) => letter is >= '\u0900' and <= '\u097F';

    static void Write(SKCanvas canvas, string text, SKRect area, float size, float minSize) =>
        HandText.Write(canvas, text, area, new TextFormat(Font.ExtraBold, size)
        {
            SmallestSize = minSize, LineSpacing = text.Any(IsDevanagari) ? -18 : -36,
        }, Color.White, TextMaterial.Stroked);
}
