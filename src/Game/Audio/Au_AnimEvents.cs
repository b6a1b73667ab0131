/*
 * Plays listed sounds when an animation reaches their frames or, with useStopEvent set, only stops
 * them when the state is left. The base OnUpdate must run first, because it computes currentFrame.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Audio;

public sealed class Au_AnimEvents : Au_FrameSounds
{
    /// <summary>Must be sorted from the last frame to the first.</summary>
    public List<Au_AudioEvent?> audioEvents = [];

    public override void OnUpdate(Animator animator, AnimatorState state, int layerIndex)
    {
        base.OnUpdate(animator, state, layerIndex);
        // The order lets the search end early: with sounds at 30, 20 and 10, frame 20 passes over
        // 30, plays 20 and returns at 10. A null entry also ends it.
        foreach (var sound in audioEvents)
        {
            if (sound is null || sound.audioEvent.frameNumber < currentFrame)
                return;
            if (sound.audioEvent.frameNumber == currentFrame && !useStopEvent)
                Play(animator, sound.audioEvent.eventName);
        }
    }

    public override void OnExit(Animator animator, AnimatorState state, int layerIndex)
    {
        if (!useStopEvent)
            return;
        foreach (var sound in audioEvents.TakeWhile(sound => sound is not null))
            Stop(animator, sound!.audioEvent.eventName);
    }
}
