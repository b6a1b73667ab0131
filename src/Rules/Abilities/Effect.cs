namespace Korvu;

/// <summary>Some effects remember their targets, so abilities must not share an instance.</summary>
public abstract class Effect
{
    public static Effect? GetEffect(RuntimeAbility data) => data.abilityEffectType switch
    {
        AbilityEffect.ChangeStats when IsSplitTarget(data.target) => new SplitChangeStats(),
        AbilityEffect.ChangeStats when data.triggerType == TriggerTypes.WhileActive => new WhileActiveChangeStats(),
        AbilityEffect.ChangeStats => new NormalChangeStats(),
        AbilityEffect.DrawCards => new DrawCards(),
        AbilityEffect.SummonCard or AbilityEffect.Equip => new SummonCreature(),
        AbilityEffect.ChangePassive => new ChangePassive(),
        AbilityEffect.Stun => new Stun(),
        AbilityEffect.Purify => new Purify(),
        AbilityEffect.AddCardToHand => new AddCardToHand(),
        AbilityEffect.Disarm => new Disarm(),
        AbilityEffect.SwitchStats => new SwitchStats(),
        AbilityEffect.Overload => new OverLoad(),
        AbilityEffect.DestroyTarget => new DestroyImmediate(),
        AbilityEffect.DestroyTargetAbsorbLife => new DestroyLifeSteal(),
        AbilityEffect.DiscardCard => new DiscardCard(),
        AbilityEffect.DiscardAllCards => new DiscardAllCard(),
        AbilityEffect.Copy => new Copy(),
        AbilityEffect.StealWeapon => new StealWeapon(),
        AbilityEffect.PermaStun => new PermaStun(),
        _ => null,
    };

    public static bool IsSplitTarget(EffectTarget target) => target
        is EffectTarget.Card_Player_Random_Split or EffectTarget.All_Player_Random_Split
        or EffectTarget.Card_Enemy_Random_Split or EffectTarget.All_Enemy_Random_Split
        or EffectTarget.Card_Everyone_Random_Split or EffectTarget.All_Everyone_Random_Split;

    public static bool IsTargetingRequired(RuntimeAbility ability) =>
        // The trigger is null only in tests.
        (ability.trigger == null || ability.triggerType == TriggerTypes.OnPlay) && ability.target.NeedsChosenTarget();

    /// <summary>Finds the actual targets of the ability, or the targets that the player could choose.</summary>
    /// <param name="targetData">The target that the player has chosen, if any.</param>
    /// <param name="nonRandom">True to take the first target instead of a random one.</param>
    public virtual AvailableTargets AreTargetsAvailable(
        GameState state, PlayerInfo sourcePlayer, RuntimeCard? sourceCard,
        RuntimeAbility ability, TargetData? targetData, bool actualTargets, bool nonRandom) =>
        new TargetFinder(state, sourcePlayer, sourceCard, nonRandom).Find(ability.target, targetData, actualTargets);

    /// <param name="card">The card that has the ability. Null if the ability belongs to a Korvu's power.</param>
    public virtual void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    { }

    public virtual void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    { }

    /// <summary>Ends the ability's aura, and cancels its delayed changes of Life.</summary>
    public virtual void ClearEffect() { }
}
