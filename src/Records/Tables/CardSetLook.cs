namespace Korvu.Records.Tables;

/// <summary>Colours are written as #RRGGBB.</summary>
public record CardSetLook(
    string FrameColor, string GlowColor, string FigureColor, string Icon, CardSound Sound = CardSound.Paw);
