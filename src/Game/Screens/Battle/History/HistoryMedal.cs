using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// A small picture of a card. The colour of its rim shows to which side the card belongs. Fighters have round pictures,
/// as on the table, and spells have pictures with the shape of a card.
/// </summary>
sealed record HistoryMedal(Color SideColor, int CardId, string Figure, CardSetLook Look, bool IsSpell) : Artwork
{
    const float Rim = 6, SpellWidth = 0.76f, Corner = 9, Tilt = -8;

    /// <summary>
    /// The width of the visible part of a card's picture: the head of a fighter, or the whole object of a spell.
    /// </summary>
    const float FighterPictureWidth = 320, SpellPictureWidth = 370;

    public override Vector4 Overhang => new(8);

    public static HistoryMedal Create(Color side, UI_CardData card) =>
        new(side, card.Card.currentId.id, card.ImageString, GameTables.Shipped.CardSetLooks[card.Card.cardSetID],
            card.Type?.cardTypeEnum == CardTypesEnum.Spell);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var side = SideColor.ToSkia();
        using var frame = IsSpell
            ? Skia.RoundRect(SKRect.Inflate(area, -area.Width * (1 - SpellWidth) / 2, -Rim / 2), Corner)
            : Skia.Circle(area.MidX, area.MidY, area.Width / 2 - Rim / 2);
        // Cards are drawn at an angle, as if they came out of a hand. The flags of heroes hang straight.
        canvas.Save();
        if (IsSpell)
            canvas.RotateDegrees(Tilt, area.MidX, area.MidY);
        canvas.DrawShadow(frame, 4);
        canvas.Fill(frame, SKColor.Parse(Look.Glow).Lighten(0.2f), SKColor.Parse(Look.Frame));
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        if (CardArt.Get(CardId) is { } picture)
            CardArt.Paint(canvas, picture, new(area.MidX, area.MidY),
                area.Width / (IsSpell ? SpellPictureWidth : FighterPictureWidth));
        else if (Figure.Length > 0)
            Game.Cards.Faces.Figure.Paint(canvas, Figure,
                SKRect.Inflate(area, area.Width * -0.16f, area.Width * -0.16f), Look);
        canvas.Restore();
        canvas.Stroke(frame, Skia.Ink, Rim + 5);
        canvas.Stroke(frame, side.Lighten(0.15f), Rim);
        canvas.Restore();
    }
}
