using Korvu.Engine.Animation;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

/// <summary>Translates actions into the parameters of the creature's animator, and reports the current state.</summary>
public sealed class KorvuAnimationController : Component
{
    // These two are the ends of parameter names, such as "Idle_State_Trigger".
    public const string TriggerPrefix = "_State_Trigger";
    public const string SwitchPrefix = "_Trait_Switch";

    public const string RandomSubStateIDPrefix = "RandomSubStateID";
    public const string UniqueSubStateIDPrefix = "UniqueSubStateID";
    public const string PatStateActive = "Pat_State_Active";
    public const string BasicIdle = "Basic Idle";
    public const string PatEntry = "Pat_Entry";

    public KorvuController controller = null!;
    public Animator? animator;

    /// <summary>The state in which the creature starts each time it appears.</summary>
    public KorvuAnimationType startingState = KorvuAnimationType.None;

    public KorvuAnimationType currentState = KorvuAnimationType.None;
    public int uniqueSubStateID;

    /// <summary>Raised with the state, its variant and the area of the game.</summary>
    public event Action<KorvuAnimationType, int, KorvuAreas>? OnStateChanged;

    /// <summary>
    /// Plays a variant of an animation. For the idle animation, <paramref name="uniqueSubState"/> is false, and
    /// <paramref name="subState"/> replaces its next random variant.
    /// </summary>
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

    /// <summary>Determines the next variant, which would otherwise be random.</summary>
    public void SetRandomSubState(int subState)
    {
        if (SubStateChooser is { } chooser)
            chooser.overrideSubState = subState;
    }

    /// <summary>Limits the random variants. An empty list allows all.</summary>
    public void SetRandomAnimStatesMask(List<int> mask)
    {
        if (SubStateChooser is { } chooser)
            chooser.mask = mask;
    }

    public void SetSwitchState(KorvuTraitAnimationOverlays overlay, bool on) =>
        animator.NullIfDestroyed()?.SetBool(overlay + SwitchPrefix, on);

    public void ResetTrigger(KorvuAnimationType state) =>
        animator.NullIfDestroyed()?.ResetTrigger(state + TriggerPrefix);

    /// <summary>Called by the animator when it enters a state.</summary>
    public void ChangeState(KorvuAnimationType state, int subState)
    {
        (currentState, uniqueSubStateID) = (state, subState);
        OnStateChanged?.Invoke(state, subState, controller.korvuArea);
    }

    Ani_SetRandomSubStateChance? SubStateChooser =>
        animator.NullIfDestroyed()?.GetBehaviour<Ani_SetRandomSubStateChance>();

    protected override void OnEnable()
    {
        // Creatures that appear together start the animation at random points, so that they do not breathe in sync.
        if (startingState == KorvuAnimationType.Idle)
            animator.NullIfDestroyed()?.Play(BasicIdle, 0, Random.Shared.NextSingle());
        else
            PlayAnimation(startingState, 0, true);
        if (SubStateChooser is { } chooser)
            chooser.korvuController = controller;
    }
}
