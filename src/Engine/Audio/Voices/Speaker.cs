namespace Korvu.Engine.Audio.Voices;

/// <param name="Pitch">The normal pitch in Hz.</param>
/// <param name="Size">The size of the body: about 0.7 for a puppy, and 1 for an adult.</param>
/// <param name="Growl">From 0 for a clear voice to 1 for a very rough one.</param>
/// <param name="Breath">From 0 for a normal voice to 1 for a whisper.</param>
public sealed record Speaker(double Pitch, double Size, double SyllablesPerSecond, double MelodySemitones,
    double Growl, double Breath);
