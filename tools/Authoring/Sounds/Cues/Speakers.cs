using Korvu.Engine.Audio.Voices;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The dogs' voices in short sounds and in the arenas.</summary>
static class Speakers
{
    public static readonly Speaker Pup = new(395, 0.72, 7.2, 4.2, 0.05, 0.14);
    public static readonly Speaker Terrier = new(290, 0.82, 6.8, 3.6, 0.15, 0.16);
    public static readonly Speaker Hound = new(185, 0.98, 5.6, 3.0, 0.28, 0.22);
    public static readonly Speaker Mastiff = new(112, 1.18, 4.6, 2.4, 0.45, 0.3);
}
