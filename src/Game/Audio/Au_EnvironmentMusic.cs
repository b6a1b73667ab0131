/*
 * Starts the music named after the arena's environment id, without restarting it if it is already
 * playing.
 */
using Korvu.Environment;

namespace Korvu.Game.Audio;

public sealed class Au_EnvironmentMusic : Component
{
    public bool playMusic = true;

    protected override void Start()
    {
        if (playMusic)
            World.Audio.PlayMusic($"Music_{Get<EnvironmentArena>()!.environmentId}", restartIfPlaying: false);
    }
}
