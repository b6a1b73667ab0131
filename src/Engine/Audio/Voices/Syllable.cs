namespace Korvu.Engine.Audio.Voices;

/// <summary>A syllable of the creatures' language.</summary>
/// <param name="Vowel">a, e, i, o or u</param>
/// <param name="Onset">the consonant before the vowel: m, r, w, y or h, or a space for none</param>
/// <param name="PitchOffset">the difference from the speaker's normal pitch at the start, in semitones</param>
sealed record Syllable(
    SyllableKind Kind, char Vowel = 'a', char Onset = ' ', bool EndsWithBreath = false,
    double Length = 1, double Volume = 1,
    double PitchOffset = 0, double EndPitchOffset = 0);
