using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Chooses a random substate, such as one of several idle animations, when a state begins.</summary>
public sealed class Ani_SetRandomSubStateChance : StateBehaviour
{
    const int NoOverride = -1;

    /// <summary>Replaces the lively substates during a match, because they would distract the player.</summary>
    const int CalmSubState = 5;

    public List<RandomSubStateData> allSubStateChances = [];

    public List<int> mask = [];

    /// <summary>The substate to use once instead of a random one.</summary>
    public int overrideSubState = NoOverride;

    /// <summary>Whether <see cref="overrideSubState"/> has been used.</summary>
    public bool overriding;

    public int substate;
    public KorvuController? korvuController;

    public Func<int> Roll { get; set; } = () => Random.Shared.Next(100);

    public override void OnEnter(Animator animator, AnimatorState state, int layerIndex)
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
            ChooseRandomSubState();
        }
        animator.SetInteger(KorvuAnimationController.RandomSubStateIDPrefix, substate);
    }

    void ChooseRandomSubState()
    {
        var roll = Roll();
        foreach (var (id, cumulativeChance) in allSubStateChances)
        {
            if (cumulativeChance < roll || (mask.Count > 0 && !mask.Contains(id)))
                continue;
            var isLively = id is 2 or 3;
            substate = isLively && korvuController.IsAlive()
                && korvuController.korvuArea == KorvuAreas.InGame ? CalmSubState : id;
            return;
        }
    }
}
