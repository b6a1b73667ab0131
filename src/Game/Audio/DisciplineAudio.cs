namespace Korvu.Game.Audio;

/// <summary>The disciplines (martial arts). The mixer has a group for each of them.</summary>
public enum DisciplineAudio
{
    RadeRidaz = 0,
    TaekwonDoje = 1,
    BiteThai = 2,
    Grellkai = 3,
    WoofChun = 4,
    Shyjitsu = 5,
}
