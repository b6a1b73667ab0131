/*
 * Reports the configured state and ID to the KorvuAnimationController among the object's parents
 * on entry, keeps that controller for later entries, and does nothing without one.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

public sealed class Ani_UpdateCurrentState : StateBehaviour
{
    public KorvuAnimationType state = KorvuAnimationType.None;
    public int stateID;
    public KorvuAnimationController? animationController;

    public override void OnEnter(Animator animator, AnimatorState enteredState, int layerIndex)
    {
        animationController ??= animator.Object.GetInParents<KorvuAnimationController>();
        animationController?.ChangeState(state, stateID);
    }
}
