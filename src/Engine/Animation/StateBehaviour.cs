/*
 * Lets subclasses react while a state is active; LayerPlayer calls these methods, which do nothing
 * unless overridden.
 */
namespace Korvu.Engine.Animation;

public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state, int layerIndex) { }

    public virtual void OnUpdate(Animator animator, AnimatorState state, int layerIndex) { }

    public virtual void OnExit(Animator animator, AnimatorState state, int layerIndex) { }
}
