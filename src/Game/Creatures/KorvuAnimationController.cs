using Korvu.Engine.Animation;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

public sealed class KorvuAnimationController : Component
{
    // Names of animator parameters end with these "prefixes", as in "Idle_State_Trigger".
    public const string TriggerPrefix = "_State_Trigger";
    public const string SwitchPrefix = "_Trait_Switch";

    // The next two "prefixes" are complete parameter names.
    public const string RandomSubStateIDPrefix = "RandomSubStateID";
    public const string UniqueSubStateIDPrefix = "UniqueSubStateID";
    public const string PatActiveParameter = "Pat_State_Active";

    public const string BasicIdleState = "Basic Idle";
    public const string PatEntryStateName = "Pat_Entry";

    public KorvuController controller = null!;
    public Animator? animator;

    public KorvuAnimationType startingState = KorvuAnimationType.None;

    public KorvuAnimationType currentState = KorvuAnimationType.None;
    public int uniqueSubStateID;

    /// <summary>Passes the new state, its variant, and where the Korvu is shown.</summary>
    public event Action<KorvuAnimationType, int, KorvuAreas>? OnStateChanged;

    /// <param name="uniqueSubState">
    /// If true, subState selects the variant of the animation that starts now. If false, it selects that of the next
    /// idle animation.
    /// </param>
    public void PlayAnimation(KorvuAnimationType state, int subState, bool uniqueSubState)
    {
        if (state == KorvuAnimationType.None || !animator.IsAlive())
            return;
        if (state == KorvuAnimationType.SoftHit)
            subState = Random.Shared.Next(3);
        if (uniqueSubState)
            animator.SetInteger(UniqueSubStateIDPrefix, subState);
        else
            SetRandomSubState(subState);
        animator.SetTrigger(state + TriggerPrefix);
    }

    /// <summary>Sets the next variant of the idle animation, which would otherwise be random.</summary>
    public void SetRandomSubState(int subState)
    {
        if (SubStateChooser is { } chooser)
            chooser.overrideSubState = subState;
    }

    /// <param name="mask">The allowed variants of the idle animation. An empty list allows all.</param>
    public void SetRandomAnimStatesMask(List<int> mask)
    {
        if (SubStateChooser is { } chooser)
            chooser.mask = mask;
    }

    public void SetSwitchState(KorvuTraitAnimationOverlays overlay, bool on) =>
        animator.NullIfDestroyed()?.SetBool(overlay + SwitchPrefix, on);

    public void ResetTrigger(KorvuAnimationType state) =>
        animator.NullIfDestroyed()?.ResetTrigger(state + TriggerPrefix);

    /// <summary>Called when the animator enters a state.</summary>
    public void ChangeState(KorvuAnimationType state, int subState)
    {
        (currentState, uniqueSubStateID) = (state, subState);
        OnStateChanged?.Invoke(state, subState, controller.korvuArea);
    }

    Ani_SetRandomSubStateChance? SubStateChooser =>
        animator.NullIfDestroyed()?.GetBehaviour<Ani_SetRandomSubStateChance>();

    protected override void OnEnable()
    {
        // Korvu that appear together start at random points, so that they do not breathe in sync.
        if (startingState == KorvuAnimationType.Idle)
            animator.NullIfDestroyed()?.Play(BasicIdleState, normalizedTime: Random.Shared.NextSingle());
        else
            PlayAnimation(startingState, subState: 0, uniqueSubState: true);
        if (SubStateChooser is { } chooser)
            chooser.korvuController = controller;
    }
}
