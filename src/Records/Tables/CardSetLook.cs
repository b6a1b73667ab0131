namespace Korvu.Records.Tables;

/// <summary>
/// How the cards of a set can be told from afar: colours as #RRGGBB, an icon, and what they are made of.
/// </summary>
public record CardSetLook(string Frame, string Glow, string Figure, string Motif, CardSound Sound = CardSound.Paw);
