using Korvu.Rules.Match;

namespace Korvu;

/// <summary>An aura: changes the stats of its targets as long as its card is in play.</summary>
public class WhileActiveChangeStats : Effect
{
    const string GuardianGivingCard = "Dozivado Zovozidor";
    const int GuardianDelayMilliseconds = 1500;
    const int GuardianTurns = 100000;

    /// <summary>The current targets, with the modifiers that the aura has given them.</summary>
    readonly OrderedMap<RuntimeCard, List<StatModifier>> currentlyEffectedCards = new();
    readonly OrderedMap<PlayerInfo, List<StatModifier>> currentlyEffectedPlayers = new();
    readonly SourceObserver sourceObserver;

    public WhileActiveChangeStats() => sourceObserver = new SourceObserver(ClearEffect);

    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (!card!.IsInPlay) return;
        foreach (var hero in currentlyEffectedPlayers.Keys.ToArray())
            if (!targetPlayer.Contains(hero)) RemoveModifiers(currentlyEffectedPlayers, hero, hero.stats);

        foreach (var hero in targetPlayer)
        {
            if (currentlyEffectedPlayers.ContainsKey(hero)) continue;
            sourceObserver.Watch(card, GameZonesEnum.Board);
            currentlyEffectedPlayers[hero] = [];

            Add(PlayerStatsEnum.Attack, abilityData.Get(AbilityKeywords.Attack));
            var life = abilityData.Get(AbilityKeywords.Life);
            if (life < 0) EffectSolver.ProcessAttackingPlayer(hero, -life.Value);
            else Add(PlayerStatsEnum.Life, life);
            Add(PlayerStatsEnum.Mana, abilityData.Get(AbilityKeywords.Mana));
            if (abilityData.HasKeyword(AbilityKeywords.Armor)) hero.ShowEffect("FX_Armour_Gain");
            Add(PlayerStatsEnum.Armor, abilityData.Get(AbilityKeywords.Armor));

            void Add(PlayerStatsEnum stat, int? value) =>
                AddModifier(currentlyEffectedPlayers, hero, hero.namedStats[stat], value, abilityData);
        }
    }

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (!card!.IsInPlay) return;
        foreach (var previousTarget in currentlyEffectedCards.Keys.ToArray())
            if (!targetCard.Contains(previousTarget))
                RemoveModifiers(currentlyEffectedCards, previousTarget, previousTarget.stats);

        sourceObserver.Watch(card);
        CheckForDozivadoZovozidorGuardianCard(state, card);

        foreach (var target in targetCard)
        {
            if (target == card || currentlyEffectedCards.ContainsKey(target)) continue;
            currentlyEffectedCards[target] = [];
            Add(CardStatsEnum.Attack, abilityData.Get(AbilityKeywords.Attack));
            Add(CardStatsEnum.Life, abilityData.GetLifeChange());

            void Add(CardStatsEnum stat, int? value) =>
                AddModifier(currentlyEffectedCards, target, target.namedStats[stat], value, abilityData);
        }
    }

    public override void ClearEffect()
    {
        foreach (var card in currentlyEffectedCards.Keys.ToArray())
            RemoveModifiers(currentlyEffectedCards, card, card.stats);
        foreach (var hero in currentlyEffectedPlayers.Keys.ToArray())
            RemoveModifiers(currentlyEffectedPlayers, hero, hero.stats);
    }

    /// <summary>Besides its aura, one special card makes its neighbours Guardians for the rest of the match.</summary>
    static void CheckForDozivadoZovozidorGuardianCard(GameState state, RuntimeCard card)
    {
        if (card.definition.name != GuardianGivingCard) return;
        var (left, right) = card.ownerPlayer!.GetNeighbours(card);
        state.clock.Schedule(GuardianDelayMilliseconds, () =>
        {
            left?.AddKeyword((int)CardPassivesEnum.Guardian, GuardianTurns, manuelUpdate: false, delay: 0);
            right?.AddKeyword((int)CardPassivesEnum.Guardian, GuardianTurns, manuelUpdate: false, delay: 0);
        });
    }

    static void AddModifier<T>(
        OrderedMap<T, List<StatModifier>> modifiersByTarget, T target, Stat stat, int? value, RuntimeAbility ability)
        where T : notnull
    {
        // An earlier change by the same aura may already have ended the aura.
        if (value == null || !modifiersByTarget.TryGetValue(target, out var modifiers)) return;
        var duration = ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT);
        var modifier = new StatModifier(value.Value, duration, ability.Get(AbilityKeywords.Delay, 0), fromAura: true);
        modifiers.Add(modifier);
        stat.AddModifier(modifier, invokeUpdate: true);
    }

    static void RemoveModifiers<T>(
        OrderedMap<T, List<StatModifier>> modifiersByTarget, T target, OrderedMap<int, Stat> stats) where T : notnull
    {
        if (!modifiersByTarget.TryGetValue(target, out var modifiers)) return;
        modifiersByTarget.Remove(target);
        foreach (var modifier in modifiers) modifier.RemoveFrom(stats);
    }
}
