/*
 * Keeps the stat modifiers of an aura in step with its current targets. Each resolution takes the
 * modifiers from targets that are no longer listed and gives them to new ones, while targets
 * already in the maps are left alone. The two maps record which modifiers each target got, so that
 * exactly those can be removed. When the source card leaves the watched zone, sourceObserver calls
 * ClearEffect, which empties both maps.
 */
using Korvu.Rules.Match;

namespace Korvu;

/// <summary>An aura: changes the stats of its targets as long as its card is in play.</summary>
public class WhileActiveChangeStats : Effect
{
    const string GuardianGivingCardName = "Dozivado Zovozidor";
    const int GuardianDelayMilliseconds = 1500;
    const int GuardianDurationInTurns = 100000;

    /// <summary>
    /// A key means that the target has been handled, even if its list is empty. Without it, every
    /// new resolution would add the same bonus again.
    /// </summary>
    readonly OrderedMap<RuntimeCard, List<StatModifier>> currentlyEffectedCards = new();
    readonly OrderedMap<PlayerInfo, List<StatModifier>> currentlyEffectedPlayers = new();
    readonly SourceObserver sourceObserver;

    public WhileActiveChangeStats() => sourceObserver = new SourceObserver(ClearEffect);

    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (!card!.IsInPlay) return;
        // The keys are copied because RemoveModifiers changes the map during the loop.
        foreach (var player in currentlyEffectedPlayers.Keys.ToArray())
            if (!targetPlayer.Contains(player)) RemoveModifiers(currentlyEffectedPlayers, player, player.stats);

        foreach (var player in targetPlayer)
        {
            if (currentlyEffectedPlayers.ContainsKey(player)) continue;
            // A weapon's aura on players outlasts the weapon, which is never on the board.
            sourceObserver.Watch(card, GameZonesEnum.Board);
            // The entry must exist before the first ChangeStat, because AddModifier ignores a
            // target without one.
            currentlyEffectedPlayers[player] = [];

            ChangeStat(PlayerStatsEnum.Attack, abilityData.Get(AbilityKeywords.Attack));
            var lifeChange = abilityData.Get(AbilityKeywords.Life);
            // Damage is not recorded in the map, so the hero does not get this Life back when the
            // aura ends. A missing Life keyword fails the comparison and reaches ChangeStat, which
            // ignores null.
            if (lifeChange < 0) EffectSolver.ProcessAttackingPlayer(player, -lifeChange.Value);
            else ChangeStat(PlayerStatsEnum.Life, lifeChange);
            ChangeStat(PlayerStatsEnum.Mana, abilityData.Get(AbilityKeywords.Mana));
            if (abilityData.HasKeyword(AbilityKeywords.Armor)) player.ShowEffect("FX_Armour_Gain");
            ChangeStat(PlayerStatsEnum.Armor, abilityData.Get(AbilityKeywords.Armor));

            void ChangeStat(PlayerStatsEnum stat, int? change) =>
                AddModifier(currentlyEffectedPlayers, player, player.namedStats[stat], change, abilityData);
        }
    }

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (!card!.IsInPlay) return;
        foreach (var previousTarget in currentlyEffectedCards.Keys.ToArray())
            if (!targetCard.Contains(previousTarget))
                RemoveModifiers(currentlyEffectedCards, previousTarget, previousTarget.stats);

        sourceObserver.Watch(card, card.cardType == CardTypesEnum.Weapon ? GameZonesEnum.Weapon : GameZonesEnum.Board);
        CheckForDozivadoZovozidorGuardianCard(state, card);

        foreach (var target in targetCard)
        {
            // The source never gets its own bonus, even if it is among the targets.
            if (target == card || currentlyEffectedCards.ContainsKey(target)) continue;
            currentlyEffectedCards[target] = [];
            ChangeStat(CardStatsEnum.Attack, abilityData.Get(AbilityKeywords.Attack));
            ChangeStat(CardStatsEnum.Life, abilityData.GetLifeOrDurability());

            void ChangeStat(CardStatsEnum stat, int? change) =>
                AddModifier(currentlyEffectedCards, target, target.namedStats[stat], change, abilityData);
        }
    }

    public override void ClearEffect()
    {
        foreach (var card in currentlyEffectedCards.Keys.ToArray())
            RemoveModifiers(currentlyEffectedCards, card, card.stats);
        foreach (var player in currentlyEffectedPlayers.Keys.ToArray())
            RemoveModifiers(currentlyEffectedPlayers, player, player.stats);
    }

    /// <summary>One special card also makes its neighbours Guardians for the rest of the match.</summary>
    static void CheckForDozivadoZovozidorGuardianCard(GameState state, RuntimeCard card)
    {
        if (card.definition.name != GuardianGivingCardName) return;
        // The neighbours are fixed now, so cards that move during the 1.5 seconds of delay do not
        // change who becomes a Guardian. At the edge of the board, one of them can be null.
        var (left, right) = card.ownerPlayer!.GetNeighbours(card);
        state.clock.Schedule(GuardianDelayMilliseconds, () =>
        {
            left?.AddKeyword((int)CardPassivesEnum.Guardian, GuardianDurationInTurns, manuelUpdate: false, delay: 0);
            right?.AddKeyword((int)CardPassivesEnum.Guardian, GuardianDurationInTurns, manuelUpdate: false, delay: 0);
        });
    }

    static void AddModifier<T>(
        OrderedMap<T, List<StatModifier>> modifiersByTarget, T target, Stat stat, int? change,
        RuntimeAbility abilityData) where T : notnull
    {
        // Changing one stat can end the aura before the next stat is changed.
        if (change == null || !modifiersByTarget.TryGetValue(target, out var modifiers)) return;
        var duration = abilityData.Get(AbilityKeywords.Duration, StatModifier.PERMANENT);
        var delay = abilityData.Get(AbilityKeywords.Delay, 0);
        // Purify leaves modifiers marked as fromAura in place, so only this class takes them away.
        var modifier = new StatModifier(change.Value, duration, delay, fromAura: true);
        // Recorded before it is applied: if the update ends the aura, ClearEffect already finds
        // this modifier in the list.
        modifiers.Add(modifier);
        stat.AddModifier(modifier, invokeUpdate: true);
    }

    static void RemoveModifiers<T>(
        OrderedMap<T, List<StatModifier>> modifiersByTarget, T target, OrderedMap<int, Stat> stats) where T : notnull
    {
        if (!modifiersByTarget.TryGetValue(target, out var modifiers)) return;
        // The entry goes first, so that a nested call for the same target, caused by a stat
        // update, returns at the check above.
        modifiersByTarget.Remove(target);
        // The list mixes modifiers of several stats, so RemoveFrom gets all stats of the target.
        foreach (var modifier in modifiers) modifier.RemoveFrom(stats);
    }
}
