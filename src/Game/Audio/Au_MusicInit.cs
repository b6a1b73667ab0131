namespace Korvu.Game.Audio;

/// <summary>Plays the music of the menus, unless the current screen has its own.</summary>
public sealed class Au_MusicInit : Component
{
    protected override void Start()
    {
        if (!World.Audio.IsPlaying(AudioService.DeckBuildingMusic))
            World.Audio.PlayMusic(AudioService.MenuMusic, restart: false);
    }
}
