namespace Korvu.Records.Tables;

/// <summary>How the cards of a set can be told from afar: colours as #RRGGBB, and an icon.</summary>
public record CardSetLook(string Frame, string Glow, string Figure, string Motif);
