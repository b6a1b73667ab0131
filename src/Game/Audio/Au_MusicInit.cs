namespace Korvu.Game.Audio;

/// <summary>Starts the music of the menus, unless the music for deck building is playing.</summary>
public sealed class Au_MusicInit : Component
{
    protected override void Start()
    {
        if (!World.Audio.IsPlaying(AudioService.DeckBuildingMusic))
            World.Audio.PlayMusic(AudioService.MenuMusic, restart: false);
    }
}
