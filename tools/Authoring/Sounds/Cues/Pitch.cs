namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The frequencies of the notes in Hz.</summary>
static class Pitch
{
    public const double G4 = 392, A4 = 440, B4 = 494, D5 = 587, E5 = 659, G5 = 784, A5 = 880, B5 = 988, D6 = 1175,
        E6 = 1319, G6 = 1568, B6 = 1976, E7 = 2637;
}
