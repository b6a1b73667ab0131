namespace Korvu.Game.Audio;

/// <summary>The martial arts, each with its own group in the mixer.</summary>
public enum DisciplineAudio
{
    RadeRidaz = 0,
    TaekwonDoje = 1,
    BiteThai = 2,
    Grellkai = 3,
    WoofChun = 4,
    Shyjitsu = 5,
}
