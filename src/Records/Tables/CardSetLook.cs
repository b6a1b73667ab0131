namespace Korvu.Records.Tables;

/// <summary>What the cards of a set look and sound like. Colours are written as #RRGGBB.</summary>
public record CardSetLook(
    string FrameColor, string GlowColor, string FigureColor, string Icon, CardSound Sound = CardSound.Paw);
