namespace Korvu.Game.Audio;

/// <summary>
/// A sound for a frame of an animation, at 30 frames per second. Currently unused, because animations play their sounds
/// in code.
/// </summary>
public sealed class Au_AudioEvent(float frameNumber, string eventName)
{
    public readonly record struct AudioEventDetails(float frameNumber, string eventName);

    public AudioEventDetails audioEvent = new(frameNumber, eventName);
}
