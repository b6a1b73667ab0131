using Korvu.Engine.Animation;

namespace Korvu.Game.Audio;

/// <summary>
/// Plays sounds at certain frames of an animation. The events must be listed from the last frame to the first.
/// Currently unused, because animations play their sounds in code.
/// </summary>
public sealed class Au_AnimEvents : Au_FrameSounds
{
    public List<Au_AudioEvent?> audioEvents = [];

    public override void OnUpdate(Animator animator, AnimatorState state, int layer)
    {
        base.OnUpdate(animator, state, layer);
        foreach (var planned in audioEvents)
        {
            if (planned is null || planned.audioEvent.frameNumber < currentFrame)
                return;
            if (planned.audioEvent.frameNumber == currentFrame && !useStopEvent)
                Play(animator, planned.audioEvent.eventName);
        }
    }

    public override void OnExit(Animator animator, AnimatorState state, int layer)
    {
        if (!useStopEvent)
            return;
        foreach (var planned in audioEvents.TakeWhile(planned => planned is not null))
            Stop(animator, planned!.audioEvent.eventName);
    }
}
