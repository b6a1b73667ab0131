using Korvu.Engine.Animation;

namespace Korvu.Game.Audio;

/// <summary>
/// Plays items at frames of an animation. List the latest frame first: an event whose frame is over ends the look for
/// others.
/// Idle: animations name their sounds in code.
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
