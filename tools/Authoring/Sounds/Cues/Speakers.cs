using Korvu.Engine.Audio.Voices;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The voices that bark and speak in sound effects.</summary>
static class Speakers
{
    public static readonly Speaker Pup =
        new(Pitch: 395, Size: 0.72, Pace: 7.2, Melody: 4.2, Growl: 0.05, Breath: 0.14);
    public static readonly Speaker Terrier =
        new(Pitch: 290, Size: 0.82, Pace: 6.8, Melody: 3.6, Growl: 0.15, Breath: 0.16);
    public static readonly Speaker Hound =
        new(Pitch: 185, Size: 0.98, Pace: 5.6, Melody: 3.0, Growl: 0.28, Breath: 0.22);
    public static readonly Speaker Mastiff =
        new(Pitch: 112, Size: 1.18, Pace: 4.6, Melody: 2.4, Growl: 0.45, Breath: 0.3);
}
