using Korvu.Engine.Canvases;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Collection;
using Korvu.Game.UI.Materials;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>A picture in a brass ring: a weapon, a power, a discipline.</summary>
sealed record Medal(string Icon, Color Ground) : Artwork
{
    /// <summary>With them the picture has a body, as on a card; else it is a white silhouette.</summary>
    public CardSetLook? Look { get; init; }

    /// <summary>The figure of a fighter, of which the face shows.</summary>
    public SKImage? Fighter { get; init; }

    public override Vector4 Overhang => new(14);

    /// <summary>What a card shows, on the colour of its set.</summary>
    public static Medal Of(UI_CardData card)
    {
        var look = GameTables.Shipped.CardSetLooks[card.Card.cardSetID];
        return new(card.ImageString, Color.Parse(look.Glow)) { Look = look, Fighter = FighterPicture.Of(card.Card.currentId.id) };
    }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (ground, radius) = (Ground.ToSkia(), area.Width / 2 - 6);
        using var disc = Craft.Circle(area.MidX, area.MidY, radius);
        canvas.Cast(disc, 10);
        canvas.Fill(disc, ground.Light(0.3f), ground.Shade(0.35f));
        canvas.Rays(area.MidX, area.MidY, radius, SKColors.White, 12, 0.22f);
        if (Fighter is { } fighter)
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(disc, antialias: true);
            var height = area.Width * 1.35f;
            new Cutout(fighter) { Ink = 4, Shadow = 0 }.Paint(canvas, SKRect.Create(area.MidX - height, area.Top + area.Width * 0.1f, height * 2, height));
        }
        else if (Look is { } look)
            Figure.Paint(canvas, Icon, SKRect.Inflate(area, area.Width * -0.14f, area.Width * -0.14f), look);
        else if (Icon.Length > 0)
            canvas.Sign(Icon, area.MidX, area.MidY, area.Width * 0.6f, SKColors.White, Craft.Cream, 4);
        canvas.Ring(area.MidX, area.MidY, radius, 8);
    }
}
