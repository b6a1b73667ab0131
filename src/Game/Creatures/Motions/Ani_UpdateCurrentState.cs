using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Reports to the creature which state its animator has entered.</summary>
public sealed class Ani_UpdateCurrentState : StateBehaviour
{
    public KorvuAnimationType state = KorvuAnimationType.None;
    public int stateID;
    public KorvuAnimationController? animationController;

    public override void OnEnter(Animator animator, AnimatorState enteredState, int layer)
    {
        animationController ??= animator.Object.GetInParents<KorvuAnimationController>();
        animationController?.ChangeState(state, stateID);
    }
}
