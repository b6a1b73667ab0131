/*
 * Defines four fixed voices, from small and high to large and deep: as pitch, speed and melody
 * range fall, size, growl and breath rise. SoundBuilder.Speak varies the pitch in a copy, so these
 * shared values stay as they are.
 */
using Korvu.Engine.Audio.Voices;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The voices that bark and speak in sound effects.</summary>
static class Speakers
{
    public static readonly Speaker Pup =
        new(Pitch: 395, Size: 0.72, SyllablesPerSecond: 7.2, MelodySemitones: 4.2, Growl: 0.05, Breath: 0.14);
    public static readonly Speaker Terrier =
        new(Pitch: 290, Size: 0.82, SyllablesPerSecond: 6.8, MelodySemitones: 3.6, Growl: 0.15, Breath: 0.16);
    public static readonly Speaker Hound =
        new(Pitch: 185, Size: 0.98, SyllablesPerSecond: 5.6, MelodySemitones: 3.0, Growl: 0.28, Breath: 0.22);
    public static readonly Speaker Mastiff =
        new(Pitch: 112, Size: 1.18, SyllablesPerSecond: 4.6, MelodySemitones: 2.4, Growl: 0.45, Breath: 0.3);
}
