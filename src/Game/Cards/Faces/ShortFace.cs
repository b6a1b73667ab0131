using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// The short face of a card: picture, name and numbers in a large size, for rows of six cards. The description is shown
/// when the player selects the card. Numbers that can change in a match are drawn separately.
/// </summary>
sealed record ShortFace(CardFace Face, int? Cost = null, int? Attack = null, int? Life = null)
{
    public const float Width = 424, Height = 600;

    /// <summary>The space for parts that extend beyond the edge.</summary>
    public const float Margin = 36;

    const float FigureScale = 0.94f;

    /// <summary>
    /// The horizontal positions of attack and life, and of life on a card that is partly covered by the next one.
    /// </summary>
    public const float AttackX = 62, LifeX = 362, CoveredLifeX = 270;

    /// <summary>The visible width of a card that is partly covered.</summary>
    const float UncoveredWidth = 306;

    static readonly SKPoint FigureCenter = new(Width / 2, 204);

    /// <summary>
    /// Whether everything important has to be on the left, because the next card covers the right side.
    /// </summary>
    public bool IsPartlyCovered { get; init; }

    public void Paint(SKCanvas canvas)
    {
        var frame = SKColor.Parse(Face.Look.Frame);
        PaintFrame(canvas, frame);
        var window = Skia.Rect(26, 26, Width - 52, Height - 52);
        using (var inner = Skia.RoundRect(window, 22))
        {
            canvas.Save();
            canvas.ClipPath(inner, antialias: true);
            Backdrop.Paint(canvas, Face, Skia.Rect(26, 26, Width - 52, 420));
            CardArt.PaintBehind(canvas, Face.CardId, FigureCenter, FigureScale);
            using (var ground = Skia.RoundRect(window with { Top = 430 }, 0))
                canvas.Fill(ground, Face.IsGold ? Skia.Gold.Lighten(0.3f) : frame.Darken(0.3f),
                    Face.IsGold ? Skia.Gold : frame.Darken(0.55f));
            canvas.Restore();
            canvas.Stroke(inner, Skia.Ink, 9);
        }
        PaintFigure(canvas);
        PaintRibbon(canvas);
        PaintNumbers(canvas);
    }

    void PaintFrame(SKCanvas canvas, SKColor frame)
    {
        var metal = Face.IsGold || Face.IsLegendary ? Skia.Gold : frame;
        using var outer = Skia.RoundRect(Skia.Rect(0, 0, Width, Height), 40);
        canvas.DrawShadow(outer, 20, 0.5f);
        canvas.Stroke(outer, Skia.Ink, 16);
        canvas.Fill(outer, metal.Lighten(0.42f), metal.Darken(0.34f));
        canvas.DrawBevel(outer, 9, metal.Lighten(0.85f).WithOpacity(0.85f), metal.Darken(0.6f).WithOpacity(0.6f));
    }

    /// <summary>The head may extend beyond the frame. The feet are behind the ribbon.</summary>
    void PaintFigure(SKCanvas canvas)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(new SKRect(14, -Margin, Width - 14, 440));
        if (CardArt.Get(Face.CardId) is { } picture)
            CardArt.Paint(canvas, picture, FigureCenter, FigureScale);
        else if (Face.Figure.Length > 0)
            Figure.Paint(canvas, Face.Figure, Skia.Rect(72, 78, Width - 144, 280), Face.Look);
    }

    void PaintRibbon(SKCanvas canvas)
    {
        var cloth = Face.Ribbon;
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
        canvas.Fill(ribbon, cloth.Lighten(0.26f), cloth);
        canvas.DrawBevel(ribbon, 6, cloth.Lighten(0.7f).WithOpacity(0.55f), cloth.Darken(0.6f).WithOpacity(0.5f));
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
            int? number = null, float size = 0)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            paintSymbol(canvas, default);
            canvas.Restore();
            if (number is { } value)
                Write(canvas, value.ToString(), Skia.Rect(x - 70, y - 54, 140, 104), size, size / 2);
        }
    }

    /// <summary>Devanagari has marks above and below its letters.</summary>
    internal static bool IsDevanagari(char letter) => letter is >= '\u0900' and <= '\u097F';

    static void Write(SKCanvas canvas, string text, SKRect area, float size, float minSize) =>
        HandText.Write(canvas, text, area, new TextFormat(Font.ExtraBold, size)
        {
            SmallestSize = minSize, LineSpacing = text.Any(IsDevanagari) ? -18 : -36,
        }, Color.White, TextMaterial.Stroked);
}
