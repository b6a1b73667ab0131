using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>
/// Remembers the state of all cards and heroes on the table, and finds out what has changed since the last update.
/// </summary>
sealed class BoardSnapshot
{
    // Sleep and Eager are not reported, because they always end after a fighter's first turn.
    static readonly CardPassivesEnum[] reportedKeywords =
        [.. Enum.GetValues<CardPassivesEnum>().Except([CardPassivesEnum.Sleep, CardPassivesEnum.Eager])];

    List<CardOrHeroState> latestStates = [];

    public List<Outcome> UpdateAndFindChanges(GameState match)
    {
        List<CardOrHeroState> oldStates = latestStates,
            newStates = [.. match.players.SelectMany(static player => GetStates(player.Value))];
        latestStates = newStates;
        if (oldStates.Count == 0)
            return [];
        var changes = oldStates.ConvertAll(state => newStates.Exists(state.IsSameCardOrHero)
            ? GetOutcome(state, newStates.Find(state.IsSameCardOrHero), AddOrRemove.None)
            : GetOutcome(state, GetState(state.Owner, state.Card!), AddOrRemove.Removed));
        foreach (var state in newStates.Where(state => !oldStates.Exists(state.IsSameCardOrHero)))
            changes.Add(GetOutcome(GetUnmodifiedState(state), state, AddOrRemove.Added));
        // An unchanged target is still reported if a delayed effect has just happened. That effect may have changed a
        // hand, and hands are not part of the snapshot.
        changes.RemoveAll(static change => change is { IsTargetUnchanged: true, DelayedEffectHappened: false }
            // When an effect raises the attack of a hero without a weapon, the hero gets a weapon that stands for bare
            // paws. Bare paws cannot be lost, so the removal of this weapon is not reported.
            or { addOrRemove: AddOrRemove.Removed, target.cardID.id: EquiptOrBuffWeapon.BarePawsCardId });
        return changes;
    }

    static Outcome GetOutcome(CardOrHeroState old, CardOrHeroState current, AddOrRemove addOrRemove)
    {
        var gainedArmour = Math.Max(0, current.Armour - old.Armour);
        var life = current.LifeAndArmour - old.LifeAndArmour - gainedArmour;
        return new Outcome(old.Card is null ? GetHeroTarget(old.Owner) : ToTarget(old.Card))
        {
            attack = current.Attack - old.Attack,
            // Each attack costs a weapon some life, which is not reported.
            life = old.Card?.cardType == CardTypesEnum.Weapon ? Math.Max(0, life) : life,
            addOrRemove = addOrRemove,
            armour = gainedArmour,
            // Paid mana is not reported, because paying adds no modifier.
            mana = old.Card is null ? old.Owner.mana.SumModifiersAddedAfter(old.LastManaModifierIndex) : 0,
            // DelayedChangeCount rises when an effect prepares a change for a later turn, and falls when that change
            // happens.
            AddedDelayedEffect = current.DelayedChangeCount > old.DelayedChangeCount,
            DelayedEffectHappened = current.DelayedChangeCount < old.DelayedChangeCount,
            HasLostAllAbilities = current.HasLostAllAbilities && !old.HasLostAllAbilities,
            GainedKeywords = [.. current.Keywords.Except(old.Keywords)
                .Concat(IsStunnedAgain() ? [CardPassivesEnum.Stun] : [])],
            LostKeywords = [.. old.Keywords.Except(current.Keywords)],
        }.OmitDetailsIfRemoved();

        bool IsStunnedAgain() => old.Stun is not null && current.Stun is not null && current.Stun != old.Stun;
    }

    static IEnumerable<CardOrHeroState> GetStates(PlayerInfo player) =>
    [
        new(player, Card: null, Attack: 0, LifeAndArmour: player.lifeAndArmor, Keywords: [])
        {
            Armour = player.armor.effectiveValue,
            // All RuntimeEffects of a player wait for a later turn.
            DelayedChangeCount =
                player.RuntimeEffects.Count + player.stats.Sum(static stat => stat.Value.DelayedModifierCount),
            LastManaModifierIndex = player.mana.currentModifierIndex,
        },
        .. player.board.cards.Concat(player.weapons.cards)
            .Where(static card => card.cardType != CardTypesEnum.Spell).Select(card => GetState(player, card)),
    ];

    static CardOrHeroState GetState(PlayerInfo owner, RuntimeCard card) =>
        new(owner, card, card.attack.effectiveValue, card.life.effectiveValue,
            [.. reportedKeywords.Where(card.HasKeyword)])
        {
            DelayedChangeCount = card.stats.Sum(static stat => stat.Value.DelayedModifierCount)
                + card.keywords.Count(static keyword => keyword.delay > 0),
            HasLostAllAbilities = card.HasLostAllAbilities,
            Stun = card.keywords.Find(static keyword => keyword.passiveId == (int)CardPassivesEnum.Stun),
        };

    static CardOrHeroState GetUnmodifiedState(CardOrHeroState state) => state with
    {
        Attack = GetUnmodifiedStat(state.Card!, CardStatsEnum.Attack),
        LifeAndArmour = GetUnmodifiedStat(state.Card!, CardStatsEnum.Life),
        Keywords = [.. state.Card!.definition.keywords.Select(static keyword => (CardPassivesEnum)keyword.passiveId)
            .Intersect(reportedKeywords)],
    };

    static int GetUnmodifiedStat(RuntimeCard card, CardStatsEnum name)
    {
        var statId = card.namedStats[name].statId;
        return card.definition.stats.Find(stat => stat.statId == statId)!.originalValue;
    }

    /// <param name="Card">Null for a hero.</param>
    readonly record struct CardOrHeroState(
        PlayerInfo Owner, RuntimeCard? Card, int Attack, int LifeAndArmour, CardPassivesEnum[] Keywords)
    {
        public int Armour { get; init; }

        public int DelayedChangeCount { get; init; }

        public int LastManaModifierIndex { get; init; }

        public RuntimePassive? Stun { get; init; }

        public bool HasLostAllAbilities { get; init; }

        public bool IsSameCardOrHero(CardOrHeroState other) =>
            Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
