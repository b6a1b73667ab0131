using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Chooses a variant by chance whenever the animator enters a state.</summary>
public sealed class Ani_SetRandomSubStateChance : StateBehaviour
{
    const int None = -1;

    /// <summary>During a match the lively variants would distract: this calm one plays in their place.</summary>
    const int Calm = 5;

    public List<RandomSubStateData> allSubStateChances = [];
    public List<int> mask = [];

    /// <summary>Used instead of chance in the next entry only.</summary>
    public int overrideSubState = None;
    public bool overriding;
    public int substate;
    public KorvuController? korvuController;

    /// <summary>Draws from 0 to 99.</summary>
    public Func<int> Roll { get; set; } = () => Random.Shared.Next(100);

    public override void OnEnter(Animator animator, AnimatorState state, int layer)
    {
        if (allSubStateChances.Count == 0)
            return;
        if (overrideSubState != None && !overriding)
        {
            substate = overrideSubState;
            overriding = true;
        }
        else if (overrideSubState != None || !overriding)
        {
            overrideSubState = None;
            overriding = false;
            Choose();
        }
        animator.SetInteger(KorvuAnimationController.RandomSubStateIDPrefix, substate);
    }

    void Choose()
    {
        var roll = Roll();
        foreach (var (id, threshold) in allSubStateChances)
        {
            if (threshold < roll || (mask.Count > 0 && !mask.Contains(id)))
                continue;
            substate = id is 2 or 3 && korvuController.IsAlive()
                && korvuController.korvuArea == KorvuAreas.InGame ? Calm : id;
            return;
        }
    }
}
