namespace Korvu.Engine.Audio.Voices;

/// <summary>A creature's throat and temper.</summary>
/// <param name="Pitch">Hz of a calm syllable</param>
/// <param name="Size">length of the snout: 1 is a grown dog as large as a person, a puppy has 0.7</param>
/// <param name="Pace">syllables in a second</param>
/// <param name="Melody">how far the voice wanders, in semitones</param>
/// <param name="Growl">0 is a clear voice, 1 is gravel</param>
/// <param name="Breath">0 is none, 1 is a whisper</param>
public sealed record Speaker(double Pitch, double Size, double Pace, double Melody, double Growl, double Breath);
