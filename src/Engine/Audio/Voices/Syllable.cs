namespace Korvu.Engine.Audio.Voices;

/// <summary>A syllable of the creatures' language.</summary>
/// <param name="Vowel">The vowel: a, e, i, o or u.</param>
/// <param name="Onset">The consonant before the vowel: m, r, w, y or h, or a space if there is none.</param>
/// <param name="Length">The length, where 1 is normal.</param>
/// <param name="PitchOffset">
/// How far the syllable starts above the speaker's normal pitch, in semitones for an average voice.
/// </param>
/// <param name="EndPitchOffset">How far the syllable ends above the speaker's normal pitch.</param>
sealed record Syllable(
    SyllableKind Kind, char Vowel = 'a', char Onset = ' ', bool EndsWithBreath = false,
    double Length = 1, double Volume = 1,
    double PitchOffset = 0, double EndPitchOffset = 0);
