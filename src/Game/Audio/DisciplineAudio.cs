namespace Korvu.Game.Audio;

/// <summary>The names of the disciplines in the mixer.</summary>
public enum DisciplineAudio
{
    RadeRidaz = 0,
    TaekwonDoje = 1,
    BiteThai = 2,
    Grellkai = 3,
    WoofChun = 4,
    Shyjitsu = 5,
}
