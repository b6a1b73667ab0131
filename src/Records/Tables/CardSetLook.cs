namespace Korvu.Records.Tables;

/// <summary>What players recognise the cards of a set by: colours as #RRGGBB, an icon and a kind of sound.</summary>
public record CardSetLook(string Frame, string Glow, string Figure, string Motif, CardSound Sound = CardSound.Paw);
