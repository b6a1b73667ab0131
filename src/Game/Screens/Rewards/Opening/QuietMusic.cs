/*
 * Remembers the music's volume, cuts it to 6 percent, for example from 0.5 to 0.03, and writes the
 * remembered value back over any change made meanwhile.
 */
namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>Turns the music down while this component is enabled.</summary>
sealed class QuietMusic : Component
{
    const float VolumeFactor = 0.06f;

    float normalVolume;

    protected override void OnEnable()
    {
        var music = World.Audio.GetOrAddGroup("Music");
        normalVolume = music.Volume;
        music.Volume = normalVolume * VolumeFactor;
    }

    protected override void OnDisable() => World.Audio.GetOrAddGroup("Music").Volume = normalVolume;
}
