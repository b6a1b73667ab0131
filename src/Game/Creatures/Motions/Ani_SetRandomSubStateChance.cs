using Korvu.Engine.Animation;

namespace Korvu.Game.Creatures.Motions;

/// <summary>Chooses a random variant each time the animator enters a state.</summary>
public sealed class Ani_SetRandomSubStateChance : StateBehaviour
{
    const int None = -1;

    /// <summary>The variant that replaces livelier ones during a match, because those would distract.</summary>
    const int Calm = 5;

    public List<RandomSubStateData> allSubStateChances = [];
    public List<int> mask = [];

    /// <summary>The variant for the next time only, instead of a random one.</summary>
    public int overrideSubState = None;
    public bool overriding;
    public int substate;
    public KorvuController? korvuController;

    /// <summary>Returns a random number from 0 to 99.</summary>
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
