namespace Korvu.Engine.Audio.Voices;

enum SyllableKind
{
    Spoken,
    Bark,
    Snore,
    Pause,
}
