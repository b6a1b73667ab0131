using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>A picture in a brass ring, for a weapon, a hero power or a discipline.</summary>
sealed record Medal(string Icon, Color BackgroundColor) : Artwork
{
    /// <summary>If set, the icon has the colours of this card set. Otherwise it is white.</summary>
    public CardSetLook? Look { get; init; }

    /// <summary>The picture of a card. If set, it is shown instead of the icon.</summary>
    public SKImage? Picture { get; init; }

    public override Vector4 Overhang => new(14);

    /// <summary>Creates a medal with the picture of a card.</summary>
    public static Medal Create(UI_CardData card)
    {
        var look = GameTables.Shipped.CardSetLooks[card.Card.cardSetID];
        return new(card.ImageString, Color.Parse(look.GlowColor))
        {
            Look = look, Picture = CardArt.Get(card.Card.currentId.id),
        };
    }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (background, radius) = (BackgroundColor.ToSkia(), area.Width / 2 - 6);
        using var disc = Skia.Circle(area.MidX, area.MidY, radius);
        canvas.DrawShadow(disc, 10);
        canvas.Fill(disc, background.Lighten(0.3f), background.Darken(0.35f));
        canvas.DrawRays(area.MidX, area.MidY, radius, SKColors.White, 12, 0.22f);
        if (Picture is { } picture)
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(disc, antialias: true);
            CardArt.Paint(canvas, picture, new(area.MidX, area.MidY), area.Width / 340);
        }
        else if (Look is { } look)
            Figure.Paint(canvas, Icon, SKRect.Inflate(area, area.Width * -0.14f, area.Width * -0.14f), look);
        else if (Icon.Length > 0)
            canvas.DrawOutlinedIcon(Icon, area.MidX, area.MidY, area.Width * 0.6f, SKColors.White, Skia.Cream, 4);
        canvas.DrawRing(area.MidX, area.MidY, radius, 8);
    }
}
