namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>Takes the music away while it is on: for a moment in which nobody dares to breathe.</summary>
sealed class Hush : Component
{
    const float Left = 0.06f;

    float volume;

    protected override void OnEnable()
    {
        var music = World.Audio.Category("Music");
        volume = music.Volume;
        music.Volume = volume * Left;
    }

    protected override void OnDisable() => World.Audio.Category("Music").Volume = volume;
}
