namespace Korvu.Engine.Audio.Voices;

/// <param name="Vowel">a, e, i, o or u</param>
/// <param name="Onset">m hums, r rolls, w comes from the lips, y from the tongue, h is breath; a blank is none</param>
/// <param name="PitchOffset">semitones above the speaker's calm pitch, at the start and at the end</param>
sealed record Syllable(
    SyllableKind Kind, char Vowel = 'a', char Onset = ' ', bool EndsWithBreath = false,
    double Length = 1, double Volume = 1,
    double PitchOffset = 0, double EndPitchOffset = 0);
