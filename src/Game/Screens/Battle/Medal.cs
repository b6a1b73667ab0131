using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>An icon or a card's picture in a brass ring.</summary>
sealed record Medal(string Icon, Color BackgroundColor) : Artwork
{
    /// <summary>Gives the icon the colours of a card. If this is null, the icon is white.</summary>
    public CardSetLook? Look { get; init; }

    /// <summary>If this is not null, it replaces the icon.</summary>
    public SKImage? Picture { get; init; }

    public override Vector4 Overhang => new(14);

    public static Medal Create(UI_CardData card)
    {
        var look = GameTables.Shipped.CardSetLooks[card.Card.cardSetID];
        return new(card.ImageString, Color.Parse(look.GlowColor))
        {
            Look = look, Picture = CardArt.GetForeground(card.Card.currentId.id),
        };
    }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (backgroundColor, radius) = (BackgroundColor.ToSkia(), area.Width / 2 - 6);
        using var disc = Skia.Circle(area.MidX, area.MidY, radius);
        canvas.DrawShadow(disc, 10);
        canvas.FillWithGradient(disc, backgroundColor.Lighten(0.3f), backgroundColor.Darken(0.35f));
        canvas.DrawRays(area.MidX, area.MidY, radius, SKColors.White, rayCount: 12, strength: 0.22f);
        if (Picture is { } picture)
        {
            using var autoRestore = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(disc, antialias: true);
            CardArt.Paint(canvas, picture, new(area.MidX, area.MidY), area.Width / 340);
        }
        else if (Look is { } look)
            IconFigure.Paint(canvas, Icon, SKRect.Inflate(area, area.Width * -0.14f, area.Width * -0.14f), look);
        else if (Icon.Length > 0)
            canvas.DrawOutlinedIcon(
                Icon, area.MidX, area.MidY, area.Width * 0.6f, SKColors.White, Skia.Cream, outlineWidth: 4);
        canvas.DrawRing(area.MidX, area.MidY, radius, width: 8);
    }
}
