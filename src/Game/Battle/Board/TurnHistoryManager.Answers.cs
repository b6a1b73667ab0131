namespace Korvu.Gameplay;

// What cards do by themselves. The rules tell each effect as it begins and ends, with others in the middle of it.
public sealed partial class TurnHistoryManager
{
    /// <summary>What cards have done by themselves since the latest deed.</summary>
    readonly List<Answer> answers = [];
    readonly EffectShares shares = new();

    /// <summary>Adds whom a card reaches as it is played, or the power of the creature, to what is told of it.</summary>
    /// <returns>Whether there is more to tell.</returns>
    internal bool AddTargets(RuntimeCard? card, RuntimeAbility ability, AvailableTargets reached)
    {
        NoteKnockOuts(card, ability, reached);
        var isPlay = card is null ? latest is { korvPowerUsed: true }
            : ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo && latest is { actionType: ActionType.PlayHandCard } && latest.cardID1 == card.cardId;
        // Whoever draws or summons with it aims at nobody. Of an answer only those are told to whom something has happened.
        var heroes = reached.availablePlayers
            .Where(player => !isPlay || player.photonID != currentTurn?.photonViewID || ability.abilityEffectType == AbilityEffect.ChangeStats)
            .Select(static player => new Target(player.photonID, NoCard));
        var everybody = heroes.Concat(reached.availableCards.Where(other => other != card).Select(TargetOf));
        var answer = isPlay || card is null ? null : AnswerOf(card, ability, reached, everybody);
        shares.Open(reached, answer?.Shares);
        if (isPlay)
        {
            var more = everybody.Except(latest!.targets).ToList();
            latest.targets.AddRange(more);
            // What is dealt out point by point need not come to everybody.
            if (ability.GetLifeOfCard() < 0 && !Effect.IsSplitTarget(ability.target))
                latest.threatened.AddRange(everybody.Except(latest.threatened).ToList());
            return more.Count > 0;
        }
        if (answer is not null)
            answers.Add(answer);
        return false;
    }

    /// <summary>What was to happen to the last ones has happened.</summary>
    internal void EndTargets() => shares.Close();

    static Answer AnswerOf(RuntimeCard card, RuntimeAbility ability, AvailableTargets reached, IEnumerable<Target> everybody)
    {
        List<Target> brought = [.. BroughtBy(card, ability, reached)];
        return new(TargetOf(card), [TargetOf(card), .. everybody, .. brought], brought)
        {
            // In a hand nobody does anything else.
            IsDrawn = ability.triggerType == TriggerTypes.OnCardDrawn || ability.triggerType == TriggerTypes.OnDraw && !card.ownerPlayer!.namedZones[GameZonesEnum.Board].cards.Contains(card),
            IsHealing = ability.abilityEffectType == AbilityEffect.ChangeStats && ability.GetLifeOfCard() > 0 && !ability.Names(AbilityKeywords.Delay),
        };
    }

    /// <summary>Whom a card changes or calls besides those whom it reaches.</summary>
    static IEnumerable<Target> BroughtBy(RuntimeCard card, RuntimeAbility ability, AvailableTargets reached)
    {
        var owner = card.ownerPlayer!.photonID;
        return ability.abilityEffectType switch
        {
            AbilityEffect.SummonCard or AbilityEffect.Equip or AbilityEffect.AddCardToHand =>
            [
                .. reached.availablePlayers.Select(player => new Target(player.photonID, new(ability.Get(AbilityKeywords.CardID, 0), false))),
                .. reached.availableCards.Select(copied => new Target(owner, copied.cardId)),
            ],
            AbilityEffect.ChangeStats => reached.availablePlayers.Select(static player =>
                player.namedZones[GameZonesEnum.Weapon].cards is [var weapon, ..] ? TargetOf(weapon) : new(player.photonID, new(EquiptOrBuffWeapon.DefaultWeapon, false))),
            AbilityEffect.StealWeapon => reached.availablePlayers.SelectMany(static player => player.namedZones[GameZonesEnum.Weapon].cards).Select(weapon => new Target(owner, weapon.cardId)),
            AbilityEffect.Steal => reached.availableCards.Select(stolen => new Target(owner, stolen.cardId)),
            AbilityEffect.DestroyTargetAbsorbLife => [new(owner, NoCard)],
            _ => [],
        };
    }

    /// <summary>Where several have changed somebody's numbers, each is told with his share. What is left of the change came of the deed.</summary>
    static List<(Target Card, Outcome Told)> Divide(List<Outcome> changes, List<Answer> answers)
    {
        var told = new List<(Target, Outcome)>();
        foreach (var changed in answers.SelectMany(static answer => answer.Shares, static (answer, share) => (answer, share.Who, share.Change, share.Fells)).GroupBy(static share => share.Who).ToList())
        {
            var at = changes.FindIndex(change => change.who == changed.Key);
            var change = at < 0 ? new(changed.Key) : changes[at];
            var (hasFallen, sum) = (change.fate == Fate.Falls, changed.Aggregate(default(Numbers), static (sum, share) => sum + share.Change));
            var rest = change with { attack = hasFallen ? 0 : change.attack - sum.Attack, life = change.life - sum.LifeAlone };
            var parts = changed.Count(static share => share.Change is { Attack: not 0 } or { LifeAlone: not 0 }) + (rest is { attack: 0, life: 0 } ? 0 : 1);
            // Nobody has changed by coming.
            if (parts < 2 && change.fate != Fate.Comes)
                continue;
            foreach (var (answer, who, own, fells) in changed)
            {
                answer.Reached.Remove(who);
                if (own is { Attack: 0, LifeAlone: 0 })
                    continue;
                told.Add((answer.Card, new(who, hasFallen ? 0 : own.Attack, own.LifeAlone, hasFallen && fells ? Fate.Falls : Fate.Stays)));
                if (fells)
                    rest = rest with { fate = Fate.Stays };
            }
            changes.RemoveAll(change => change.who == changed.Key);
            if (!rest.IsNothing)
                changes.Add(rest with { IsSpared = false });
        }
        return told;
    }

    /// <summary>What a card has done by itself.</summary>
    /// <param name="Reached">It has done something to them, if anybody has.</param>
    /// <param name="Brought">Those of them who would not be there without it.</param>
    sealed record Answer(Target Card, List<Target> Reached, List<Target> Brought)
    {
        /// <summary>How much it has changed the numbers of each.</summary>
        public List<EffectShare> Shares { get; } = [];

        public bool IsHealing { get; init; }

        /// <summary>It did so as it was drawn.</summary>
        public bool IsDrawn { get; init; }
    }
}
