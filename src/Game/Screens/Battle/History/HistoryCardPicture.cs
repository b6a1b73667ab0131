using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// A small picture of a card in the history of a match: a tilted rectangle for a spell, a circle for any other card.
/// </summary>
sealed record HistoryCardPicture(Color PlayerColor, int CardId, string Icon, CardSetLook Look, bool IsSpell) : Artwork
{
    const float RimWidth = 6, SpellAspectRatio = 0.76f, SpellCornerRadius = 9, SpellTiltDegrees = -8;

    /// <summary>
    /// The width of the visible part of the card's art, which is <see cref="CardArt.Size"/> wide in total.
    /// </summary>
    const float NonSpellCropSize = 320, SpellCropSize = 370;

    public override Vector4 Overhang => new(8);

    public static HistoryCardPicture Create(Color playerColor, UI_CardData card) =>
        new(playerColor, card.Card.currentId.id, card.ImageString, GameTables.Shipped.CardSetLooks[card.Card.cardSetID],
            card.Type?.cardTypeEnum == CardTypesEnum.Spell);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var rimColor = PlayerColor.ToSkia();
        using var frame = IsSpell
            ? Skia.RoundRect(
                SKRect.Inflate(area, -area.Width * (1 - SpellAspectRatio) / 2, -RimWidth / 2), SpellCornerRadius)
            : Skia.Circle(area.MidX, area.MidY, area.Width / 2 - RimWidth / 2);
        canvas.Save();
        if (IsSpell)
            canvas.RotateDegrees(SpellTiltDegrees, area.MidX, area.MidY);
        canvas.DrawShadow(frame, size: 4);
        canvas.FillWithGradient(frame, SKColor.Parse(Look.GlowColor).Lighten(0.2f), SKColor.Parse(Look.FrameColor));
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        if (CardArt.GetForeground(CardId) is { } picture)
            CardArt.Paint(canvas, picture, new(area.MidX, area.MidY),
                scale: area.Width / (IsSpell ? SpellCropSize : NonSpellCropSize));
        else if (Icon.Length > 0)
            IconFigure.Paint(canvas, Icon,
                SKRect.Inflate(area, area.Width * -0.16f, area.Width * -0.16f), Look);
        canvas.Restore();
        canvas.Stroke(frame, Skia.Ink, RimWidth + 5);
        canvas.Stroke(frame, rimColor.Lighten(0.15f), RimWidth);
        canvas.Restore();
    }
}
