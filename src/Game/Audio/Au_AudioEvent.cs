namespace Korvu.Game.Audio;

/// <summary>A sound that starts at a certain frame of an animation. Currently unused.</summary>
public sealed class Au_AudioEvent(float frameNumber, string eventName)
{
    public readonly record struct AudioEventDetails(float frameNumber, string eventName);

    public AudioEventDetails audioEvent = new(frameNumber, eventName);
}
