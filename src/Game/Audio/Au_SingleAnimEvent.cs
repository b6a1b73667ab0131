/*
 * Plays the event's sound in an update whose current frame equals the event's frame number, and
 * can stop that sound when the animation state ends.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Audio;

/// <summary>Plays one sound at a certain frame of an animation. Currently unused.</summary>
public sealed class Au_SingleAnimEvent : Au_FrameSounds
{
    public Au_AudioEvent? audioEvent;

    public override void OnUpdate(Animator animator, AnimatorState state, int layerIndex)
    {
        base.OnUpdate(animator, state, layerIndex);
        // The frames must be equal, so a frame number that is skipped between two updates gives no
        // sound.
        if (audioEvent?.audioEvent is { } sound && sound.frameNumber == currentFrame)
            Play(animator, sound.eventName);
    }

    public override void OnExit(Animator animator, AnimatorState state, int layerIndex)
    {
        if (useStopEvent && audioEvent is not null)
            Stop(animator, audioEvent.audioEvent.eventName);
    }
}
