using Korvu.Engine.Animation;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

/// <summary>
/// Turns what a creature is to do into the parameters of its animator, and tells others what it is doing.
/// </summary>
public sealed class KorvuAnimationController : Component
{
    public const string TriggerPrefix = "_State_Trigger";
    public const string SwitchPrefix = "_Trait_Switch";
    public const string RandomSubStateIDPrefix = "RandomSubStateID";
    public const string UniqueSubStateIDPrefix = "UniqueSubStateID";
    public const string PatStateActive = "Pat_State_Active";
    public const string BasicIdle = "Basic Idle";
    public const string PatEntry = "Pat_Entry";

    public KorvuController controller = null!;
    public Animator? animator;

    /// <summary>What the creature does whenever it appears.</summary>
    public KorvuAnimationType startingState = KorvuAnimationType.None;

    public KorvuAnimationType currentState = KorvuAnimationType.None;
    public int uniqueSubStateID;

    /// <summary>Raised with the state, its variant and the area of the game.</summary>
    public event Action<KorvuAnimationType, int, KorvuAreas>? OnStateChanged;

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

    /// <summary>Replaces the next random choice of a variant.</summary>
    public void SetRandomSubState(int subState)
    {
        if (RandomSubStates is { } behaviour)
            behaviour.overrideSubState = subState;
    }

    /// <summary>Allows only these variants; an empty list allows all.</summary>
    public void SetRandomAnimStatesMask(List<int> mask)
    {
        if (RandomSubStates is { } behaviour)
            behaviour.mask = mask;
    }

    public void SetSwitchState(KorvuTraitAnimationOverlays overlay, bool on) =>
        animator.OrNone()?.SetBool(overlay + SwitchPrefix, on);

    public void ResetTrigger(KorvuAnimationType state) => animator.OrNone()?.ResetTrigger(state + TriggerPrefix);

    /// <summary>The animator reports here what it has begun.</summary>
    public void ChangeState(KorvuAnimationType state, int subState)
    {
        (currentState, uniqueSubStateID) = (state, subState);
        OnStateChanged?.Invoke(state, subState, controller.korvuArea);
    }

    Ani_SetRandomSubStateChance? RandomSubStates => animator.OrNone()?.GetBehaviour<Ani_SetRandomSubStateChance>();

    protected override void OnEnable()
    {
        // Several creatures that appear together must not breathe in step.
        if (startingState == KorvuAnimationType.Idle)
            animator.OrNone()?.Play(BasicIdle, 0, Random.Shared.NextSingle());
        else
            PlayAnimation(startingState, 0, true);
        if (RandomSubStates is { } behaviour)
            behaviour.korvuController = controller;
    }
}
