namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>Turns the music down while it is enabled, for moments of suspense.</summary>
sealed class QuietMusic : Component
{
    const float VolumeFactor = 0.06f;

    float volume;

    protected override void OnEnable()
    {
        var music = World.Audio.GetOrAddCategory("Music");
        volume = music.Volume;
        music.Volume = volume * VolumeFactor;
    }

    protected override void OnDisable() => World.Audio.GetOrAddCategory("Music").Volume = volume;
}
