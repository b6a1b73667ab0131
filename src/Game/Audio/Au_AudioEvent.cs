/*
 * Pairs a sound's name with the animation frame at which Au_AnimEvents plays it.
 */
namespace Korvu.Game.Audio;

/// <summary>Currently unused.</summary>
public sealed class Au_AudioEvent(float frameNumber, string eventName)
{
    /// <summary>
    /// The frame number is compared with a whole frame, so it needs a whole value to match.
    /// </summary>
    public readonly record struct AudioEventDetails(float frameNumber, string eventName);

    public AudioEventDetails audioEvent = new(frameNumber, eventName);
}
