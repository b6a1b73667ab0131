namespace Korvu.Game.Audio;

/// <summary>The disciplines as the mixer names their effects.</summary>
public enum DisciplineAudio
{
    RadeRidaz = 0,
    TaekwonDoje = 1,
    BiteThai = 2,
    Grellkai = 3,
    WoofChun = 4,
    Shyjitsu = 5,
}
