namespace Korvu.Records.Tables;

/// <summary>
/// What the cards of a set look and sound like. The figure is the icon in the middle of a card. The motif is the name
/// of another icon, which decorates all cards of the set. Colours are written as #RRGGBB.
/// </summary>
public record CardSetLook(
    string FrameColor, string GlowColor, string FigureColor, string Motif, CardSound Sound = CardSound.Paw);
