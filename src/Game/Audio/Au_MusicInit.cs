namespace Korvu.Game.Audio;

/// <summary>Lets the music of the menus play where its object appears.</summary>
public sealed class Au_MusicInit : Component
{
    protected override void Start() => World.Audio.PlayMusic("Music_Menu", restart: false);
}
