namespace Korvu.Engine.Audio.Voices;

/// <param name="Consonant">The consonant before the vowel: m, r, w, y or h, or a space if there is none.</param>
/// <param name="PitchOffset">
/// How far the syllable starts above the speaker's normal pitch, in thirds of <see cref="Speaker.MelodySemitones"/>.
/// </param>
/// <param name="EndPitchOffset">How far the syllable ends above the speaker's normal pitch, in the same unit.</param>
sealed record Syllable(
    SyllableKind Kind, char Vowel = 'a', char Consonant = ' ', bool EndsWithBreath = false,
    double LengthFactor = 1, double VolumeFactor = 1,
    double PitchOffset = 0, double EndPitchOffset = 0);
