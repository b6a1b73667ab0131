namespace Korvu.Game.Audio;

/// <summary>
/// Lets the music of the menus play where its object appears, unless the screen that stands there has chosen its own.
/// </summary>
public sealed class Au_MusicInit : Component
{
    protected override void Start()
    {
        if (!World.Audio.IsPlaying(AudioService.DeckBuildingMusic))
            World.Audio.PlayMusic(AudioService.MenuMusic, restart: false);
    }
}
