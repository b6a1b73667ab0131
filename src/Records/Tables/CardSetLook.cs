namespace Korvu.Records.Tables;

/// <summary>What the cards of a set look and sound like. Colours are written as #RRGGBB.</summary>
/// <param name="FigureColor">The main colour of an icon that stands in the place of a card's picture.</param>
public record CardSetLook(
    string FrameColor, string GlowColor, string FigureColor, string Icon, CardSound Sound = CardSound.Paw);
