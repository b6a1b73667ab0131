using Korvu.Environment;

namespace Korvu.Game.Audio;

/// <summary>Plays the background sounds of an arena until the arena is removed.</summary>
public sealed class Au_EnvironmentAmbience : Component
{
    public bool playAmbience = true;

    string Item => $"AMB_{Get<EnvironmentArena>()!.environmentId}";

    protected override void Start()
    {
        if (playAmbience)
            World.Audio.Play(Item);
    }

    protected override void OnDestroy() => World.Audio.Stop(Item, fadeOut: 1);
}
