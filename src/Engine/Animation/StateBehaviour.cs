namespace Korvu.Engine.Animation;

/// <summary>Code that runs when an animator enters a state, while it stays there, and when it leaves.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state, int layer) { }

    public virtual void OnUpdate(Animator animator, AnimatorState state, int layer) { }

    public virtual void OnExit(Animator animator, AnimatorState state, int layer) { }
}
