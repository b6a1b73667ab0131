namespace Korvu.Game.Audio;

/// <summary>Starts the music of the menus.</summary>
public sealed class Au_MusicInit : Component
{
    protected override void Start()
    {
        if (!World.Audio.IsPlaying(AudioService.DeckBuildingMusic))
            World.Audio.PlayMusic(AudioService.MenuMusic, restartIfPlaying: false);
    }
}
