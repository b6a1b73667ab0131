namespace Korvu;

/// <summary>What an ability does. Each ability has an object of its own, which may remember what it keeps applied.</summary>
public abstract class Effect
{
    /// <summary>The effect of an ability whose trigger, target and effect kind are set; none for a kind that does nothing.</summary>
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

    /// <summary>A change of stats is dealt out point by point among these targets.</summary>
    public static bool IsSplitTarget(EffectTarget target) => target
        is EffectTarget.Card_Player_Random_Split or EffectTarget.Card_Enemy_Random_Split or EffectTarget.Card_Everyone_Random_Split
        or EffectTarget.All_Enemy_Random_Split or EffectTarget.All_Everyone_Random_Split or EffectTarget.All_Player_Random_Split;

    /// <summary>Whether the player has to pick a target before the card or power is used.</summary>
    public static bool IsTargetingRequired(RuntimeAbility ability) =>
        (ability.trigger == null || ability.triggerType == TriggerTypes.OnPlay) && ability.target.IsChosen();

    /// <summary>Whom the ability reaches.</summary>
    /// <param name="actualTargets">It fires now; otherwise the candidates for a choice are listed.</param>
    /// <param name="nonRandom">Random picks take the first candidate and leave the match's numbers alone.</param>
    public virtual AvailableTargets AreTargetsAvailable(GameState state, PlayerInfo sourcePlayer, RuntimeCard? sourceCard,
        RuntimeAbility ability, TargetData? targetData, bool actualTargets, bool nonRandom) =>
        new TargetFinder(state, sourcePlayer, sourceCard, nonRandom).Find(ability.target, targetData, actualTargets);

    /// <summary>Does it to heroes. <paramref name="card"/> is the card whose ability it is; a creature power has none.</summary>
    public virtual void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    { }

    /// <summary>Does it to cards.</summary>
    public virtual void ResolveCardTarget(GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card) { }

    /// <summary>Takes back what it keeps applied.</summary>
    public virtual void ClearEffect() { }
}
