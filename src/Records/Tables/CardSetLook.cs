namespace Korvu.Records.Tables;

/// <summary>
/// The appearance and the sound by which players recognise the cards of a set. Colours are written as #RRGGBB.
/// </summary>
public record CardSetLook(string Frame, string Glow, string Figure, string Motif, CardSound Sound = CardSound.Paw);
