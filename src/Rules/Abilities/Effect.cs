namespace Korvu;

/// <summary>
/// What an ability does. Each ability has its own instance, because some effects remember their targets.
/// </summary>
public abstract class Effect
{
    /// <summary>Creates the effect of an ability. Returns null if abilities of this kind do nothing.</summary>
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

    /// <summary>Whether a change of stats is distributed among the targets, point by point.</summary>
    public static bool IsSplitTarget(EffectTarget target) => target
        is EffectTarget.Card_Player_Random_Split or EffectTarget.All_Player_Random_Split
        or EffectTarget.Card_Enemy_Random_Split or EffectTarget.All_Enemy_Random_Split
        or EffectTarget.Card_Everyone_Random_Split or EffectTarget.All_Everyone_Random_Split;

    /// <summary>Whether the player has to pick a target before the card or power is used.</summary>
    public static bool IsTargetingRequired(RuntimeAbility ability) =>
        (ability.trigger == null || ability.triggerType == TriggerTypes.OnPlay) && ability.target.IsChosen();

    /// <summary>Finds the targets of the ability.</summary>
    /// <param name="targetData">The target that the player has chosen, if any.</param>
    /// <param name="actualTargets">True to find the targets that the ability has when it fires now. False to find all
    /// targets that the player could choose.</param>
    /// <param name="nonRandom">True to take the first candidate instead of a random one, without using up a random
    /// number of the match.</param>
    public virtual AvailableTargets AreTargetsAvailable(
        GameState state, PlayerInfo sourcePlayer, RuntimeCard? sourceCard,
        RuntimeAbility ability, TargetData? targetData, bool actualTargets, bool nonRandom) =>
        new TargetFinder(state, sourcePlayer, sourceCard, nonRandom).Find(ability.target, targetData, actualTargets);

    /// <summary>Applies the effect to heroes.</summary>
    /// <param name="card">The card that has the ability. Null for the power of a creature.</param>
    public virtual void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    { }

    /// <summary>Applies the effect to cards.</summary>
    public virtual void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    { }

    /// <summary>Removes everything from the targets that lasts only as long as the ability.</summary>
    public virtual void ClearEffect() { }
}
