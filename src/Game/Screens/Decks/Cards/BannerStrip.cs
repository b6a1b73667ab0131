/*
 * Paints a card's banner background in layers, from the shadow up to the cost disc. ForCard picks
 * the needed values from the card data, and Paint uses them, with PaintFigure and
 * FadeLeftSideOfFigure working on a separate layer.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// Lists show each card as a narrow banner. This is its background, with the small figure from the card's picture.
/// </summary>
sealed record BannerStrip(int CardId, CardSetLook Look, string Icon, bool IsGold) : Artwork
{
    public float FigureCenterFromRight { get; init; } = 84;

    public bool ShowsCostDisc { get; init; } = true;

    /// <summary>
    /// Leaves room for what is painted outside the area, such as the shadow and the outer half of
    /// the outline.
    /// </summary>
    public override Vector4 Overhang => new(22, 12, 10, 10);

    public static BannerStrip ForCard(UI_CardData card)
    {
        var cardId = card.Card.currentId;
        // Falls back to the background's string if the image string is empty. If both are empty,
        // no icon is drawn.
        var icon = card.ImageString.Length > 0 ? card.ImageString : card.backgroundString;
        return new(cardId.id, GameTables.Shipped.CardSetLooks[card.Card.cardSetID], icon, cardId.isGold);
    }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var strip = Skia.RoundRect(area, radius: 12);
        var (frameColor, glowColor) = (SKColor.Parse(Look.FrameColor), SKColor.Parse(Look.GlowColor));
        canvas.DrawShadow(strip, size: 5, strength: 0.4f);
        // The fill below covers the inner half of this stroke, so 4 of its 8 units remain visible.
        canvas.Stroke(strip, Skia.Ink, width: 8);
        // Three colours for the three stops below. Gold cards keep the dark frame colour on the
        // left but ignore the glow colour.
        SKColor[] colors = IsGold
            ? [frameColor.Darken(0.35f), Skia.Gold.Darken(0.12f), Skia.Gold.Lighten(0.4f)]
            : [frameColor.Darken(0.35f), frameColor, glowColor];
        using (var gradient = SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0), colors,
            [0, 0.55f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = gradient })
            canvas.DrawPath(strip, paint);
        canvas.Save();
        canvas.ClipPath(strip, antialias: true);
        // The fade scales the alpha of everything on its layer. Without a layer of its own for the
        // figure, it would fade the strip as well.
        canvas.SaveLayer();
        PaintFigure(canvas, area);
        FadeLeftSideOfFigure(canvas, area.Right - FigureCenterFromRight);
        canvas.Restore();
        canvas.Restore();
        canvas.DrawBevel(strip, width: 3.5f, SKColors.White.WithOpacity(0.55f), Skia.Ink.WithOpacity(0.35f));
        if (!ShowsCostDisc)
            return;
        canvas.Save();
        canvas.Translate(area.Left + 14, area.MidY);
        canvas.Scale(0.62f);
        Emblems.PaintCost(canvas, center: default);
        canvas.Restore();
    }

    /// <summary>Long card names overlap this side of the figure.</summary>
    static void FadeLeftSideOfFigure(SKCanvas canvas, float figureCenterX)
    {
        // With the centre at 316, opacity rises from 15% at 272 to full at 308. DstIn uses only
        // the gradient's alpha, not its colour.
        using var gradient = SKShader.CreateLinearGradient(new(figureCenterX - 44, 0), new(figureCenterX - 8, 0),
            [SKColors.White.WithOpacity(0.15f), SKColors.White], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = gradient, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }

    void PaintFigure(SKCanvas canvas, SKRect area)
    {
        var figureCenterX = area.Right - FigureCenterFromRight;
        // The card's picture comes first and scales with the strip: a height of 76 gives 0.4. The
        // icon stays at 52 units.
        if (CardArt.GetForeground(CardId) is { } picture)
            CardArt.Paint(canvas, picture, new(figureCenterX, area.MidY), scale: area.Height / 190);
        else if (Icon.Length > 0)
            IconFigure.Paint(canvas, Icon, SKRect.Create(figureCenterX - 26, area.MidY - 26, 52, 52), Look);
    }
}
