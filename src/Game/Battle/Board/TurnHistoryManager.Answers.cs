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
        var isPlayed = card is not null && latest is { actionType: ActionType.PlayHandCard } && latest.cardID1 == card.cardId;
        var isPlay = card is null ? latest is { korvPowerUsed: true } : isPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        // Whoever draws or summons with it aims at nobody. Of an answer only those are told to whom something has happened.
        var heroes = reached.availablePlayers
            .Where(player => !isPlay || player.photonID != currentTurn?.photonViewID || ability.abilityEffectType == AbilityEffect.ChangeStats)
            .Select(static player => new Target(player.photonID, NoCard));
        var everybody = heroes.Concat(reached.availableCards.Where(other => other != card).Select(TargetOf));
        // What it gives as long as it stands there has come with it, too.
        var answer = isPlay || card is null || isPlayed && ability.triggerType == TriggerTypes.WhileActive ? null : AnswerOf(card, ability, reached, everybody);
        shares.Open(reached, answer is null ? null : new(answer.Shares, answer.Brought));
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
            IsInHand = ability.triggerType is TriggerTypes.OnCardDrawn or TriggerTypes.InHandEndOfTurn || ability.triggerType == TriggerTypes.OnDraw && !card.ownerPlayer!.namedZones[GameZonesEnum.Board].cards.Contains(card),
            IsOfNumbers = ability.abilityEffectType == AbilityEffect.ChangeStats,
            IsHealing = ability.abilityEffectType == AbilityEffect.ChangeStats && ability.GetLifeOfCard() > 0 && !ability.Names(AbilityKeywords.Delay),
        };
    }

    /// <summary>Whom a card changes besides those whom it reaches.</summary>
    static IEnumerable<Target> BroughtBy(RuntimeCard card, RuntimeAbility ability, AvailableTargets reached)
    {
        var owner = card.ownerPlayer!.photonID;
        return ability.abilityEffectType switch
        {
            // It comes into the hand when all is over.
            AbilityEffect.AddCardToHand =>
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

    /// <summary>Each is told with his share of what has become of somebody's numbers. What is left of the change came of the deed.</summary>
    static List<(Target Card, Outcome Told)> Divide(List<Outcome> changes, List<Answer> answers)
    {
        var told = new List<(Target, Outcome)>();
        foreach (var parts in answers.SelectMany(static answer => answer.Shares.Where(static share => share.Change is { Attack: not 0 } or { LifeAlone: not 0 }),
            static (answer, share) => (Answer: answer, Share: share)).ToLookup(static part => part.Share.Who))
        {
            var at = changes.FindIndex(change => change.who == parts.Key);
            var change = at < 0 ? new(parts.Key) : changes[at];
            var (hasFallen, sum) = (change.fate == Fate.Falls, parts.Aggregate(default(Numbers), static (sum, part) => sum + part.Share.Change));
            var rest = change with { attack = hasFallen ? 0 : change.attack - sum.Attack, life = change.life - sum.LifeAlone, IsSpared = false };
            // Of two that have taken the last of his life, the later one has come in the middle of the other.
            foreach (var (answer, share) in parts.Where(part => !(hasFallen && part.Share.IsTooLate)).Reverse())
            {
                var isLast = share.Fells && rest.fate == Fate.Falls;
                told.Add((answer.Card, new(parts.Key, share.Change.Attack, share.Change.LifeAlone, isLast ? Fate.Falls : Fate.Stays) { IsKnockedOut = isLast && rest.IsKnockedOut }));
                if (isLast)
                    rest = rest with { fate = Fate.Stays, IsKnockedOut = false };
            }
            changes.RemoveAll(change => change.who == parts.Key);
            if (!rest.IsNothing)
                changes.Add(rest);
        }
        return told;
    }

    /// <summary>
    /// What else has become of somebody by a card that has reached him. Its part in his numbers is known already, and no blow moves cards.
    /// </summary>
    static Outcome Claim(Outcome change, IEnumerable<Answer> answer) => change.IsKnockedOut || answer.Any(part => part.Brought.Exists(who => who.Means(change.who))) ? change
        : change with { attack = 0, life = 0, fate = Fate.Stays, cards = answer.All(static part => part.IsOfNumbers) ? 0 : change.cards };

    /// <summary>What somebody has given to others as long as he stood there has gone with him.</summary>
    static void TellFollowers(List<Outcome> changes, Turn turn, List<Target> fallen)
    {
        foreach (var leader in fallen.Where(IsLeader))
        {
            var losses = changes.FindAll(change => change.who.photonViewID == leader.photonViewID && change.who.cardID != NoCard && change.fate != Fate.Comes
                && (change.attack < 0 || change.life < 0 || change.Lost.Length > 0));
            if (losses.Count == 0)
                continue;
            var told = new TurnAction(ActionType.Answer, leader.cardID, NoCard, korvPowerUsed: false) { answering = leader };
            told.outcomes.AddRange(losses);
            turn.turnActions.Add(told);
            changes.RemoveAll(losses.Contains);
        }
    }

    static bool IsLeader(Target who) => CardService.instance.GetCard(who.cardID) is { } card
        && (card.keywords.Exists(static keyword => (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Alpha or CardPassivesEnum.Beta)
            || card.abilityData.Exists(static ability => ability.triggerID == (int)TriggerTypes.WhileActive));

    /// <summary>What a card has done by itself.</summary>
    /// <param name="Reached">It has done something to them, if anybody has.</param>
    /// <param name="Brought">Those of them who would not be there without it.</param>
    sealed record Answer(Target Card, List<Target> Reached, List<Target> Brought)
    {
        /// <summary>How much it has changed the numbers of each.</summary>
        public List<EffectShare> Shares { get; } = [];

        public bool IsHealing { get; init; }

        /// <summary>It changes nothing but numbers.</summary>
        public bool IsOfNumbers { get; init; }

        /// <summary>Nobody has played it yet.</summary>
        public bool IsInHand { get; init; }
    }
}
