namespace Korvu.Game.Audio;

/// <summary>
/// An item that belongs to a frame of an animation, at 30 frames a second. Idle: animations name their sounds in code.
/// </summary>
public sealed class Au_AudioEvent(float frameNumber, string eventName)
{
    public readonly record struct AudioEventDetails(float frameNumber, string eventName);

    public AudioEventDetails audioEvent = new(frameNumber, eventName);
}
