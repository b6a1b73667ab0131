/*
 * Converts the animator's normalised time into a frame number for subclasses and gives them
 * helpers to play and stop sounds. OnEnter must run before OnUpdate, which needs its totalFrames.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Audio;

/// <summary>Plays sounds at certain frames of an animation. Currently unused.</summary>
public abstract class Au_FrameSounds : StateBehaviour
{
    public const int frameRate = 30;
    public int currentFrame;
    public float totalFrames;
    public float normTime;

    public bool useStopEvent;
    public float stopFadeTime;

    /// <summary>
    /// A state without a clip counts as one second long. A clip of 2 seconds at speed 1 gives 2 *
    /// 30 * 1 = 60 frames.
    /// </summary>
    public override void OnEnter(Animator animator, AnimatorState state, int layerIndex) =>
        totalFrames = (state.Clip?.Length ?? 1) * frameRate * state.Speed;

    public override void OnUpdate(Animator animator, AnimatorState state, int layerIndex)
    {
        normTime = animator.NormalizedTime(layerIndex);
        // The cast drops the fraction: 0.51 of 60 frames is 30.6, which gives frame 30.
        currentFrame = (int)(normTime * totalFrames);
    }

    protected static void Play(Animator animator, string item) => animator.World.Audio.Play(item);

    protected void Stop(Animator animator, string item) => animator.World.Audio.Stop(item, stopFadeTime);
}
