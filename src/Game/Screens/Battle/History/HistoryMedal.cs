using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// A small picture of a card in the history of a match. Its rim has the colour of the player's or the opponent's side.
/// Spells have the shape of a card, and all other pictures are round.
/// </summary>
sealed record HistoryMedal(Color SideColor, int CardId, string Icon, CardSetLook Look, bool IsSpell) : Artwork
{
    const float RimWidth = 6, SpellAspectRatio = 0.76f, CornerRadius = 9, SpellAngle = -8;

    /// <summary>The width of the part of a card's picture that is shown. For fighters, this is the head.</summary>
    const float RoundPictureWidth = 320, SpellPictureWidth = 370;

    public override Vector4 Overhang => new(8);

    public static HistoryMedal Create(Color sideColor, UI_CardData card) =>
        new(sideColor, card.Card.currentId.id, card.ImageString, GameTables.Shipped.CardSetLooks[card.Card.cardSetID],
            card.Type?.cardTypeEnum == CardTypesEnum.Spell);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var rimColor = SideColor.ToSkia();
        using var frame = IsSpell
            ? Skia.RoundRect(
                SKRect.Inflate(area, -area.Width * (1 - SpellAspectRatio) / 2, -RimWidth / 2), CornerRadius)
            : Skia.Circle(area.MidX, area.MidY, area.Width / 2 - RimWidth / 2);
        canvas.Save();
        // Without the angle, a spell would look like a HeroFlag.
        if (IsSpell)
            canvas.RotateDegrees(SpellAngle, area.MidX, area.MidY);
        canvas.DrawShadow(frame, 4);
        canvas.Fill(frame, SKColor.Parse(Look.GlowColor).Lighten(0.2f), SKColor.Parse(Look.FrameColor));
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        if (CardArt.Get(CardId) is { } picture)
            CardArt.Paint(canvas, picture, new(area.MidX, area.MidY),
                area.Width / (IsSpell ? SpellPictureWidth : RoundPictureWidth));
        else if (Icon.Length > 0)
            Figure.Paint(canvas, Icon,
                SKRect.Inflate(area, area.Width * -0.16f, area.Width * -0.16f), Look);
        canvas.Restore();
        canvas.Stroke(frame, Skia.Ink, RimWidth + 5);
        canvas.Stroke(frame, rimColor.Lighten(0.15f), RimWidth);
        canvas.Restore();
    }
}
