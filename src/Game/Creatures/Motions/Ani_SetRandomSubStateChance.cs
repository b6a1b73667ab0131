using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Chooses a random variant (substate) each time the animator enters a state.</summary>
public sealed class Ani_SetRandomSubStateChance : StateBehaviour
{
    const int NoOverride = -1;

    /// <summary>Shown during a match instead of livelier variants, which would distract the player.</summary>
    const int CalmVariant = 5;

    public List<RandomSubStateData> allSubStateChances = [];

    /// <summary>The allowed variants. An empty list allows all.</summary>
    public List<int> mask = [];

    /// <summary>The variant to play once instead of a random one.</summary>
    public int overrideSubState = NoOverride;

    /// <summary>Whether <see cref="overrideSubState"/> has been used.</summary>
    public bool overriding;

    public int substate;
    public KorvuController? korvuController;

    /// <summary>Returns a random number from 0 to 99.</summary>
    public Func<int> Roll { get; set; } = () => Random.Shared.Next(100);

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        if (allSubStateChances.Count == 0)
            return;
        if (overrideSubState != NoOverride && !overriding)
        {
            substate = overrideSubState;
            overriding = true;
        }
        else if (overrideSubState != NoOverride || !overriding)
        {
            overrideSubState = NoOverride;
            overriding = false;
            ChooseRandomVariant();
        }
        animator.SetInteger(KorvuAnimationController.RandomSubStateIDPrefix, substate);
    }

    void ChooseRandomVariant()
    {
        var roll = Roll();
        foreach (var (id, threshold) in allSubStateChances)
        {
            if (threshold < roll || (mask.Count > 0 && !mask.Contains(id)))
                continue;
            substate = id is 2 or 3 && korvuController.IsAlive()
                && korvuController.korvuArea == KorvuAreas.InGame ? CalmVariant : id;
            return;
        }
    }
}
